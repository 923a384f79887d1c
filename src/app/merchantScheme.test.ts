import { messageCenterCalled } from '../messaging/center/messageCenter';
import {
  consumePendingMineNav,
  consumePendingOperationPage,
  navigation,
} from '../session/navigationBus';
import { together } from '../util/together';
import { openMerchantSchemeUrl } from './merchantScheme';

let sent: unknown[];
let stopListening: () => void;

beforeEach(() => {
  sent = [];
  stopListening = together(
    navigation.listen((target) => sent.push(target)),
    messageCenterCalled.listen((options) => sent.push(options)),
  );
});

afterEach(() => stopListening());

test.each([
  ['qivmerchant://open?tab=operation', '结算统计'],
  // Without a page of its own the target names it as well.
  ['qivmerchant://open?target=operation', 'operation'],
  ['qivmerchant://operation/goods', '商品管理'],
  ['qivmerchant://operation/business_data/refund', '营业数据/refund'],
  ['qivmerchant://operation?page=%E8%90%A5%E4%B8%9A+%E6%95%B0%E6%8D%AE', '营业 数据'],
  ['qivmerchant://settlement/history', '结算统计'],
  ['qivmerchant://estimate', '用户评价'],
  ['qivmerchant://estimate?page=goods', '商品管理'],
  ['qivmerchant://operation/constructor', 'constructor'],
])('%s opens the operations page %s', (link, page) => {
  expect(openMerchantSchemeUrl(link)).toBe(true);
  expect(consumePendingOperationPage()).toEqual({ page, merchantGoodsHub: false });
  expect(sent).toEqual(['operation']);
});

test.each([
  [' QIVMERCHANT://MINE/printer ', '打印设置'],
  ['qivmerchant://mine?page=shop&page=bank', '我的收款账户'],
  ['qivmerchant://goto/mine?name=%E5%BD%93%E5%89%8D%E8%B4%A6%E5%8F%B7', '当前账号'],
  ['qivmerchant://mine/50%', '50%'],
  ['qivmerchant://mine', undefined],
])('%s opens the page %s of the mine tab', (link, page) => {
  expect(openMerchantSchemeUrl(link)).toBe(true);
  expect(consumePendingMineNav()?.page).toBe(page);
  expect(sent).toEqual(['mine']);
});

test.each<[string, unknown]>([
  ['qivmerchant://pending', 'home'],
  ['qivmerchant://settle/kuaiqian', { tab: 'home', standaloneSettlementManagement: true }],
  ['qivmerchant://goods', { tab: 'home', standaloneGoodsManagement: true }],
  ['qivmerchant://onboarding', { tab: 'home', standaloneSettleMaterials: true }],
  ['qivmerchant://chat?order_id=77', { initialTab: 'chat', orderId: '77' }],
  ['qivmerchant://open?tab=notice&im=1', { initialTab: 'chat' }],
])('%s sends %j', (link, payload) => {
  expect(openMerchantSchemeUrl(link)).toBe(true);
  expect(sent).toEqual([payload]);
});

test.each([
  'https://example.com/mine',
  'qivmerchant://',
  'qivmerchant://open?tab=elsewhere',
  'qivmerchant://%E6%88%91%E7%9A%84',
  'qivmerchant://nowhere',
])('%s leads nowhere', (link) => {
  expect(openMerchantSchemeUrl(link)).toBe(false);
  expect(sent).toEqual([]);
});
