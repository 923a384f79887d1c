import { type ApiResult, failure } from '../../net/answer';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGetSignedPayloadInsertionOrder } from '../../net/sender';
import { getSchoolId, getToken } from '../../session/session';
import { textOf } from '../../util/text';
import { recordReader, text, trimmedText } from '../read';
import { onlyRecordOf } from '../values';

/** The card with which a shop is shown to others in WeChat. */
export type ShopSharePayload = ReturnType<typeof readShopShare>;

const readShopShare = recordReader({
  title: text('title'),
  description: text('description'),
  webpageUrl: trimmedText('webpageUrl'),
  /** The id of the mini-program that opens from the card. */
  userName: trimmedText('userName'),
  /** The mini-program's page. */
  path: trimmedText('path'),
  /** The address of a picture. */
  thumbData: trimmedText('thumbData'),
});

export async function getShopShare(): Promise<ApiResult<ShopSharePayload>> {
  const merchantToken = await getToken();
  const shopId = textOf(await resolveShopIdFromDecorate()).trim();
  const schoolId = textOf(await getSchoolId()).trim();
  if (!merchantToken || !shopId || !schoolId) return failure('缺少登录或店铺信息');

  const answer = await apiGetSignedPayloadInsertionOrder('user_merchant', PATHS.shopShare, {
    merchantToken,
    shopId,
    schoolId,
    supplierId: shopId,
  });
  const card = onlyRecordOf(answer.data, readShopShare);
  return card
    ? { success: true, data: readShopShare(card) }
    : failure(answer.message?.trim() || '获取分享信息失败');
}
