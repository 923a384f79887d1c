import type { MerchantImConversation } from '../api/chat/conversations';
import {
  consumePendingMineNav,
  navigation,
  parseStoreProgressNavPayload,
} from '../session/navigationBus';
import type { Pages } from '../ui/pages';
import { isSame } from '../util/layOver';
import type { SettingsPage } from './settings/SettingsScreen';
import type { ShopTextField } from './shop/shopTexts';

/** The pages that the menu and the app's own links name. */
const MINE_PAGE_NAMES = [
  '店铺管理',
  '打印设置',
  '扫码点餐',
  '联系业务经理',
  '当前账号',
  '意见反馈',
  '我的收款账户',
  '合作费用与sass推广',
  '我的合作协议',
  '守苑人打款明细',
  '支付宝账号',
] as const;
export type MinePageName = (typeof MINE_PAGE_NAMES)[number];

/** The pages that 店铺管理 leads to. */
export type ShopSubPage =
  'businessHours' | 'manageCategory' | 'saasAddress' | 'shopAlbum' | 'delivery' | 'aptitude';

export type MinePage =
  | { name: MinePageName | ShopSubPage | 'settings' | SettingsPage }
  | { name: 'shopText'; field: ShopTextField }
  | { name: 'managerChat'; conversation: MerchantImConversation }
  /** A link named a page that this version of the app does not have. */
  | { name: 'unknown'; title: string };

/** Opens the page that a link asked for over whatever is open: now, and from now on. */
export function followMineLinks(pages: Pages<MinePage>): () => void {
  openPendingPage();
  return navigation.listen((payload) => {
    if (parseStoreProgressNavPayload(payload).tab === 'mine') openPendingPage();
  });

  function openPendingPage(): void {
    const title = consumePendingMineNav()?.page;
    if (!title) return;
    const name = MINE_PAGE_NAMES.find((each) => each === title);
    const page: MinePage = name ? { name } : { name: 'unknown', title };
    // Who taps the same notice twice goes back once.
    if (!isSame(pages.store.getState().at(-1)?.page, page)) pages.open(page);
  }
}
