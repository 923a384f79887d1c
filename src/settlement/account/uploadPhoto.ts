import { uploadImage } from '../../api/documents/uploadImage';
import { kuaiqianExchangeImageUrlForFssId } from '../../api/settlement/settlementAccount';
import { type ApiResult, failure } from '../../net/answer';
import type { UploadedPhoto } from '../../ui/photos/photo';
import { wording } from '../../util/wording';

/** Puts a photo onto the picture service, and tells the payment firm of it where it wants to know. */
export async function uploadPhoto(
  uri: string,
  isForFirm: boolean,
): Promise<ApiResult<UploadedPhoto>> {
  const { url, fssId = '', message } = await uploadImage(uri);
  if (!url) return failure(message || (isForFirm ? '进件图片上传失败，请重试' : '上传失败'));
  if (!isForFirm) return { success: true, data: { url, fileId: fssId } };
  const registered = await kuaiqianExchangeImageUrlForFssId(url);
  return registered.success
    ? { success: true, data: { url, fileId: registered.data } }
    : failure(registered.message || wording('快钱文件登记失败，请重试', '图片上传失败，请重试'));
}
