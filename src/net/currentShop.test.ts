/*
 * Runs the shop lookup against canned network answers and checks what is returned, stored and
 * requested. Each test starts with no login and no applicant, then sets just what its case needs:
 * a stored shop, an applicant's mobile or a token. The list that `serve` returns names the
 * endpoints in the order they were asked, so a test can also prove that nothing was sent. The
 * later tests hold an answer back or announce a shop change halfway, to check that late results
 * are dropped.
 */
import { shopChanged } from '../session/appEvents';
import { clearOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { markPrivacyConsentAgreedInMemory } from '../session/consent';
import { person } from '../session/person';
import {
  clearAuth,
  getCommercialId,
  getSchoolId,
  getShopId,
  setShopId,
  setToken,
} from '../session/session';
import {
  forShop,
  persistShopIdsFromDecorateInfo,
  resolveShopIdFromLocalOrDecorate,
  syncShopContextFromSettleDecorateInfo,
} from './currentShop';

const network = jest.spyOn(globalThis, 'fetch');

/** Answers the decoration information and the store-opening progress, and keeps what was asked. */
function serve(answers: { settleDecorateInfo?: object; settleOpenProgress?: object }): string[] {
  const asked: string[] = [];
  network.mockImplementation(async (address) => {
    // The last path segment selects the answer, so an address ending in "/settleDecorateInfo" is
    // recorded and answered under that name.
    const name = String(address).split('/').at(-1) as keyof typeof answers;
    asked.push(name);
    // An endpoint without a canned answer fails with code 1 and message 'x'. Each call builds a
    // new Response because a body can be read only once.
    return new Response(JSON.stringify(answers[name] ?? { code: 1, msg: 'x' }));
  });
  return asked;
}

beforeEach(async () => {
  markPrivacyConsentAgreedInMemory();
  // A shop id left by an earlier test would end the next lookup before any request.
  await clearAuth();
  await clearOnboardingSettleMp();
});

test('the stored shop is the current one', async () => {
  const asked = serve({});
  await setShopId(' 12 ');
  expect(await resolveShopIdFromLocalOrDecorate()).toBe('12');
  expect(asked).toEqual([]);
});

// The first number is a digit short; the second has eleven digits but starts with 2.
test.each(['1380013800', '23800138000'])(
  'nobody is asked about the applicant %s',
  async (mobile) => {
    const asked = serve({});
    await setOnboardingSettleMp(mobile);
    expect(await resolveShopIdFromLocalOrDecorate()).toBeUndefined();
    expect(asked).toEqual([]);
  },
);

test('the decoration information tells the shop, once', async () => {
  // '123.9' is cut at the point to '123', and the campus is found under `schoolId` because
  // `school_id` is absent.
  const asked = serve({
    settleDecorateInfo: { code: 0, data: { shop_id: '123.9', commercial_id: 4, schoolId: 77 } },
  });
  await setOnboardingSettleMp('13800138000');
  expect(await resolveShopIdFromLocalOrDecorate()).toBe('123');
  // The first call stored the shop, so this one ends at the store.
  expect(await resolveShopIdFromLocalOrDecorate()).toBe('123');
  expect(asked).toEqual(['settleDecorateInfo']);
  expect([await getShopId(), await getCommercialId(), await getSchoolId()]).toEqual([
    '123',
    '4',
    '77',
  ]);
});

// Zero, a word and a failed answer all yield no shop id, which sends the lookup on to the second
// endpoint.
test.each([
  [{ code: 0, data: { shop_id: 0 } }],
  [{ code: 0, data: { shop_id: 'new' } }],
  [undefined],
])('after %j the store-opening progress is asked', async (settleDecorateInfo) => {
  serve({ settleDecorateInfo, settleOpenProgress: { code: 0, data: { shop_id: 9 } } });
  await setOnboardingSettleMp('13800138000');
  expect(await resolveShopIdFromLocalOrDecorate()).toBe('9');
  expect(await getShopId()).toBe('9');
});

test('neither knows a shop, and many who want to know ask once', async () => {
  const asked = serve({});
  await setOnboardingSettleMp('13800138000');
  // All three start before any answer is in, so they share the one promise kept for this mobile.
  const all = [1, 2, 3].map(() => resolveShopIdFromLocalOrDecorate());
  expect(await Promise.all(all)).toEqual([undefined, undefined, undefined]);
  expect(asked).toEqual(['settleDecorateInfo', 'settleOpenProgress']);
  // A finished lookup is forgotten even when it found nothing, so both endpoints are asked again:
  // 2 + 2 = 4.
  await resolveShopIdFromLocalOrDecorate();
  expect(asked).toHaveLength(4);
});

test('the shop context says why there is none', async () => {
  serve({ settleDecorateInfo: { code: 0, data: '' } });
  expect(await syncShopContextFromSettleDecorateInfo('138')).toEqual({
    ok: false,
    message: '缺少有效入驻手机号',
  });
  expect(await syncShopContextFromSettleDecorateInfo('13800138000')).toEqual({
    ok: false,
    message: '拉取店铺信息失败',
  });
  // Now the answer brings its own message, which takes precedence over the fallback text.
  serve({});
  expect(await syncShopContextFromSettleDecorateInfo('13800138000')).toEqual({
    ok: false,
    message: 'x',
  });
});

test.each([
  [{ school_id: '0' }, undefined],
  [{ school_id: '', schoolId: 5 }, undefined],
  [{ school_id: null, schoolID: ' 5 ' }, '5'],
  [{ school_id: { id: 5 } }, undefined],
  [undefined, undefined],
])('the campus of %j', async (info, campus) => {
  await persistShopIdsFromDecorateInfo(info);
  expect(await getSchoolId()).toBe(campus);
});

test('an answer about another shop than the open one moves nobody there', async () => {
  await setShopId('8');
  // Shop 8 is open and the answer is about 9, so its campus 7 is dropped along with the shop id.
  await persistShopIdsFromDecorateInfo({ shop_id: 9, school_id: 7 });
  expect([await getShopId(), await getSchoolId()]).toEqual(['8', undefined]);
  await persistShopIdsFromDecorateInfo({ shop_id: '8', school_id: 5 });
  expect([await getShopId(), await getSchoolId()]).toEqual(['8', '5']);
});

test('a long shop id keeps its digits, and what is no id names no shop', async () => {
  // This id is beyond 2^53 and would be rounded as a number. The array must not pass as '5', which
  // is what plain string conversion would make of it.
  await persistShopIdsFromDecorateInfo({ shop_id: '1234567890123456789', commercial_id: [5] });
  expect([await getShopId(), await getCommercialId()]).toEqual(['1234567890123456789', undefined]);
});

test('an operation for the current shop is not sent without one', async () => {
  const ask = jest.fn(async (shopId: string) => shopId);
  expect(await forShop(ask)).toMatchObject({ success: false, message: '请先登录' });
  // No login helps who has one.
  await setToken('given');
  expect(await forShop(ask)).toEqual({ success: false, message: '当前账号还没有店铺' });
  expect(ask).not.toHaveBeenCalled();
  await setShopId('12');
  expect(await forShop(ask)).toBe('12');
});

test('nor is it sent for the former shop, when another was entered at that moment', async () => {
  const ask = jest.fn(async (shopId: string) => shopId);
  await setShopId('12');
  // The ticket is taken before the first await inside `forShop`, so the change on the next line
  // falls between ticket and lookup result. Shop 12 is still stored; only the ticket stops the
  // operation.
  const asked = forShop(ask);
  shopChanged.emit();
  expect(await asked).toMatchObject({ kind: 'noAnswer' });
  expect(ask).not.toHaveBeenCalled();
});

test.each([
  ['the logout', clearAuth],
  ['somebody else has begun to log in', person.drop],
])('an answer that comes after %s leaves no shop behind', async (_, leave) => {
  let answer = (_response: Response) => {};
  // Keeps the resolver, so that the test decides when the answer arrives.
  network.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  await setToken('token');
  const context = syncShopContextFromSettleDecorateInfo('13800138000');
  // Gives the request time to reach fetch. Until then `answer` is the empty placeholder, and a
  // response passed to it would be lost.
  await new Promise(setImmediate);
  await leave();
  answer(new Response(JSON.stringify({ code: 0, data: { shop_id: 5, school_id: 7 } })));
  await context;
  expect([await getShopId(), await getSchoolId()]).toEqual([undefined, undefined]);
});
