import { createPatience } from './atMost';

test('waits that follow each other share one limit', async () => {
  const patience = createPatience(80);
  const answerAfter = (ms: number) =>
    new Promise((resolve) => setTimeout(() => resolve('told'), ms));
  expect(await patience(answerAfter(50))).toBe('told');
  expect(await patience(answerAfter(60))).toBeUndefined();
});
