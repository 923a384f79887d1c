import {
  decorateInfoIndicatesStep1FullyReady,
  decorateInfoPickFirstOpenSlot,
  decorateInfoPickPrinter,
  decorateInfoPickShopName,
  isWeakShopAddress,
  normalizeDecorateOpenSettingSupportDays,
  resolveShopDecorationEntryStepFromInfo,
  type SettleDecorateInfo,
  urlsFromDecorateShopImageGroup,
} from './decorateInfo';

const PICTURE = 'https://img.example.com/1.png';

/** All that the first page asks for. */
const PROFILE = {
  shop_base: { shop_name: '小满早餐铺', service_tel: '13800138015', pic: PICTURE },
  address: '东区第三食堂门口 2 号亭',
  longitude: 0,
  latitude: '30.5',
  shop_images: [null, { urls: [PICTURE] }],
};

/** All that the second page asks for. */
const TRADE = {
  open_time: '8:30 - 20:00',
  threshold_amount: 0,
  is_self_take_new: '100',
  is_self_delivery: '0',
};

test.each<[why: string, fields: object, isReady: boolean]>([
  ['all is there', {}, true],
  ['the login mobile is malformed', { login_account: '1380013' }, false],
  ['the shop has a placeholder for a name', { shop_base: { shop_name: '店 名' } }, false],
  ['the address is a placeholder', { address: '同上' }, false],
  [
    'the phone in the base information is empty',
    { shop_base: { ...PROFILE.shop_base, service_tel: '' }, service_tel: '13800138015' },
    false,
  ],
  ['the place is nowhere', { latitude: '0' }, false],
  ['the only picture has no address on the web', { shop_images: [{ pics: ['/1.png'] }] }, false],
])('whether the first page is complete when %s', (_, fields, isReady) => {
  expect(decorateInfoIndicatesStep1FullyReady({ ...PROFILE, ...fields })).toBe(isReady);
});

test.each<[info: SettleDecorateInfo | null, step: number]>([
  [null, 1],
  [TRADE, 1],
  [PROFILE, 2],
  [{ ...PROFILE, ...TRADE }, 3],
  [{ ...PROFILE, ...TRADE, is_self_take_new: '000' }, 2],
  [{ ...PROFILE, ...TRADE, is_self_take_new: undefined, open_eat_in: true }, 3],
  [{ ...PROFILE, ...TRADE, open_setting: { begin_time: '08:30:00', end_time: '20:00' } }, 2],
  [{ ...PROFILE, ...TRADE, is_self_delivery: undefined }, 2],
])('with %j the decoration goes on at page %i', (info, step) => {
  expect(resolveShopDecorationEntryStepFromInfo(info)).toBe(step);
});

test('a blank name in the base information makes way for the one beside it', () => {
  expect(decorateInfoPickShopName({ shop_base: { shop_name: ' ' }, shopName: ' 面馆 ' })).toBe(
    '面馆',
  );
  expect(isWeakShopAddress('同上路1号')).toBe(false);
});

test.each<[info: SettleDecorateInfo, slot: object | null]>([
  [
    {
      open_setting: [{ begin_time: '09:00' }],
      shopOpenSetting: { beginTime: '10:00', end_time: '14:00', deadline: 'null', pre_order: '2' },
    },
    { begin_time: '10:00', end_time: '14:00', deadline: null, pre_order: 2 },
  ],
  [{ open_time: '8:30 - 20:00' }, { begin_time: '8:30', end_time: '20:00', pre_order: 1 }],
  [{ open_time: '8:30-20:00:00' }, null],
])('the first span of the day in %j', (info, slot) => {
  const found = decorateInfoPickFirstOpenSlot(info);
  if (slot) expect(found).toMatchObject({ ...slot, open_setting_support_days: '1,2,3' });
  else expect(found).toBeNull();
});

test.each([
  ['3，1 5,3', '1,3,5'],
  ['7 6 5 4', '4,5,6'],
  ['0,8,x', '1,2,3'],
  [5, '5'],
  [null, '1,2,3'],
])('the supported days of %j', (value, days) => {
  expect(normalizeDecorateOpenSettingSupportDays(value)).toBe(days);
});

test('a picture may carry its address under several names', () => {
  const images = [{ url: PICTURE, image_url: `${PICTURE}?2` }, PICTURE, 7];
  expect(urlsFromDecorateShopImageGroup({ images })).toEqual([`${PICTURE}?2`, PICTURE]);
  expect(urlsFromDecorateShopImageGroup({ images }, ['url'])).toEqual([PICTURE, PICTURE]);
});

test('a printer has only what the platform says of it', () => {
  expect(decorateInfoPickPrinter({ printer: { sn: ' ', brand_id: 3 } })).toEqual({ brand_id: '3' });
  expect(decorateInfoPickPrinter({ printer: null })).toBeNull();
});
