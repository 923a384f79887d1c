/** @jest-environment node */
import { settings } from '../src/settings';
import { createSimulator } from './app';
import { serveSite } from './serveSite';

test('a picture goes up over the wire and is served from then on', async () => {
  const site = await serveSite(createSimulator(), 'public');
  try {
    const form = new FormData();
    form.append('file', new Blob(['picture']) as unknown as string, 'abc.png');
    const path = `services/imgsvc/img/upload/${settings.keys.uploadToken}/multifile/multipart`;
    // The types are the phone's, which has a FormData of its own.
    const init = { method: 'POST', body: form } as unknown as RequestInit;
    const [picture] = (await (await fetch(site.url + path, init)).json()) as [{ url: string }];
    expect(await (await fetch(picture.url)).text()).toBe('picture');
  } finally {
    site.close();
  }
});
