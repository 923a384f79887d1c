import { createLocalChanges } from './localChanges';

test('a list that lags behind undoes no change, and what others change back shows', () => {
  const onShelf = { id: '1', isOnShelf: true };
  const local = createLocalChanges<typeof onShelf>(
    ({ id }) => id,
    ({ isOnShelf }) => isOnShelf,
  );
  local.change(onShelf);
  local.startOver();
  expect(local.isOutdated(onShelf)).toBe(true);
  expect(local.isOutdated({ ...onShelf, isOnShelf: false })).toBe(false);
  expect(local.isOutdated(onShelf)).toBe(false);
});
