import { downloadPdfAsBase64 } from '../../api/documents/documentDownloads';
import { failure } from '../../net/answer';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { showPdf } from '../../ui/webPages/showPdf';

/** Names the download for `useActing`, which tells what it is wanted for. */
export const AGREEMENT = 'signed agreement';

/** Fetches the agreement and hands it to the phone's viewer, where it can be sent on. */
export function openSignedAgreement(url: string, wanted: 'view' | 'send'): Promise<boolean> {
  return act({
    on: AGREEMENT,
    wanted,
    async send() {
      const file = await downloadPdfAsBase64(url);
      return file.ok ? { success: true, data: file.base64 } : failure(file.message);
    },
    refused: '协议下载失败',
    onDone: (base64) => {
      const fail = () => showTip('提示', '无法打开协议');
      if (base64) void showPdf({ title: '我的合作协议', base64, url }, fail);
    },
  });
}
