import { isSuccess } from '../../net/fetchFile';
import { downloadPicture, removeDownload } from '../../platform/album';
import { quietly } from '../../util/quietly';
import { reportFault } from '../../util/reportFault';

interface PictureFile {
  path: string;
  extension: string;
  mimeType: string;
}

/** Brings a picture of the web into a temporary file. An error page is no picture: it rejects. */
export async function fetchPicture(url: string): Promise<PictureFile> {
  const extension = inferImageExt(url);
  const { path, status, size } = await downloadPicture(url, extension).catch((fault) => {
    reportFault(fault);
    throw new Error('图片下载失败，请检查网络后重试');
  });
  const isThere = isSuccess(status);
  if (isThere && size >= SMALLEST_PICTURE_BYTES) {
    return { path, extension, mimeType: MIME_TYPES[extension] ?? 'image/jpeg' };
  }
  quietly(() => removeDownload(path));
  throw new Error(isThere ? '下载的图片无效' : '图片下载失败，请稍后重试');
}

const SMALLEST_PICTURE_BYTES = 64;

const MIME_TYPES: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  heic: 'image/heic',
  bmp: 'image/bmp',
};

function inferImageExt(url: string): string {
  const ending = url.slice(url.lastIndexOf('.') + 1).split(/[#?]/)[0] ?? '';
  const extension = ending.toLowerCase();
  return Object.hasOwn(MIME_TYPES, extension) ? extension : 'jpg';
}
