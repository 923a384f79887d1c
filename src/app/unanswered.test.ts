import { waitFor } from '@testing-library/react-native';
import { steerReview } from '../../simulator/application/review';
import { insuranceOf } from '../../simulator/insurance/insurance';
import { promotionsOf } from '../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { createMenuReader } from '../goods/menuRecognition/menuReader';
import { createOpeningAccount } from '../goods/openingAccount';
import { chatOf, conversations } from '../messaging/chat/merchantIm';
import { album } from '../mine/album/album';
import { findBankAccount } from '../mine/bankAccount/bankAccount';
import { hoursToEdit } from '../mine/hours/businessHours';
import { findLicences } from '../mine/licences/licences';
import { payoutAccount } from '../mine/payouts/payoutAccount';
import { createMinePrinter } from '../mine/printer/minePrinter';
import type { OrBlank } from '../net/answer';
import { PATHS } from '../net/paths';
import { createReviewModel } from '../onboarding/application/reviewModel';
import { createFirstPrinter } from '../onboarding/decoration/firstPrinter';
import { createShopProfile } from '../onboarding/decoration/shopProfile';
import { createShopTrade } from '../onboarding/decoration/shopTrade';
import { findApplication } from '../onboarding/materials/findApplication';
import { createOpeningHub } from '../onboarding/opening/openingHub';
import { isKnown } from '../onboarding/opening/openingTasks';
import { createOperationHome } from '../operation/home/operationHome';
import { createInsurance } from '../operation/insurance/insurance';
import { operationAccount } from '../operation/operationAccount';
import { refundFactsOf } from '../orders/refund/refundFacts';
import { createRefundRequests } from '../orders/refund/refundRequests';
import { createRefundReviews } from '../orders/refund/refundReviews';
import { createSavedPromotion } from '../promotions/kit/savedPromotion';
import { createGoodsPicker } from '../promotions/timeLimited/goodsPicker';
import { createPromotionMenu } from '../promotions/timeLimited/promotionMenu';
import { createLoad, type Load } from '../records/load';
import { leaveShop, shopChanged } from '../session/appEvents';
import { readKuaiqianProgress } from '../settlement/account/kuaiqianProgress';
import { createSettlementOverview } from '../settlement/settlementOverview';
import { account } from '../shop/account';

const simulator = useSimulator();
useTips();
const OWNER = '13800138000';
const MARKET = '13800138004';
const APPLICANT = '13800138013';

const UNANSWERED = {
  refused: { answer: { flag: 0, code: 1, resultCode: 9, msg: '系统繁忙' } },
  lost: { cut: true },
  'told that the login has expired': {
    answer: { flag: 0, code: 1, resultCode: 9, msg: '登录已失效，请重新登录' },
  },
  'still waiting when another shop is entered': {},
};

/** What the merchant is told or may change after a question. `undefined`: nobody knows. */
interface Read {
  path: string;
  look: () => Promise<unknown>;
  who?: string;
  /** There may be nothing yet. After a refusal, and only then, the merchant may go on without. */
  mayBeNone?: true;
  /** What a refusal says after all. */
  refused?: unknown;
}

let goOn: (() => void) | undefined;

async function shown<Data>(load: Pick<Load<Data>, 'store' | 'load'>): Promise<Data | undefined> {
  await load.load();
  ({ goOn } = load.store.getState());
  return load.store.getState().data;
}

const read = <Data>(ask: () => Promise<OrBlank<Data>>) => shown(createLoad(ask));

async function dishesToPromote() {
  const menu = createPromotionMenu();
  await menu.load();
  return menu.store.getState().failure ? undefined : menu.store.getState().goods;
}

