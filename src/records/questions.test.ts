import { failure, noAnswer } from '../net/answer';
import { shopChanged } from '../session/appEvents';
import { createQuestions } from './questions';

test('who has entered another shop hears nothing of what was asked in the former one', async () => {
  const questions = createQuestions();
  const answer = questions.ask('policy 1', async () => noAnswer('网络异常，请重试'));
  shopChanged.emit();
  expect(await answer).toBeUndefined();
  expect(questions.store.getState().asking).toBeUndefined();
});

test('after a fault of the app the button can be pressed again', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const questions = createQuestions();
  const answer = questions.ask('policy 1', () => Promise.reject(new Error('no such field')));
  expect(await answer).toEqual(failure(''));
  expect(questions.store.getState().asking).toBeUndefined();
});
