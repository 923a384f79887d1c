const PAGES = ['http:', 'https:'];
const PROGRAMS = ['tel:', 'mailto:', 'sms:'];

/** Opens a page in a new tab, or hands a number or mail address to its program. Rejects all else. */
export async function openAddress(url: string): Promise<void> {
  const address = new URL(url);
  if (PAGES.includes(address.protocol)) window.open(address.href, '_blank', 'noopener');
  else if (PROGRAMS.includes(address.protocol)) window.location.assign(address.href);
  else throw new Error(`A browser opens no ${address.protocol} address`);
}

/** A browser keeps a page's permissions in its own address bar. */
export async function openAppSettings(): Promise<void> {
  throw new Error('A page cannot open the settings of its browser');
}

interface SharedLink {
  url: string;
  title: string;
  text: string;
}

/** Rejects in a browser that cannot share. Who closes its sheet has shared enough. */
export async function shareLink(link: SharedLink): Promise<void> {
  try {
    await navigator.share(link);
  } catch (fault) {
    if (!(fault instanceof DOMException && fault.name === 'AbortError')) throw fault;
  }
}