const READS: Record<string, Read> = {
  '店铺装修 1': {
    path: PATHS.settleDecorateInfo,
    look: () => shown(createShopProfile(OWNER).known),
    mayBeNone: true,
  },
  '店铺装修 2': {
    path: PATHS.settleDecorateInfo,
    look: () => shown(createShopTrade(OWNER).known),
    mayBeNone: true,
  },
  '店铺装修 3': {
    path: PATHS.settleDecorateInfo,
    look: () => shown(createFirstPrinter(OWNER)),
    mayBeNone: true,
  },
  开店进度: {
    path: PATHS.settleOpenProgress,
    async look() {
      const hub = createOpeningHub({ progressMp: OWNER, source: 'main', onLeave: jest.fn() });
      await hub.load();
      const { data: progress } = hub.progress.store.getState();
      return progress && isKnown(progress);
    },
    // Its tasks open all the same.
    refused: false,
  },
  入驻资料: { path: PATHS.settleInfo, look: () => read(findApplication), mayBeNone: true },
  审核结果: {
    path: PATHS.settleInfo,
    async look() {
      steerReview(simulator.world, { reasons: ['照片模糊'] });
      const review = createReviewModel({ settleMp: APPLICANT, settleApplicationId: null });
      const stop = review.start();
      const { phase } = await new Promise<ReturnType<typeof review.store.getState>>((resolve) =>
        review.store.subscribe((state) => state.phase !== 'reviewing' && resolve(state)),
      );
      stop();
      return phase === 'unknown' ? undefined : phase;
    },
  },
  '结算账户, by its progress': {
    path: PATHS.settleOpenProgress,
    look: () => read(readKuaiqianProgress),
  },
  '结算账户, by the account': { path: PATHS.accountInfo, look: () => read(readKuaiqianProgress) },
  今日预计收入: {
    path: PATHS.sdToday,
    look: async () => (await shown(createSettlementOverview()))?.today,
  },
  营业数据: {
    path: PATHS.lastSevenDay,
    async look() {
      const home = createOperationHome();
      await home.loadDays();
      return home.store.getState().daysFailure ? undefined : home.store.getState().days;
    },
  },
  收款账户: { path: PATHS.finance, look: () => read(findBankAccount), mayBeNone: true },
  营业时间: { path: PATHS.accountInfo, look: () => read(hoursToEdit) },
  资质: { path: PATHS.shopAptitude, look: () => read(findLicences), mayBeNone: true },
  支付宝账号: { path: PATHS.groveKeeperInfo, look: () => shown(payoutAccount), mayBeNone: true },
  打印设置: { path: PATHS.accountInfo, look: () => shown(createMinePrinter()) },
  相册: { path: PATHS.getShopImages, look: () => shown(album) },
  '商品管理 of 开店进度': {
    path: PATHS.accountInfo,
    who: MARKET,
    async look() {
      const opening = createOpeningAccount();
      const stop = opening.start();
      await account.load();
      stop();
      const { isReady, requestType } = opening.store.getState();
      return isReady ? requestType : undefined;
    },
    // Who opens their first shop has no account yet.
    refused: '0',
  },
  '商品管理 of 店铺运营': {
    path: PATHS.accountInfo,
    who: MARKET,
    async look() {
      await account.load();
      const { isReady, requestType } = operationAccount.getState();
      return isReady ? requestType : undefined;
    },
  },
  '准时达, by the account': {
    path: PATHS.accountInfo,
    look: () => shown(createInsurance().description),
  },
  最近识别: {
    path: PATHS.menuRecognitionRecent,
    look: () => shown(createMenuReader({ onBatchListed: jest.fn(), onClose: jest.fn() }).recent),
  },
  '限时促销, by the categories': {
    path: PATHS.superGoodsTagList,
    who: MARKET,
    look: dishesToPromote,
  },
  '限时促销, by the account': { path: PATHS.accountInfo, who: MARKET, look: dishesToPromote },
  '限时促销, by a search': {
    path: PATHS.goodsList,
    async look() {
      const picker = createGoodsPicker(createPromotionMenu(), []);
      picker.type('香锅');
      await waitFor(() => expect(picker.store.getState().isSearching).toBe(false));
      const { goods } = picker.menu.store.getState();
      return picker.store.getState().failure ? undefined : goods;
    },
  },
  编辑活动: {
    path: PATHS.urlActPDetail,
    async look() {
      const [promotion] = promotionsOf(simulator.world.at());
      const saved = createSavedPromotion({
        type: '12',
        initial: { mode: 'edit', promotionId: String(promotion?.id) },
        fill: () => {},
        bodyOf: () => ({ promotion_name: '' }),
      });
      await saved.openInitial();
      return saved.store.getState().load ? undefined : saved.on();
    },
  },
  '准时达, and who pays for it': {
    path: PATHS.zsdGetConfig,
    async look() {
      insuranceOf(simulator.world.at()).isOn = false;
      const { certificate } = createInsurance();
      await certificate.load();
      await certificate.submit(jest.fn());
      return insuranceOf(simulator.world.at()).isOn || undefined;
    },
  },
  退款详情: {
    path: PATHS.refundDetailInfo,
    async look() {
      const requests = createRefundRequests();
      await requests.loadFromTop();
      const [request] = requests.store.getState().items;
      if (!request) throw new Error('Nobody wants money back.');
      const reviews = createRefundReviews(requests);
      await reviews.open(request);
      const review = reviews.pages.store.getState()[0]?.page.review;
      return refundFactsOf(request, review?.detail.store.getState().data).scope;
    },
  },
  会话: {
    path: `${PATHS.timConversations}/`,
    async look() {
      await conversations.reload();
      // A chat that was opened before still knows what was written.
      const conversation = conversations.store.getState().items[chatsOpened++];
      if (!conversation) throw new Error('Nobody has written.');
      return shown(chatOf(conversation).history);
    },
  },
};

let chatsOpened = 0;

const CASES = Object.entries(READS).flatMap(([name, row]) =>
  Object.keys(UNANSWERED).map((how) => [name, how as keyof typeof UNANSWERED, row] as const),
);

test.each(Object.entries(READS))('%s: an answer tells', async (_, { look, who = OWNER }) => {
  await logInAs(who);
  expect(await look()).toBeDefined();
});

test.each(CASES)('%s, %s: nothing is claimed, and nothing replaced', async (_, how, row) => {
  const { path, look, who = OWNER, mayBeNone, refused } = row;
  await logInAs(who);
  goOn = undefined;
  simulator.next({ path, times: 99, ...UNANSWERED[how] });
  if (how === 'still waiting when another shop is entered') enterAnotherShopDuring(path);
  expect(await look()).toEqual(how === 'refused' ? refused : undefined);
  expect(goOn !== undefined).toBe(how === 'refused' && mayBeNone === true);
});

/** As the first answer from there is on its way. */
function enterAnotherShopDuring(path: string): void {
  const { fetch } = globalThis;
  globalThis.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (String(url).includes(path)) {
      globalThis.fetch = fetch;
      leaveShop();
      shopChanged.emit();
    }
    return answer;
  };
}
