import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { getAccountInfo } from '../../api/accounts/account';
import { normalizeAccountInfoFromApi } from '../../api/accounts/accountInfo';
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

test('what was drawn outlives the page, over what another phone changed since; a sum does not', async () => {
  const { areas, stored } = await opened();
  // A stray tap, and a sum that is not meant after all.
  areas.addTier();
  areas.setThreshold('99');
  expect((await opened()).areas.store.getState()).toMatchObject({
    threshold: '15.00',
    tiers: [{}, {}],
  });

  areas.setFee(2, '6');
  areas.setArea(2, AREA);
  stored().threshold = '33';
  const again = (await opened()).areas;
  again.addTier();
  await again.save();
  expect(tips()).toEqual(['保存成功']);
  expect(stored()).toMatchObject({ threshold: '33', tiers: [{}, {}, { area: AREA }] });
  expect(stored().tiers).toHaveLength(3);
  stored().tiers.pop();
  expect((await opened()).areas.store.getState().tiers).toHaveLength(2);
});

test('two phones each add a tier: both are there, under names of their own', async () => {
  const { shop, areas, stored } = await opened();
  const there = createDeliveryAreas(shop);
  const [, ...corners] = AREA;
  for (const [phone, area] of [
    [there, AREA],
    [areas, [...corners, ...AREA]],
  ] as const) {
    phone.addTier();
    phone.setFee(2, '6');
    phone.setArea(2, [...area]);
    await phone.save();
  }
  expect(
    stored()
      .tiers.map(({ range, area }) => [range, area.length])
      .slice(2),
  ).toEqual([
    ['配送范围 4', 5],
    ['配送范围 3', 3],
  ]);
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
