import { openPdf } from '../../platform/documentViewer';
import { openUrlSafe, presentInAppWebViewPdf } from './webPages';

interface PdfDocument {
  title: string;
  base64: string;
  /** Where it came from: what the app cannot show, a browser can. */
  url: string;
}

/** Shows a PDF in the phone's viewer or, where there is none, in a page of the app. */
export async function showPdf(
  { title, base64, url }: PdfDocument,
  onFail: () => unknown,
): Promise<void> {
  try {
    await openPdf(base64, title);
  } catch {
    const isShown = presentInAppWebViewPdf({ pdfBase64: base64, pdfRemoteUrl: url, title });
    if (!isShown) openUrlSafe(url, onFail);
  }
}
