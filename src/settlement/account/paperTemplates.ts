import { fetchFile, isSuccess } from '../../net/fetchFile';
import { openDocument } from '../../platform/documentViewer';
import { openAddress } from '../../platform/links';
import { settings } from '../../settings';
import { showTip } from '../../ui/dialogs';
import { arrayBufferToBase64 } from '../../util/bytes';
import { wording } from '../../util/wording';

/** The letters that a merchant prints, signs and photographs. */

/** Each answers whether the template was opened; if not, the merchant has read why. */
export const openKuaiqianOpenWillConfirmationV3 = () => downloadAndOpenTemplate(OPEN_WILL);
export const openKuaiqianPersonalSettleAuthTemplate = () => downloadAndOpenTemplate(PERSONAL_AUTH);

interface Template {
  url: string;
  fileName: string;
  mime: string;
}

const OPEN_WILL_NAME = '开户意愿确认函V3.doc';

const OPEN_WILL: Template = {
  url: `${settings.pageHost}/theme/v1/h5/protocol/${encodeURIComponent(OPEN_WILL_NAME)}`,
  fileName: OPEN_WILL_NAME,
  mime: 'application/msword',
};

const PERSONAL_AUTH: Template = {
  url: settings.personalSettleAuthTemplate,
  fileName: '个人信息结算授权书.docx',
  mime: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
};

const SMALLEST_TEMPLATE = 32;

/** What cannot be opened here is left to the system, which may fetch it in its browser. */
async function downloadAndOpenTemplate({ url, fileName, mime }: Template): Promise<boolean> {
  const failure = await tryToOpen();
  if (!failure) return true;
  try {
    await openAddress(url);
    return true;
  } catch {
    showTip('提示', failure);
    return false;
  }

  async function tryToOpen(): Promise<string | undefined> {
    const file = await fetchFile({ url });
    if (!file.ok) return file.message;
    if (!isSuccess(file.status)) {
      return wording(`模板下载失败（HTTP ${file.status}）`, '模板下载失败，请稍后重试');
    }
    if (file.bytes.length < SMALLEST_TEMPLATE) return '模板文件无效，请稍后重试';
    try {
      await openDocument({ base64: arrayBufferToBase64(file.bytes), fileName, mime });
      return undefined;
    } catch {
      return '文件已下载但无法打开，请稍后重试';
    }
  }
}
