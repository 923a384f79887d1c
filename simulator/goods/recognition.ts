import type { ShopCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { stamp } from '../core/stamp';
import { toCents, yuan } from '../core/yuan';
import { categoryOf, type Menu, menuOf, newCode } from './menu';
import { PAPER_MENU } from './paperMenu';
import { picturesLike } from './pictureLibrary';

const { get, post } = service('business_gc');
const path = (name: string) => `/v1/public/app/business/menu/recognition/${name}`;

/** The photos of a paper menu and the dishes that are read off them. */
interface Job {
  number: string;
  photos: string[];
  startedAt: Date;
  dishes: ReadDish[];
  /** How much of it is read. It goes on with every look; some jobs never end. */
  state: 'reading' | 'done' | 'failed' | 'stuck';
  looks: number;
}

interface ReadDish {
  id: bigint;
  name: string;
  price: string;
  category: string;
  pictures: string[];
  picture: string;
  isPictureSure: boolean;
  isChosen: boolean;
  isPublished: boolean;
  stock?: number;
}

/** The newest first. */
export const recognitionsOf = perShop((shop, world): Job[] => {
  const earlier = (state: Job['state'], hours: number): Job => ({
    number: `MR${shop.id}${hours}`,
    photos: [],
    startedAt: new Date(world.now().getTime() - hours * 3_600_000),
    dishes: [],
    state,
    looks: 0,
  });
  return shop.isNew ? [] : [earlier('failed', 20), earlier('stuck', 44)];
});

const STATUS = { reading: 1, done: 2, failed: 3, stuck: 1 } as const;
const DISHES_PER_LOOK = 12;

export const recognitionOperations = [
  post(path('start'), (call) => {
    const photos = call.data.imageUrls;
    if (!Array.isArray(photos) || !photos.length) throw new Refusal('请上传菜单图片');
    const job: Job = {
      number: `MR${newCode()}`,
      photos,
      startedAt: call.now,
      dishes: PAPER_MENU.map((line) => readDish(call, line)),
      state: 'reading',
      looks: 0,
    };
    recognitionsOf(call).unshift(job);
    return jobRow(job);
  }),

  get(path('detail'), (call) => {
    const job = jobOf(call);
    job.looks += 1;
    if (job.state === 'reading' && job.looks * DISHES_PER_LOOK >= job.dishes.length) {
      job.state = 'done';
    }
    const read = job.dishes.slice(0, job.looks * DISHES_PER_LOOK);
    return {
      ...jobRow(job),
      totalNum: read.length,
      matchedNum: read.filter(({ picture }) => picture).length,
      errorMsg: job.state === 'failed' ? '照片太模糊，没有认出菜名，请重新拍摄' : null,
      items: read.map((dish) => dishRow(menuOf(call), dish)),
    };
  }),

  get(path('recent'), (call) => ({
    pageNo: call.data.pageNo,
    pageSize: call.data.pageSize,
    ...pageOf(recognitionsOf(call), call, jobRow),
  })),

  post(path('item/modify'), (call) => {
    const dishes = recognitionsOf(call).flatMap((job) => job.dishes);
    const dish = dishes.find(({ id }) => String(id) === call.field('id'));
    if (!dish) throw new Refusal('识别商品不存在');
    change(call, dish);
  }),

  post(path('items/batch/modify'), (call) => {
    const { itemIds } = call.data;
    const ids = new Set(Array.isArray(itemIds) ? itemIds.map(String) : []);
    const dishes = jobOf(call).dishes.filter(({ id }) => ids.has(String(id)));
    if (dishes.length === 0) throw new Refusal('请选择商品');
    for (const dish of dishes) change(call, dish);
  }),

  post(path('publish'), (call) => {
    const { itemIds } = call.data;
    const isNamed = ({ id }: ReadDish) =>
      !Array.isArray(itemIds) || itemIds.map(String).includes(String(id));
    const waiting = jobOf(call).dishes.filter((dish) => dish.isChosen && isNamed(dish));
    if (waiting.length === 0) throw new Refusal('没有可上架的商品');
    const failedItems = waiting.flatMap((dish) => {
      const reason = publish(call, dish);
      return reason ? { id: dish.id, gdName: dish.name, reason: `「${dish.name}」${reason}` } : [];
    });
    const failNum = failedItems.length;
    return { successNum: waiting.length - failNum, failNum, failedItems };
  }),
];

function jobOf(call: ShopCall): Job {
  const number = call.field('recognitionNo');
  const job = recognitionsOf(call).find((each) => each.number === number);
  if (!job) throw new Refusal('识别任务不存在');
  return job;
}

function jobRow({ number, photos, state, dishes, startedAt }: Job) {
  return {
    recognitionNo: number,
    imageUrls: photos,
    status: STATUS[state],
    totalNum: state === 'done' ? dishes.length : 0,
    publishedNum: dishes.filter(({ isPublished }) => isPublished).length,
    createdAt: stamp(startedAt),
  };
}

type PaperLine = (typeof PAPER_MENU)[number];

function readDish({ origin }: ShopCall, { name, price, category }: PaperLine): ReadDish {
  const found = picturesLike(name, origin);
  const exact = found.find((picture) => picture.name === name);
  return {
    id: newCode(),
    name,
    price,
    category,
    pictures: found.map(({ url }) => url),
    picture: (exact ?? found[0])?.url ?? '',
    isPictureSure: exact !== undefined,
    isChosen: true,
    isPublished: false,
  };
}

function dishRow({ categories }: Menu, dish: ReadDish) {
  const category = categories.find(({ name }) => name === dish.category);
  return {
    id: dish.id,
    gdName: dish.name,
    salePrice: dish.price,
    tagCode: category?.code ?? 0,
    tagName: dish.category,
    tagMatchStatus: category ? 1 : 0,
    thumbnail: dish.picture,
    candidateThumbnails: dish.pictures,
    imageMatchStatus: dish.picture ? (dish.isPictureSure ? 1 : 0) : 2,
    confidence: 80 + (dish.name.length % 7) * 2.75,
    selected: dish.isChosen ? 1 : 0,
    publishStatus: dish.isPublished ? 1 : 0,
  };
}

/** What is named in the call, and nothing else. */
function change(call: ShopCall, dish: ReadDish): void {
  const { gdName, salePrice, tagCode, thumbnail, selected, stock } = call.data;
  if (gdName !== undefined) dish.name = String(gdName);
  if (salePrice !== undefined) {
    if (!(toCents(salePrice) >= 0)) throw new Refusal('售价不正确');
    dish.price = yuan(toCents(salePrice));
  }
  if (tagCode !== undefined) dish.category = categoryOf(menuOf(call), tagCode).name;
  if (thumbnail !== undefined) {
    dish.picture = String(thumbnail);
    dish.isPictureSure = true;
  }
  if (selected !== undefined) dish.isChosen = selected === 1;
  if (stock !== undefined) dish.stock = Number(stock);
}

/** Makes a dish of it, in a new category if need be, or says why not. */
function publish(call: ShopCall, dish: ReadDish): string | undefined {
  if (!dish.picture) return '缺少主图';
  const menu = menuOf(call);
  const category = menu.categories.find(({ name }) => name === dish.category) ?? {
    code: newCode(),
    name: dish.category,
    isHidden: false,
  };
  if (!menu.categories.includes(category)) menu.categories.push(category);
  menu.dishes.push({
    code: newCode(),
    name: dish.name,
    category: category.code,
    picture: dish.picture,
    detail: '',
    sold: 0,
    packingFee: 0,
    portionsPerPacking: 1,
    sizes: [
      {
        code: newCode(),
        name: '默认',
        price: toCents(dish.price),
        stock: dish.stock ?? Number(call.field('defaultStock')),
        isUnlimited: false,
        onShelf: call.field('defaultDisplay') === '1',
        isSoldOut: false,
        others: {},
      },
    ],
    choices: [],
  });
  dish.isPublished = true;
  return undefined;
}
