import { kuaiqianExchangeImageUrlForFssId } from '../../api/settlement/settlementAccount';
import { type ApiResult, failure } from '../../net/answer';
import { type UploadedPhoto, uploadPhoto } from '../../ui/photos/photo';
import { wording } from '../../util/wording';

/** Uploads a photo, and tells the payment firm of it, which wants an id of its own. */
export async function uploadForFirm(photo: string): Promise<ApiResult<UploadedPhoto>> {
  const sent = await uploadPhoto(photo);
  if (!sent.success) return sent;
  const { url } = sent.data;
  const registered = await kuaiqianExchangeImageUrlForFssId(url);
  return registered.success
    ? { success: true, data: { url, fileId: registered.data } }
    : failure(registered.message || wording('快钱文件登记失败，请重试', '图片上传失败，请重试'));
}
