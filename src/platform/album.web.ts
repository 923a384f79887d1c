interface DownloadedPicture {
  path: string;
  status: number;
  size: number;
}

/** A browser has no album: the picture goes where its downloads go. */
export async function downloadPicture(url: string, _extension: string): Promise<DownloadedPicture> {
  const answer = await fetch(url);
  const picture = await answer.blob();
  return { path: URL.createObjectURL(picture), status: answer.status, size: picture.size };
}

/** A browser drops a download that has not begun when the next one is asked for. */
const BETWEEN_DOWNLOADS_MS = 200;

export async function addToAlbum(path: string, fileName: string, _mimeType: string): Promise<void> {
  const link = document.createElement('a');
  link.href = path;
  link.download = fileName;
  link.click();
  await new Promise((resolve) => setTimeout(resolve, BETWEEN_DOWNLOADS_MS));
}

/** A browser can't hand a picture to another app either: it is downloaded. */
export async function shareImageFile(path: string, mimeType: string, title: string): Promise<void> {
  await addToAlbum(path, `${title}.${mimeType.split('/')[1]}`, mimeType);
}

export async function addToCameraAlbum(path: string): Promise<void> {
  await addToAlbum(path, '', '');
}

/** The browser reads the address after the click has returned. */
export async function removeDownload(path: string): Promise<void> {
  setTimeout(() => URL.revokeObjectURL(path), 10_000);
}
