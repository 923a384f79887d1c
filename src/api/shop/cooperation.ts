import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { readAnswer } from '../outcome';
import { filledText, listOf, recordReader, text } from '../read';

/** What a shop pays the platform, and whom it has won for it. */
export type CostShareInfo = ReturnType<typeof readCostShare>;

const readCostShare = recordReader({
  commission: listOf(
    recordReader({ title: text('title'), content: text('content') }),
    'commission',
  ),
  /** The shops that joined on its invitation. */
  list: listOf(
    recordReader({
      shop_name: filledText('shop_name'),
      manage_category_name: filledText('manage_category_name'),
      reduced_commission: filledText('reduced_commission'),
    }),
    'list',
  ),
  /** The invitation, and the words that go with it. */
  url: filledText('url'),
  title: filledText('title'),
  vice_title: filledText('vice_title'),
});

export async function shopCostShareList(): Promise<ApiResult<CostShareInfo>> {
  return readAnswer(await apiPost('user_merchant', PATHS.shopCostShareList, {}), readCostShare);
}

/** The signed agreement with the platform. */
export type SignInfo = ReturnType<typeof readSignInfo>;

const readSignInfo = recordReader({
  /** The address of a PDF; missing where nothing was signed. */
  signFile: filledText('sign_file', 'sign_url', 'url', 'file_url'),
});

export async function getSignInfoV2(): Promise<ApiResult<SignInfo>> {
  return readAnswer(await apiGet('user_merchant', PATHS.getSignInfoV2), readSignInfo);
}
