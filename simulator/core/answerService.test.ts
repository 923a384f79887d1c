/** @jest-environment node */
import { buildGetQuery, buildPostParams } from '../../src/net/envelope';
import { OPERATIONS } from '../operations';
import { answerService } from './answerService';
import { tokenOf } from './caller';
import { readPlain } from './envelope';
import { pageOf } from './pageOf';
import { Refusal } from './refusal';
import { type Operation, service } from './service';
import { createWorld } from './world';

const LONG_ID = 1068231000000000101n;
const plain = { read: readPlain };
const merchant = service('user_merchant');
const messages = service('push_java', plain);
const chat = service('im_logic', plain);

const operations: Operation[] = [
  service('goods_ic').get('/pub/goods/listV2', ({ shop }) => ({ id: LONG_ID, shop: shop.id })),
  merchant.post('/pub/bank/getBank', ({ account }) => account.name, { access: 'token' }),
  merchant.post('/pub/shop/modify', ({ shop }) => shop.id, { shopField: 'id' }),
  merchant.get('/pub/shop/benefit/order', (call) => pageOf([1, 2, 3, 4, 5], call, String)),
  merchant.post(
    '/priv/commercial/settleAudit',
    () => {
      throw new Refusal('该账号已审核通过', { shop_id: 5 });
    },
    { access: 'open' },
  ),
  messages.get('/mpns/notice/{id}', ({ field }) => field('id')),
  messages.get('/mpns/notice/unread-count', () => ({ total: 3 })),
  messages.post('/mpns/notice/{id}/read', ({ field }) => `read ${field('id')}`),
  messages.del('/mpns/v1/device', ({ field }) => field('device_token'), { shopField: 'user_id' }),
  chat.put('/v1/tim/merchants/{merchant}/conversations/{id}/pin', ({ field, shop }) => [
    shop.id,
    field('id'),
    field('pinned'),
  ]),
  chat.post('/v1/tim/usersig', () => {
    throw new Refusal('系统繁忙');
  }),
  service('payment', { access: 'open', ...plain }).post('/upload/url', ({ field }) => field('url')),
];

const world = createWorld(() => new Date());
const [owner] = world.accounts;
const token = owner ? tokenOf(owner) : '';
const SHOP = 1068231;
const SOMEBODYS = 1068310;
const json = { 'Content-Type': 'application/json' };
const signed = (fields: object) => ({
  method: 'POST',
  headers: json,
  body: JSON.stringify(buildPostParams({ ...fields })),
});

const asked = `?merchant_id=${SHOP}`;
const login = { headers: { token, tk: token } };
const calls: [address: string, init: RequestInit | undefined, answer: object | string][] = [
  [
    `user_merchant/pub/goods/listV2${buildGetQuery({ token, shopCodes: [SHOP] })}`,
    undefined,
    `{"code":0,"msg":"success","data":{"id":${LONG_ID},"shop":${SHOP}}}`,
  ],
  ['user_merchant/pub/bank/getBank', signed({ login_token: token }), { code: 0, data: '陈国强' }],
  ['user_merchant/pub/shop/modify', signed({ token, id: SHOP }), { code: 0, data: SHOP }],
  [
    'user_merchant/pub/shop/modify',
    signed({ token, id: SOMEBODYS, supplierId: SHOP }),
    { code: 1, msg: '无权操作该店铺' },
  ],
  [
    `user_merchant/pub/shop/benefit/order${buildGetQuery({ token, shopIds: SHOP, page_no: 2, page_size: 2 })}`,
    undefined,
    { data: { list: ['3', '4'], total: 5 } },
  ],
  [
    'user_merchant/priv/commercial/settleAudit',
    signed({}),
    { code: 1, msg: '该账号已审核通过', data: { shop_id: 5 } },
  ],
  [`push_java/mpns/notice/unread-count${asked}`, login, { err: 0, data: { total: 3 } }],
  [`push_java/mpns/notice/17${asked}`, login, { err: 0, data: '17' }],
  [`push_java/mpns/notice/17/read${asked}`, { ...login, method: 'POST' }, { data: 'read 17' }],
  [`push_java/mpns/notice/17${asked}`, undefined, { err: 1, msg: '登录已失效，请重新登录' }],
  [
    `push_java/mpns/v1/device?device_token=d1&user_id=${SHOP}&tk=${token}`,
    { method: 'DELETE', headers: json },
    { err: 0, data: 'd1' },
  ],
  [
    `im_logic/im/v1/tim/merchants/${SHOP}/conversations/CUS_9%2F1/pin?pinned=1`,
    { ...login, method: 'PUT' },
    { resultCode: 0, data: [SHOP, 'CUS_9/1', '1'] },
  ],
  [
    'im_logic/im/v1/tim/usersig',
    { method: 'POST', headers: { ...login.headers, ...json }, body: `{"merchantId":${SHOP}}` },
    { resultCode: 1, msg: '系统繁忙' },
  ],
  [
    'payment/upload/url?url=https%3A%2F%2Fx%2Fa.png',
    { method: 'POST', headers: json, body: '{}' },
    { data: 'https://x/a.png' },
  ],
];

test.each(calls)('%s', async (address, init, expected) => {
  // The phone's types and Node's each have a Request; at run time there is only Node's.
  const request: unknown = new Request(`http://localhost/services/${address}`, init as object);
  const response = await answerService(request as Request, {
    operations,
    world,
    log: [],
    takeNext: () => undefined,
  });
  const text = await response.text();
  if (typeof expected === 'string') expect(text).toBe(expected);
  else expect(JSON.parse(text)).toMatchObject(expected);
});

test('a call whose answer is lost is carried out all the same', async () => {
  const handle = jest.fn();
  const request: unknown = new Request('http://localhost/services/im_logic/im/ring', signed({}));
  const answer = answerService(request as Request, {
    operations: [chat.post('/ring', handle, { access: 'open' })],
    world,
    log: [],
    takeNext: (path) => ({ path, lost: true }),
  });
  await expect(answer).rejects.toThrow('Network request failed');
  expect(handle).toHaveBeenCalled();
});

test('no two operations answer the same call', () => {
  const calls = OPERATIONS.map(({ service: name, method, path }) =>
    [name === 'goods_ic' ? 'user_merchant' : name, method, path.replace(/\{\w+\}/g, '{}')].join(
      ' ',
    ),
  );
  expect(calls.filter((call, index) => calls.indexOf(call) !== index)).toEqual([]);
});
