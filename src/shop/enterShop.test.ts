import { waitFor } from '@testing-library/react-native';
import { endAtOnce } from '../../test/endAtOnce';
import { logInAs, useSimulator } from '../../test/simulator';
import { storage } from '../../test/storage';
import { useTips } from '../../test/tips';
import { type ShopSwitchEntry, shopList } from '../api/shop/shopProfile';
import { setShopOpen } from '../mine/home/shopOpen';
import { DOMAINS } from '../net/domains';
import { buildGetQuery } from '../net/envelope';
import { PATHS } from '../net/paths';
import { send } from '../net/sender';
import { shopChanged } from '../session/appEvents';
import { getCommercialId, getSchoolId, getShopId, setShopId } from '../session/session';
import { account } from './account';
import { enterShop, enterShopOf } from './enterShop';

const simulator = useSimulator();
const tips = useTips();
const announced = jest.fn();
shopChanged.listen(announced);

let other: ShopSwitchEntry;

beforeEach(async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  await account.load();
  announced.mockClear();
  const { data = [] } = await shopList();
  other = data[1] as ShopSwitchEntry;
});

const storedIds = async () => [await getShopId(), await getSchoolId(), await getCommercialId()];

test('an answer about the shop before comes late, and the next press closes the entered shop', async () => {
  simulator.next({ path: PATHS.accountInfo, delay: 200 });
  const late = account.load();
  await enterShop(other);
  await late;
  expect(await getShopId()).toBe('1068232');

  await setShopOpen(false);
  const [left, entered] = simulator.world.shops;
  expect([left?.isOpen, entered?.isOpen]).toEqual([true, false]);
});

test('a shop that was closed though the answer was lost is told as closed', async () => {
  simulator.next({ path: PATHS.changeShopMessege, lost: true });
  expect(await setShopOpen(false)).toBe(true);
  expect(tips()).toEqual([]);
  expect(account.store.getState().data?.is_open).toBe(0);
});

test('the account of the entered shop is known as soon as the shop is open', async () => {
  await enterShop(other);
  expect(account.store.getState()).toMatchObject({ isLoading: false, data: { shop_id: other.id } });
});

test('two shops can not be entered at once', async () => {
  const [first, second] = [enterShop(other), enterShop({ ...other, id: '7' })];
  expect([await first, await second]).toEqual([true, false]);
  expect(await getShopId()).toBe(other.id);
});

test('what is being changed ends in its own shop before the other one opens', async () => {
  simulator.next({ path: PATHS.changeShopMessege, delay: 100 });
  const closing = setShopOpen(false);
  await enterShop(other);
  expect(await closing).toBe(true);
  expect(simulator.world.shops.slice(0, 2).map(({ isOpen }) => isOpen)).toEqual([false, true]);
  expect(tips()).toEqual([]);
});

test('what was begun before is not sent in the name of the other shop', async () => {
  const isOtherStored = async () => expect(await getShopId()).toBe(other.id);
  simulator.next({ path: PATHS.accountInfo, delay: 300 });
  const begun = send(async () => {
    await waitFor(isOtherStored);
    return { url: DOMAINS.order_oc + PATHS.saasSaleTip + buildGetQuery({}) };
  });
  await enterShop(other);
  expect(await begun).toMatchObject({ kind: 'noAnswer' });
  expect(simulator.log.map(({ path }) => path)).not.toContain(PATHS.saasSaleTip);
});

test('what has no answer after some seconds is named, for the merchant to look', async () => {
  simulator.next({ path: PATHS.changeShopMessege, delay: 100 });
  const giveBack = endAtOnce(5000);
  const closing = setShopOpen(false);
  await enterShop(other);
  giveBack();
  expect(tips()).toEqual([
    '「老陈家麻辣香锅（东区食堂店）」有操作尚无结果，请稍后切换回去查看：\n切换：营业状态',
  ]);
  expect(await closing).toBe(false);
});

test('who has no shop open yet is not asked whether to leave it', async () => {
  await setShopId('');
  expect(await enterShopOf({ shop_id: 9 })).toBe(true);
  expect(tips()).toEqual([]);
});

test('where the new ids cannot be stored, all three of the shop before stay', async () => {
  const before = await storedIds();
  const store = storage.setItem;
  const setItem = jest.spyOn(storage, 'setItem');
  setItem.mockImplementationOnce(store).mockRejectedValueOnce(new Error('full'));
  await enterShop(other);
  setItem.mockRestore();
  expect(await storedIds()).toEqual(before);
  expect(tips()).toEqual(['切换店铺失败，手机存储空间已满，请清理后重试']);
});

test('the shop is entered also when its account cannot be loaded', async () => {
  simulator.next({ path: PATHS.accountInfo, cut: true });
  await enterShop(other);
  expect(await getShopId()).toBe('1068232');
  expect(tips()).toEqual(['店铺已切换，首页资料刷新失败，请下拉刷新「我的」']);
  expect(announced).toHaveBeenCalledTimes(1);
});

test('whatever is pressed meanwhile counts for the shop that is still in sight', async () => {
  simulator.next({ path: PATHS.accountInfo, delay: 200 });
  const entering = enterShop(other);
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(account.store.getState().data?.shop_id).not.toBe(other.id);
  await setShopOpen(false);
  await entering;
  expect(await getShopId()).toBe(other.id);
  expect(simulator.world.shops.slice(0, 2).map(({ isOpen }) => isOpen)).toEqual([false, true]);
});

test('between two shops nothing is sent', async () => {
  const setItem = jest.spyOn(storage, 'setItem');
  let press: Promise<boolean> | undefined;
  setItem.mockImplementationOnce(async (...item) => {
    press = setShopOpen(false);
    await new Promise((resolve) => setTimeout(resolve, 50));
    return storage.setItem(...item);
  });
  await enterShop(other);
  expect(await press).toBe(false);
  expect(simulator.world.shops.slice(0, 2).map(({ isOpen }) => isOpen)).toEqual([true, true]);
});

test('who goes elsewhere while another shop is looked up stays in theirs, and may still enter one', async () => {
  let isHere = true;
  const entering = enterShop(other, () => isHere);
  isHere = false;
  const isNextEntered = enterShop(other);
  expect(await entering).toBe(false);
  expect(await isNextEntered).toBe(true);
  expect(announced).toHaveBeenCalledTimes(1);
});

test('campus and merchant that are kept are those of the shop, not of the account', async () => {
  const { schoolId, commercialId } = simulator.world.at(Number(other.id)).shop;
  await enterShop({ id: other.id, school_id: undefined, commercial_id: undefined });
  expect(await storedIds()).toEqual([other.id, String(schoolId), String(commercialId)]);
});
