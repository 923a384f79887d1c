import { NativeModules } from 'react-native';
import { seededShops } from '../../../simulator/core/seeds';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { saveShopText } from '../../mine/shop/shopTexts';
import { PATHS } from '../../net/paths';
import { loggedOut, shopChanged } from '../../session/appEvents';
import { setSchoolId, setShopId } from '../../session/session';
import { account } from '../../shop/account';
import {
  normalizeWeChatMiniProgramPath,
  shareOneClickPromotionToWeChatSession,
  shareOneClickPromotionToWeChatTimeline,
} from './shareOneClickPromotion';
import { performShopShareSystemFallback } from './shareShop';
import { prefetchShopSharePayload } from './shopSharePayload';

type Answer = (error: unknown, result?: unknown) => void;

const simulator = useSimulator();
const [first, second] = seededShops();
const tips = useTips();
const cards: Record<string, unknown>[] = [];
const taken = (card: Record<string, unknown>, answer: Answer) => {
  cards.push(card);
  answer(null, true);
};
const weChat = {
  isWeChatInstalled: (answer: Answer) => answer(null, true),
  shareMiniProgram: taken,
  shareWebpage: taken,
};
const loads = () => simulator.log.filter(({ path }) => path === PATHS.shopShare).length;

beforeEach(async () => {
  cards.length = 0;
  NativeModules.QivWxShare = { ...weChat };
  await logInAs('13800138000');
  await setSchoolId(first?.schoolId);
  shopChanged.emit();
});

async function switchShop(): Promise<void> {
  await setShopId(second?.id);
  shopChanged.emit();
}

test('the card is there before the button is pressed, and loads once', async () => {
  await Promise.all([prefetchShopSharePayload(), prefetchShopSharePayload()]);
  await performShopShareSystemFallback();
  expect(loads()).toBe(1);
  expect(cards).toEqual([
    {
      title: first?.name,
      description: first?.introduction,
      webpageUrl: expect.stringContaining('http'),
      userName: expect.stringMatching(/^gh_/),
      path: `pages/shop/index?shop_id=${first?.id}`,
      miniProgramType: 0,
      scene: 0,
      thumbImageUrl: expect.stringContaining('.png'),
    },
  ]);
  expect(tips()).toEqual([]);

  jest.spyOn(Date, 'now').mockReturnValueOnce(Date.now() + 300_000);
  await prefetchShopSharePayload();
  expect(loads()).toBe(2);
});

test("nobody shares another shop's card, neither a kept one nor one that comes late", async () => {
  await prefetchShopSharePayload();
  shopChanged.emit();
  simulator.next({ path: PATHS.shopShare, delay: 60, times: 2 });
  const late = prefetchShopSharePayload();
  const pressed = performShopShareSystemFallback();
  await new Promise((resolve) => setTimeout(resolve, 20));
  await switchShop();
  await Promise.all([late, pressed]);
  expect(cards).toEqual([]);
  expect(tips()).toEqual([]);

  await performShopShareSystemFallback();
  expect(cards).toMatchObject([{ title: second?.name }]);
});

test('nor does who logs in next and finds their shop later', async () => {
  await prefetchShopSharePayload();
  loggedOut.emit();
  await setShopId(second?.id);
  await performShopShareSystemFallback();
  expect(cards).toMatchObject([{ title: second?.name }]);
});

test('a shop is shared by its new name as soon as it has one', async () => {
  await account.load();
  await prefetchShopSharePayload();
  await saveShopText('shopName', '新名字', () => {});
  await performShopShareSystemFallback();
  expect(cards).toMatchObject([{ title: '新名字' }]);
});

test('a first failure is nobody’s business when the second attempt works', async () => {
  simulator.next({ path: PATHS.shopShare, cut: true });
  await performShopShareSystemFallback();
  expect(cards).toHaveLength(1);
  expect(tips()).toEqual([]);

  shopChanged.emit();
  simulator.next({ path: PATHS.shopShare, answer: { code: 1, msg: '登录已失效' }, times: 2 });
  await performShopShareSystemFallback();
  expect(cards).toHaveLength(1);
  expect(tips()).toEqual(['登录已失效']);
});

test.each([
  ['no module', undefined, '请先安装微信'],
  ['no WeChat', { isWeChatInstalled: (answer: Answer) => answer(null, false) }, '请先安装微信'],
  ['no such call', { shareMiniProgram: undefined }, '微信模块不可用'],
  ['a text', refusing('registerApp required.'), '微信 SDK 未初始化，请重启应用后重试'],
  ['its own words', refusing('用户取消'), '用户取消'],
  ['something else', refusing({ code: 3 }), '分享失败'],
  [
    'WeChat stays closed',
    { shareMiniProgram: (_: unknown, answer: Answer) => answer(null, false) },
    '拉起微信失败，请重试',
  ],
])('a share that fails is told: %s', async (_, kit, text) => {
  NativeModules.QivWxShare = kit && { ...weChat, ...kit };
  expect(await performShopShareSystemFallback()).toBe(false);
  expect(tips()).toEqual([text]);
});

function refusing(error: unknown) {
  return { shareMiniProgram: (_: unknown, answer: Answer) => answer(error) };
}

test('WeChat that never answers is given up after 12 seconds', async () => {
  await prefetchShopSharePayload();
  NativeModules.QivWxShare = { ...weChat, shareMiniProgram: () => {} };
  jest.useFakeTimers();
  try {
    const share = performShopShareSystemFallback();
    await jest.advanceTimersByTimeAsync(12_000);
    expect(await share).toBe(false);
  } finally {
    jest.useRealTimers();
  }
  expect(tips()).toEqual(['分享请求超时，请重试']);
});

test('a promotion goes to a chat with its page, and to Moments with its picture alone', async () => {
  const input = { title: `${'面'.repeat(63)}🍜`, description: '', fallbackThumbUrl: ' ' };
  const share = { title: '', webpageUrl: ' https://a.example ', userName: 'gh_1', thumbData: 'p' };
  simulator.next({ path: PATHS.shopShare, answer: { code: 0, data: share } });
  expect(await shareOneClickPromotionToWeChatSession(input)).toMatchObject({
    message: '小程序路径未生成，请稍后重试',
  });
  await shareOneClickPromotionToWeChatTimeline(input);
  expect(cards).toEqual([
    {
      title: '面'.repeat(63),
      description: '',
      webpageUrl: 'https://a.example',
      scene: 1,
      thumbImageUrl: 'p',
    },
  ]);
});

test.each([
  ['//pages/shop/index?id=1', 'pages/shop/index?id=1'],
  ['https://m.example/app/pages/shop?id=1', 'pages/shop?id=1'],
  ['HTTPS://m.example/shop?id=1', 'shop?id=1'],
  ['https://m.example/', 'https://m.example/'],
  ['  ', ''],
])('the page of a mini-program: %s', (given, page) => {
  expect(normalizeWeChatMiniProgramPath(given)).toBe(page);
});
