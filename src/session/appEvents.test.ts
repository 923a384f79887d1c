import { shopChanged } from './appEvents';

test('a failing listener reaches neither the emitter nor the others', async () => {
  const heard = jest.fn();
  const ends = [
    () => {
      throw new Error('at once');
    },
    async () => {
      throw new Error('later');
    },
    heard,
  ].map((handler) => shopChanged.listen(handler));

  shopChanged.emit();
  await Promise.resolve();
  expect(heard).toHaveBeenCalledTimes(1);

  for (const end of ends) end();
  shopChanged.emit();
  expect(heard).toHaveBeenCalledTimes(1);
});
