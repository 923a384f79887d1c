import { getAccountInfo } from '../../api/accounts/account';
import { downloadPdfAsBase64 } from '../../api/documents/documentDownloads';
import { zsdAuthorizationPdfUrl, zsdOrderPdfUrl } from '../../api/insurance/punctualArrival';
import { failure } from '../../net/answer';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { showPdf } from '../../ui/webPages/showPdf';
import { createLatest } from '../../util/latest';
import { textOf } from '../../util/text';

/** A document is on its way. The button is the code of its order, or this for the authorization. */
export const OPENING = 'insurance document';
export const AUTHORIZATION = 'authorization';

type FoundDocument = Awaited<ReturnType<typeof zsdOrderPdfUrl>>;

/** The papers of the insurance: PDFs whose addresses the service tells. */
export function createInsuranceDocuments() {
  const openings = createLatest();

  return {
    /** Who has gone on to something else wants no document any more. */
    forget: openings.drop,

    openAuthorization: () =>
      open({
        button: AUTHORIZATION,
        title: '被保险人授权书',
        failed: '无法打开授权书',
        async find() {
          const { data } = await getAccountInfo();
          const supplierName = textOf(data?.shop_name).trim();
          return supplierName
            ? zsdAuthorizationPdfUrl({ supplierName })
            : failure('无法获取店铺名称');
        },
      }),

    async openPolicy(orderCode = ''): Promise<void> {
      const code = orderCode.trim();
      if (!code) return;
      await open({
        button: code,
        title: '电子保单',
        failed: '无法打开电子保单',
        find: () => zsdOrderPdfUrl({ orderCode: code }),
      });
    },
  };

  async function open(paper: {
    button: string;
    title: string;
    failed: string;
    find: () => Promise<FoundDocument>;
  }): Promise<void> {
    const { button, title, failed, find } = paper;
    const isWanted = openings.take();
    await act({
      on: OPENING,
      button,
      async send() {
        const found = await find();
        if (!found.success) return found;
        const { url } = found;
        const file = await downloadPdfAsBase64(url);
        return file.ok
          ? { success: true, data: { title, url, base64: file.base64 } }
          : failure(file.message || failed);
      },
      refused: '加载失败',
      onDone: (file) => {
        if (file && isWanted()) void showPdf(file, () => showTip('', failed));
      },
    });
  }
}
