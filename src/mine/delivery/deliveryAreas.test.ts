import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { getAccountInfo } from '../../api/accounts/account';
import { normalizeAccountInfoFromApi } from '../../api/accounts/accountInfo';
import { PATHS } from '../../net/paths';
import { pointOfTexts } from '../../shop/map/mapPoint';
import { createAreaDrawing } from './areaDrawing';
import { createDeliveryAreas } from './deliveryAreas';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

async function opened() {
  const { data: shop } = await getAccountInfo();
  if (!shop) throw new Error('The account did not come.');
  const areas = createDeliveryAreas(shop);
  return { shop, areas, stored: () => storefrontOf(simulator.world.at()) };
}

const AREA = [
  { lat: '30.500000', lng: '114.400000' },
  { lat: '30.510000', lng: '114.400000' },
  { lat: '30.510000', lng: '114.410000' },
];

test('a new tier is stored beside the others once it has a fee and an area', async () => {
  const { areas, stored } = await opened();
  const before = stored().tiers;
  areas.addTier();
  areas.setFee(2, '6');
  await areas.save();
  areas.setArea(2, AREA);
  areas.setThreshold(' ');
  await areas.save();
  expect(stored().tiers).toEqual(before);

  areas.setThreshold(' 20 ');
  await areas.save();
  expect(tips()).toEqual(['请完善配送费和绘制范围', '请输入起送价', '保存成功']);
  const added = { title: '', range: '配送范围 3', delivery_fee: '6', area: AREA };
  expect(stored()).toMatchObject({ threshold: '20', tiers: [...before, added] });
});

test('sums are sent as they were typed, and no guess is made of others', async () => {
  const { areas, stored } = await opened();
  // Nobody touches what was stored long ago.
  const [, second] = stored().tiers;
  if (second) second.delivery_fee = '满50免费';
  const { data: shop } = await getAccountInfo();
  const form = createDeliveryAreas(shop ?? {});
  for (const fee of ['免费', '-3', '1.5.0']) {
    form.setFee(0, fee);
    await form.save();
  }
  expect(tips()).toEqual(Array(3).fill('起送价和配送费请填数字'));
  form.setFee(0, ' ２。5');
  await form.save();
  expect(stored().tiers.map(({ delivery_fee }) => delivery_fee)).toEqual(['2.5', '满50免费']);
  expect(areas.store.getState().tiers[0]?.delivery_fee).toBe('2.00');
});

test('a stray tap on 添加 keeps no fee from being saved', async () => {
  const { areas, stored } = await opened();
  areas.addTier();
  areas.setFee(0, '3');
  await areas.save();
  expect(tips()).toEqual(['保存成功']);
  expect(stored().tiers).toMatchObject([{ delivery_fee: '3' }, {}]);
  expect(areas.store.getState().tiers).toHaveLength(2);
});

test('who adds a tier while another phone does hears of it, and takes none away', async () => {
  const phones = [await opened(), await opened()];
  for (const [index, { areas }] of phones.entries()) {
    areas.addTier();
    areas.setFee(2, '6');
    areas.setArea(2, AREA.slice(index));
    await areas.save();
  }
  expect(tips()).toEqual(['保存成功', expect.stringContaining('另一台手机刚添加了配送范围')]);
  expect(phones[0]?.stored().tiers).toMatchObject([{}, {}, { area: AREA }]);
});

test('a new tier whose save had no answer is there once, as it was drawn last', async () => {
  const { areas, stored } = await opened();
  areas.addTier();
  areas.setFee(2, '6');
  areas.setArea(2, AREA);
  simulator.next({ path: PATHS.commercialSetting, lost: true });
  simulator.next({ path: PATHS.accountInfo });
  simulator.next({ path: PATHS.accountInfo, cut: true });
  await areas.save();
  areas.setArea(2, AREA.toReversed());
  await areas.save();
  expect(tips()).toEqual([expect.stringContaining('网络'), '保存成功']);
  expect(stored().tiers).toMatchObject([{}, {}, { area: AREA.toReversed() }]);
});

test('where the platform has taken a tier out meanwhile, no two are called the same', async () => {
  const { areas, stored } = await opened();
  areas.addTier();
  areas.setFee(2, '6');
  areas.setArea(2, AREA);
  stored().tiers.pop();
  await areas.save();
  expect(new Set(stored().tiers.map(({ range }) => range)).size).toBe(2);
});

test('tiers are read in both spellings, and a corner without a place is left out', () => {
  const account = normalizeAccountInfoFromApi({
    shop_id: 1,
    longitude: '114.4度',
    latitude: 30.5,
    deliveryArea: [
      {
        range: ' ',
        delivery_fee: 2,
        area: [{ latitude: 30.5, longitude: 114.4 }, { lat: 30 }, null],
      },
    ],
  });
  expect(createDeliveryAreas(account).store.getState().tiers).toEqual([
    { title: '', range: '配送范围 1', delivery_fee: '2', area: [{ lat: '30.5', lng: '114.4' }] },
  ]);
  expect(pointOfTexts(account.latitude, account.longitude)).toEqual({
    latitude: 30.5,
    longitude: 114.4,
  });
  expect(pointOfTexts('', account.longitude)).toBeUndefined();
});

test('an area is drawn corner by corner', () => {
  const drawing = createAreaDrawing([
    { lat: '30.5', lng: '114.4' },
    { lat: '?', lng: '114.4' },
  ]);
  drawing.hear({ type: 'add', latitude: 30.51, longitude: 114.4 });
  drawing.hear({ type: 'add', latitude: 30.52, longitude: 114.41 });
  drawing.hear({ type: 'move', index: 0, latitude: 31.8639, longitude: 117.2808 });
  // The corner was taken away while the finger dragged it.
  drawing.undo();
  drawing.hear({ type: 'move', index: 2, latitude: 1, longitude: 1 });
  expect(drawing.area()).toEqual([
    { lat: '31.863900', lng: '117.280800' },
    { lat: '30.510000', lng: '114.400000' },
  ]);
  drawing.clear();
  drawing.undo();
  expect(drawing.area()).toEqual([]);
});
