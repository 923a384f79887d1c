import { shopChanged } from '../session/appEvents';
import { inTurn } from './inTurn';

test('a change that waits for an earlier one is not sent once another shop was entered', async () => {
  let answerFirst = () => {};
  const first = inTurn(['7'], () => new Promise<void>((resolve) => (answerFirst = resolve)));
  const send = jest.fn();
  const second = inTurn(['7'], send);
  await new Promise(setImmediate);
  shopChanged.emit();
  answerFirst();
  await first;
  expect(await second).toMatchObject({ kind: 'noAnswer' });
  expect(send).not.toHaveBeenCalled();
});
