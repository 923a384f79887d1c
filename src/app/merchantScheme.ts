import { openMessageCenter } from '../messaging/center/messageCenter';
import {
  linkFollowed,
  navigateFromStoreProgress,
  navigation,
  prepareNavigateToMinePage,
  prepareNavigateToOperationPage,
} from '../session/navigationBus';

const SCHEME = 'qivmerchant://';
const SETTLEMENT_STATS = '结算统计';

const OPERATION_PAGE_ALIASES = new Map([
  ['settlement', SETTLEMENT_STATS],
  ['settlement_stats', SETTLEMENT_STATS],
  ['settle_stats', SETTLEMENT_STATS],
  ['jiesuantongji', SETTLEMENT_STATS],
  ['goods', '商品管理'],
  ['goods_hub', '商品管理'],
  ['shop_progress', '开店进度'],
  ['estimate', '用户评价'],
  ['business_data', '营业数据'],
  ['activity', '我的活动'],
  ['platform_activity', '平台活动'],
  ['dispatch', '商品派发'],
  ['check_order', '订单核销'],
  ['promotion', '店铺推广'],
  ['insurance', '商家保险'],
  ['pickup_screen', '取餐大屏'],
]);

const MINE_PAGE_ALIASES = new Map([
  ['payment', '守苑人打款明细'],
  ['payment_list', '守苑人打款明细'],
  ['bank', '我的收款账户'],
  ['saas_bank', '我的收款账户'],
  ['alipay', '支付宝账号'],
  ['shop', '店铺管理'],
  ['printer', '打印设置'],
  ['manager', '联系业务经理'],
  ['feedback', '意见反馈'],
  ['scan_table', '扫码点餐'],
  ['agreement', '我的合作协议'],
  ['cost', '合作费用与sass推广'],
]);

/** Follows one of the app's own links. False: the link is not ours, or leads nowhere. */
export function openMerchantSchemeUrl(url: string): boolean {
  const go = wayOf(url);
  if (!go) return false;
  linkFollowed.emit();
  go();
  return true;
}

function wayOf(url: string): (() => void) | undefined {
  const link = parseMerchantScheme(url);
  if (!link) return undefined;
  const { host, subPath, query } = link;
  const value = (...names: string[]) => firstNonEmpty(names.map((name) => query.get(name)));
  const page = value('page', 'name', 'target', 'module').trim();

  switch (host) {
    case 'open':
    case 'navigate':
    case 'goto':
      switch ((value('tab', 'target') || subPath).toLowerCase()) {
        case 'operation':
        case '运营':
          return () => openOperationPage(page || SETTLEMENT_STATS);
        case 'mine':
        case '我的':
          return () => openMinePage(page);
        case 'order':
        case 'home':
        case 'pending':
          return () => openOrders();
        case 'notification':
        case 'message':
        case 'notice':
          return () => openMessageCenter({ initialTab: value('chat', 'im') ? 'chat' : 'notice' });
        default:
          return undefined;
      }
    case 'operation':
    case '运营':
      return () => openOperationPage(page || subPath || SETTLEMENT_STATS);
    case 'mine':
    case '我的':
      return () => openMinePage(page || subPath);
    case 'settlement':
    case 'settle':
    case '结算': {
      const mode = (subPath || value('mode', 'page')).toLowerCase();
      return ['manage', 'onboarding', 'kuaiqian', '进件'].includes(mode)
        ? () => navigateFromStoreProgress('settlement')
        : () => openOperationPage(SETTLEMENT_STATS);
    }
    case 'message':
    case 'notice':
    case 'chat':
    case 'im': {
      const chat = host === 'chat' || host === 'im' || query.get('tab') === 'chat';
      return () =>
        openMessageCenter({
          initialTab: chat ? 'chat' : 'notice',
          orderId: value('orderId', 'order_id', 'orderNo') || undefined,
        });
    }
    case 'order':
    case 'home':
    case 'pending':
      return () => openOrders();
    case 'goods':
    case 'delivery':
      return () => navigateFromStoreProgress(host);
    case 'decoration':
    case 'store_decoration':
      return () => navigateFromStoreProgress('storeDecoration');
    case 'settle_materials':
    case 'onboarding':
      return () => navigateFromStoreProgress('settleMaterials');
    default:
      return OPERATION_PAGE_ALIASES.has(host) ? () => openOperationPage(page || host) : undefined;
  }
}

export interface ParsedMerchantScheme {
  host: string;
  subPath: string;
  query: ReadonlyMap<string, string>;
}

export function parseMerchantScheme(url: string): ParsedMerchantScheme | null {
  const link = url.trim();
  if (!link.toLowerCase().startsWith(SCHEME)) return null;
  const [path, queryText] = splitAtFirst(link.slice(SCHEME.length), '?');
  const [host = '', ...rest] = path.split('/').filter(Boolean);
  const query = new Map<string, string>();
  for (const part of queryText.split('&')) {
    const [name, value] = splitAtFirst(part, '=').map(decodePart);
    if (name) query.set(name, value ?? '');
  }
  return { host: host.toLowerCase(), subPath: rest.map(decodePart).join('/'), query };
}

/** A tool, or with a slash a page of it: "business_data/refund". */
function openOperationPage(name: string): void {
  const [tool, page] = splitAtFirst(name, '/');
  const known = OPERATION_PAGE_ALIASES.get(tool.toLowerCase());
  prepareNavigateToOperationPage(known ? [known, page].filter(Boolean).join('/') : name);
  navigation.emit('operation');
}

/** Without a name the tab itself shows. */
function openMinePage(name: string): void {
  prepareNavigateToMinePage(MINE_PAGE_ALIASES.get(name.toLowerCase()) ?? name);
  navigation.emit('mine');
}

function openOrders(): void {
  navigation.emit('home');
}

function firstNonEmpty(values: readonly (string | undefined)[]): string {
  return values.find(Boolean) ?? '';
}

function splitAtFirst(text: string, separator: string): [string, string] {
  const at = text.indexOf(separator);
  return at < 0 ? [text, ''] : [text.slice(0, at), text.slice(at + separator.length)];
}

/** A sequence that cannot be decoded stays as it came. */
function decodePart(text: string): string {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return text;
  }
}
