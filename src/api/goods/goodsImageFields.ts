import { textOf } from '../../util/text';
import { type ApiRecord, apiCoalesce, asApiRecord, entriesOf } from '../values';

/** The names under which the services put the picture of a dish, the best first. */
export const GOODS_IMAGE_FIELD_KEYS = [
  'thumbnail',
  'thumbnailUrl',
  'thumbnail_url',
  'imageUrl',
  'image_url',
  'thumb',
  'pic',
  'pic_addr',
  'picAddr',
  'pic_url',
  'picUrl',
  'goods_pic',
  'goodsPic',
  'goods_image',
  'goodsImage',
  'main_pic',
  'mainPic',
  'main_image',
  'mainImage',
  'cover_url',
  'coverUrl',
  'head_pic',
  'headPic',
  'image',
  'imgUrl',
  'img_url',
  'goods_photo',
  'goodsPhoto',
  'photo_url',
  'photoUrl',
  'photo',
  'pic_path',
  'picPath',
  'goods_img',
  'goodsImg',
];

/** In any spelling, these hold a picture even when their value does not look like one. */
const SURE_NAMES = new Set([
  'thumbnail',
  'thumbnailurl',
  'imageurl',
  'image',
  'mainpic',
  'mainimage',
  'goodspic',
  'goodsimage',
  'goodsimg',
  'picpath',
  'headpic',
  'coverurl',
  'photourl',
  'imgurl',
  'pic',
  'photo',
]);

const TELLING_NAME = /thumb|pic|image|url|photo|cover|icon/i;
const PICTURE_FILE = /\.(jpe?g|png|webp|gif)([?#]|$)/i;

/** The picture of a goods or SKU record, from the first place where one is found. */
export function pickFirstGoodsImageStringFromRecord(record: ApiRecord): string | undefined {
  for (const name of GOODS_IMAGE_FIELD_KEYS) {
    const text = filled(record[name]);
    if (text && looksLikeGoodsImagePathOrUrl(text)) return text;
  }
  return (
    firstMember(record, (name) => SURE_NAMES.has(name.replaceAll('_', '').toLowerCase())) ??
    firstOfAlbum(record) ??
    firstMember(
      record,
      (name, text) =>
        looksLikeGoodsImagePathOrUrl(text) && (PICTURE_FILE.test(text) || TELLING_NAME.test(name)),
    )
  );
}

function looksLikeGoodsImagePathOrUrl(text: string): boolean {
  return /^(https?:\/\/|\/)/i.test(text) || PICTURE_FILE.test(text);
}

function firstMember(
  record: ApiRecord,
  isPicture: (name: string, text: string) => boolean,
): string | undefined {
  for (const name in record) {
    const text = filled(record[name]);
    if (text && isPicture(name, text)) return text;
  }
  return undefined;
}

function firstOfAlbum({ pics, images, pic_list, picList }: ApiRecord): string | undefined {
  return entriesOf(apiCoalesce(pics, images, pic_list, picList))
    .map((entry) => {
      const { url, uri, path, src } = asApiRecord(entry);
      return filled(entry) ?? filled(apiCoalesce(url, uri, path, src));
    })
    .find((text) => text && /[/.]/.test(text));
}

function filled(value: unknown): string | undefined {
  return typeof value === 'string' ? value.trim() || undefined : undefined;
}

/** A dish's pictures are stored as one text, with commas between their addresses. */
export function firstPicture(stored: unknown): string {
  return textOf(stored).split(',')[0]?.trim() ?? '';
}
