import {
  normalizePromotionDetailFromApi,
  normalizePromotionItemFromApi,
} from './platformPromotions';

test('a promotion of the platform is read in whichever form it comes', () => {
  const read = normalizePromotionItemFromApi;
  expect(read({ promotionId: 7, type: '12', can_cancel: 'true' })).toMatchObject({
    id: '7',
    type: 12,
    can_cancel: true,
  });
  expect(read({ id: '', promotion_id: 7, type: '拼团', can_cancel: 2 })).toMatchObject({
    id: undefined,
    type: undefined,
    can_cancel: false,
  });
});

const three = [{}, {}, {}];

test.each([
  ['one level down', { promotion_info: { id: 1 }, data: { goods_list: three } }, '1', 3],
  ['behind an empty list', { id: 1, goodsList: three, data: { goods_list: [] } }, '1', 3],
  ['without a name', { name: ' ', data: { data: { goodsList: three } } }, undefined, 3],
  ['not at all', null, undefined, 0],
])('a detail that lies %s is found', (_, payload, id, count) => {
  const { promotion_info, goods_list } = normalizePromotionDetailFromApi(payload);
  expect([promotion_info?.id, goods_list.length]).toEqual([id, count]);
});
