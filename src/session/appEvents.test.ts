import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_CHANGE_MEAL_STATUS,
  emitAccountOrShopChanged,
  emitChangeMealStatus,
} from './appEvents';

test('a failing listener reaches neither the emitter nor the others', async () => {
  const heard = jest.fn();
  const subscriptions = [
    () => {
      throw new Error('at once');
    },
    async () => {
      throw new Error('later');
    },
    heard,
  ].map((handler) => addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, handler));

  emitAccountOrShopChanged();
  await Promise.resolve();
  expect(heard).toHaveBeenCalledTimes(1);

  for (const subscription of subscriptions) subscription.remove();
  emitAccountOrShopChanged();
  expect(heard).toHaveBeenCalledTimes(1);
});

test('a meal changes only when its order is named', () => {
  const heard = jest.fn();
  const subscription = addSafeDeviceListener(EVT_CHANGE_MEAL_STATUS, heard);
  emitChangeMealStatus('');
  emitChangeMealStatus(undefined);
  emitChangeMealStatus('12');
  expect(heard.mock.calls).toEqual([['12']]);
  subscription.remove();
});
