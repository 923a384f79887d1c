import { perShop } from '../core/perShop';
import { service } from '../core/service';

const { post } = service('user_merchant');

export const albumOperations = [
  post('/pub/aptitude/getShopImages', (call) => albumRecord(albumOf(call).groups, call.origin)),

  post('/pub/aptitude/uploadShopImages', (call) => {
    albumOf(call).groups = call.data.shop_images as AlbumGroup[];
  }),
];

/** The pictures in which customers look around a shop, by kind. */
export interface AlbumGroup {
  title: string;
  /** From 1 on. */
  image_type: number;
  images: { image_url: string; sort: number }[];
}

/** Seeded pictures are drawn by the page host; their addresses lack the origin. */
export const albumOf = perShop((shop): { groups: AlbumGroup[] } => ({
  groups: KINDS.map(([title, icons], index) => ({
    title,
    image_type: index + 1,
    images: (shop.isNew ? [] : icons).map((icon, position) => ({
      image_url: `/h5/pictures/${icon}-1971c2.png?w=640&h=480`,
      sort: position + 1,
    })),
  })),
}));

const KINDS: [title: string, icons: string[]][] = [
  ['门面', ['store', 'map-pin-house']],
  ['大堂', ['armchair']],
  ['内部环境', ['cooking-pot']],
  ['其他', []],
];

/** With addresses that can be opened from outside. */
export function albumRecord(groups: AlbumGroup[], origin: string) {
  return groups.map((group) => ({
    ...group,
    images: group.images.map((image) => ({
      ...image,
      image_url: new URL(image.image_url, origin).href,
    })),
  }));
}
