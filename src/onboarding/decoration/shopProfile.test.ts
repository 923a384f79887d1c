import { waitFor } from '@testing-library/react-native';
import { albumOf } from '../../../simulator/shops/album';
import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { clearAuth, getShopId } from '../../session/session';
import { bucketsFromShopImages, createShopProfile, type ShopProfile } from './shopProfile';

const simulator = useSimulator();
const tips = useTips();

const MOBILE = '13800138015';
const SHOP = 1068603;
const PHOTO = 'file:///storage/DCIM/1.jpg';

beforeEach(() => logInAs(MOBILE));

async function opened(mobileHint = MOBILE) {
  const profile = createShopProfile(mobileHint);
  await profile.known.load();
  return profile;
}

const callsTo = (path: string) => simulator.log.filter((call) => call.path === path).length;

test('what was typed while the shop was loading stays', async () => {
  const { store, known, change } = createShopProfile(MOBILE);
  const loading = known.load();
  change({ name: '小满早餐铺（东门）' });
  await loading;
  expect(store.getState()).toMatchObject({ name: '小满早餐铺（东门）', phone: MOBILE });
});

test('a picture that was added while the shop was loading joins those that it has', async () => {
  const { store, known, addPicture } = createShopProfile('13800138000');
  simulator.next({ path: PATHS.settleDecorateInfo, cut: true });
  await known.load();
  addPicture(1, PHOTO);
  await known.retry();
  expect(store.getState().pictures.map(({ length }) => length)).toEqual([2, 2, 1, 0]);
  expect(store.getState().pictures[1]?.at(-1)).toBe(PHOTO);
});

test('a page that is opened again shows what its earlier save leaves behind', async () => {
  const { save, change, addPicture } = await opened();
  change({ name: '小满早餐铺（东门）', point: '114.405,30.513', avatar: PHOTO });
  addPicture(0, PHOTO);
  const saved = save(jest.fn());
  const { store } = await opened();
  expect(store.getState()).toMatchObject({ name: '小满早餐铺（东门）', point: '114.405,30.513' });
  await saved;
});

test('pictures that were never seen are not replaced: without an answer nothing is known', async () => {
  simulator.next({ path: PATHS.settleDecorateInfo, cut: true });
  const { known, store } = await opened();
  expect(known.store.getState().data).toBeUndefined();
  await known.retry();
  expect(known.store.getState().data).toBe(true);
  expect(store.getState().name).toBe('小满早餐铺');
});

test('a refusal holds nobody up, and costs no picture that was never seen', async () => {
  await logInAs('13800138000');
  const path = PATHS.settleDecorateInfo;
  simulator.next({ path, answer: { flag: 0, msg: '系统繁忙' } });
  const { known, save, addPicture } = await opened('13800138000');
  expect(known.store.getState().data).toBeUndefined();
  known.store.getState().goOn?.();
  expect(known.store.getState().data).toBe(true);
  const { groups } = albumOf(simulator.world.at());
  const countsOf = (all: typeof groups) => all.map(({ images }) => images.length);
  const [first = 0, ...others] = countsOf(groups);
  addPicture(0, PHOTO);
  const place = storefrontOf(simulator.world.at());
  place.longitude = '114.405123';
  await save(jest.fn());
  expect(tips()).toEqual([]);
  expect(countsOf(albumOf(simulator.world.at()).groups)).toEqual([first + 1, ...others]);
  expect(storefrontOf(simulator.world.at()).longitude).toBe('114.405123');
});

test.each([
  ['取消', [2, 1, 1, 0]],
  ['仍要保存', [1, 0, 0, 0]],
])(
  'pictures that are refused all along are replaced only by the merchant: %s',
  async (answer, counts) => {
    await logInAs('13800138000');
    simulator.next({
      path: PATHS.settleDecorateInfo,
      answer: { flag: 0, msg: '系统繁忙' },
      times: 5,
    });
    const { known, save, addPicture } = await opened('13800138000');
    known.store.getState().goOn?.();
    addPicture(0, PHOTO);
    const saving = save(jest.fn());
    await waitFor(() => expect(tips()).toHaveLength(1));
    await tips.press(answer);
    await saving;
    const { groups } = albumOf(simulator.world.at());
    expect(groups.map(({ images }) => images.length)).toEqual(counts);
  },
);

