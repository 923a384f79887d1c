import { exchange, messageOfError, type OutgoingRequest } from './sender';

type FetchedFile =
  | { ok: true; status: number; headers: Headers; bytes: Uint8Array }
  | { ok: false; message: string };

/** For some megabytes by way of a weak line. */
const FILE_LIMIT_MS = 120_000;

/** Reads a file into memory, whatever it is and whatever the status of the answer. */
export async function fetchFile(request: OutgoingRequest): Promise<FetchedFile> {
  try {
    const file = await exchange(
      () => ({ limitMs: FILE_LIMIT_MS, ...request }),
      async (answer) => {
        const bytes = new Uint8Array(await answer.arrayBuffer());
        return { status: answer.status, headers: answer.headers, bytes };
      },
    );
    return { ok: true, ...file };
  } catch (error) {
    return { ok: false, message: messageOfError(error) };
  }
}

export function isSuccess(status: number): boolean {
  return status >= 200 && status <= 299;
}
