import { randomUUID } from 'node:crypto';
import { settings } from '../src/settings';
import { type Operation, Refusal } from './operation';

/** The picture service takes a file and then serves it under the address that it answered. */
export const pictureOperations: Operation[] = [
  {
    service: 'imgsvc',
    method: 'POST',
    path: `/img/upload/${settings.keys.uploadToken}/multifile/multipart`,
    access: 'open',
    async open(request) {
      const [file]: unknown[] = (await request.formData()).getAll('file');
      if (!(file instanceof File) || !file.size) throw new Refusal('没有收到图片');
      return { data: { file } };
    },
    handle({ world, data, origin }) {
      const name = `${randomUUID()}.png`;
      world.pictures.set(name, data.file as File);
      const url = `${origin}/services/imgsvc/img/${name}`;
      return Response.json([{ url, fssId: String(700000 + world.pictures.size) }]);
    },
  },
  {
    service: 'imgsvc',
    method: 'GET',
    path: '/img/',
    access: 'open',
    open: async () => ({ data: {} }),
    handle({ world, rest }) {
      const file = world.pictures.get(rest);
      return new Response(file, {
        status: file ? 200 : 404,
        headers: { 'Content-Type': 'image/png' },
      });
    },
  },
];
