import { downloadPdfAsBase64 } from '../../api/documents/documentDownloads';
import { zsdAuthorizationPdfUrl, zsdOrderPdfUrl } from '../../api/insurance/punctualArrival';
import { failure } from '../../net/answer';
import { createQuestions } from '../../records/questions';
import { account } from '../../shop/account';
import { showRefusal, showTip } from '../../ui/dialogs';
import { showPdf } from '../../ui/webPages/showPdf';
import { textOf } from '../../util/text';

/** Names the question for the authorization. One for a policy has the code of its order. */
export const AUTHORIZATION = 'authorization';

type FoundDocument = Awaited<ReturnType<typeof zsdOrderPdfUrl>>;

/**
 * The papers of the insurance: PDFs whose addresses the service tells. The one that was asked for last
 * opens, if the page from which it was opened `isHere` still.
 */
export function createInsuranceDocuments() {
  const questions = createQuestions();

  return {
    questions,

    openAuthorization: (isHere: () => boolean) =>
      open({
        name: AUTHORIZATION,
        isHere,
        title: '被保险人授权书',
        failed: '无法打开授权书',
        async find() {
          const supplierName = textOf((await account.load())?.shop_name).trim();
          return supplierName
            ? zsdAuthorizationPdfUrl({ supplierName })
            : failure('无法获取店铺名称');
        },
      }),

    async openPolicy(orderCode = '', isHere: () => boolean): Promise<void> {
      const code = orderCode.trim();
      if (!code) return;
      await open({
        name: code,
        isHere,
        title: '电子保单',
        failed: '无法打开电子保单',
        find: () => zsdOrderPdfUrl({ orderCode: code }),
      });
    },
  };

  async function open(paper: {
    name: string;
    isHere: () => boolean;
    title: string;
    failed: string;
    find: () => Promise<FoundDocument>;
  }): Promise<void> {
    const { name, isHere, title, failed, find } = paper;
    const answer = await questions.ask(name, async () => {
      const found = await find();
      if (!found.success) return found;
      const { url } = found;
      const file = await downloadPdfAsBase64(url);
      return file.ok
        ? { success: true as const, data: { title, url, base64: file.base64 } }
        : failure(file.message || failed);
    });
    if (!answer || !isHere()) return;
    if (answer.success) void showPdf(answer.data, () => showTip('', failed));
    else showRefusal('加载失败', answer.message);
  }
}
