import { createSerialQueue } from './serialQueue';

test('one after another, and a failure is that of its own caller only', async () => {
  const queue = createSerialQueue();
  const done: number[] = [];
  const full = queue(async () => {
    await new Promise(setImmediate);
    done.push(1);
    throw new Error('full');
  });
  const next = queue(async () => done.push(2));
  await expect(full).rejects.toThrow('full');
  await next;
  expect(done).toEqual([1, 2]);
});