test('what another phone has changed meanwhile stays', async () => {
  await logInAs('13800138000');
  const { save, change, removePicture, store } = await opened('13800138000');
  const { shop, world } = simulator.world.at();
  const album = albumOf({ shop, world });
  const [removed = ''] = store.getState().pictures[0] ?? [];
  removePicture(0, removed);
  change({ phone: '13900139000' });
  shop.address = '新食堂二层';
  album.groups[0]?.images.push({ image_url: 'https://img.example.com/new.png', sort: 9 });
  const count = album.groups[0]?.images.length ?? 0;
  await save(jest.fn());
  expect([shop.address, shop.serviceTel]).toEqual(['新食堂二层', '13900139000']);
  const urls = album.groups[0]?.images.map(({ image_url }) => image_url);
  expect(urls).toHaveLength(count - 1);
  expect(urls).toContain('https://img.example.com/new.png');
});

test('a press without any mobile is answered', async () => {
  await clearAuth();
  const { save, change } = await opened('');
  await save(jest.fn());
  expect(tips()).toEqual(['未获取到有效登录手机号，请稍后重试或联系客服']);
  // The phone of the shop will do.
  change({ phone: MOBILE });
  await save(jest.fn());
  expect(tips().at(-1)).toBe('请填写店铺名称（至少2个字）');
});

test.each<[Partial<ShopProfile>, string]>([
  [{ name: ' 面 ' }, '请填写店铺名称（至少2个字）'],
  [{ phone: '027-87540162' }, '请填写正确的11位商家联系电话'],
  [{ address: ' 同 上' }, '请填写完整、真实的店铺地址'],
  [{ avatar: '' }, '请上传店铺门头图'],
  [{}, '请在地图上选择店铺位置（需有经纬度，与接口 longitude/latitude 一致）'],
  [{ point: '114.405,30.513' }, '请至少在门面、大堂、内部环境、其他任一分类下上传一张照片'],
])('with %j the merchant hears what is missing', async (fields, complaint) => {
  const { save, change } = await opened();
  change(fields);
  await save(jest.fn());
  expect([tips(), callsTo(PATHS.settleDecorateSave)]).toEqual([[complaint], 0]);
});

test('two taps save once, and no photo is uploaded twice', async () => {
  const { save, change, addPicture } = await opened();
  change({ point: '114.405,30.513', avatar: PHOTO });
  addPicture(1, 'file:///storage/DCIM/2.jpg');
  const onSaved = jest.fn();
  simulator.next({ path: PATHS.settleDecorateSave, answer: { flag: 0, msg: '店名已被使用' } });
  await save(onSaved);
  expect([tips(), onSaved.mock.calls]).toEqual([['店名已被使用'], []]);

  const uploads = simulator.log.length;
  await Promise.all([save(onSaved), save(onSaved)]);
  expect(onSaved.mock.calls).toEqual([[MOBILE]]);
  expect(callsTo(PATHS.settleDecorateSave)).toBe(2);
  expect(simulator.log.slice(uploads).some(({ path }) => path.includes('multipart'))).toBe(false);
  const { groups } = albumOf(simulator.world.at(SHOP));
  expect(groups.map(({ title, images }) => [title, images.length])).toEqual([
    ['门面', 0],
    ['大堂', 1],
    ['内部环境', 0],
    ['其他', 0],
  ]);
  expect(await getShopId()).toBe(String(SHOP));
});

test('older groups of pictures find their category by a word of their title', () => {
  const group = (title: string, url: string) => ({ title, urls: [url] });
  const [one, two, three] = ['https://a/1', 'https://a/2', 'https://a/3'] as const;
  expect(
    bucketsFromShopImages([group('门面照', one), group('后厨', two), null, group('内部', three)]),
  ).toEqual([[one], [], [three], [two]]);
  expect(bucketsFromShopImages([group('门面照', '/1.png')])).toBeUndefined();
});
