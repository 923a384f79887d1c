import { takeShopTicket } from '../session/appEvents';
import { isPrivacyConsentAgreedSync } from '../session/consent';
import { exchange, NO_ANSWER, NO_CONSENT, type OutgoingRequest } from './sender';

type FetchedFile =
  | { ok: true; status: number; headers: Headers; bytes: Uint8Array }
  | { ok: false; message: string };

/** For some megabytes by way of a weak line. */
const FILE_LIMIT_MS = 120_000;

/**
 * Reads a file into memory, whatever it is and whatever the status of the answer. As with `send`, a file
 * that comes after another person or shop was chosen counts as no answer.
 */
export async function fetchFile(request: OutgoingRequest): Promise<FetchedFile> {
  if (!isPrivacyConsentAgreedSync()) return { ok: false, message: NO_CONSENT };
  const isSameShop = takeShopTicket();
  try {
    const file = await exchange({ limitMs: FILE_LIMIT_MS, ...request }, async (answer) => {
      const bytes = new Uint8Array(await answer.arrayBuffer());
      return { status: answer.status, headers: answer.headers, bytes };
    });
    if (isSameShop()) return { ok: true, ...file };
  } catch {
    // No answer came, or not all of it.
  }
  return { ok: false, message: NO_ANSWER };
}

export function isSuccess(status: number): boolean {
  return status >= 200 && status <= 299;
}
