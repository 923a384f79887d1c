import { randomUUID } from 'node:crypto';
import { settings } from '../../src/settings';
import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';

const { get, post } = service('imgsvc', { access: 'open', read: readPlain });

/** The picture service takes a file and then serves it under the address that it answered. */
export const pictureOperations = [
  post(`/img/upload/${settings.keys.uploadToken}/multifile/multipart`, (call) => {
    const { file } = call.data;
    if (!(file instanceof File) || !file.size) throw new Refusal('没有收到图片');
    const pictures = picturesOf(call);
    const name = `${randomUUID()}.${isVideo(file) ? 'mp4' : 'png'}`;
    pictures.set(name, file);
    const url = `${call.origin}/services/imgsvc/img/${name}`;
    return Response.json([{ url, fssId: String(700000 + pictures.size) }]);
  }),

  get('/img/{name}', (call) => {
    const file = picturesOf(call).get(call.field('name'));
    return new Response(file, {
      status: file ? 200 : 404,
      headers: { 'Content-Type': file && isVideo(file) ? file.type : 'image/png' },
    });
  }),
];

/** Uploaded pictures by file name. */
const picturesOf = perWorld(() => new Map<string, File>());

/** Pictures come without a type of their own. */
const isVideo = ({ type }: File) => type.startsWith('video/');
