import { type ApiFailure, type ApiResult, isWholeAnswer } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGetWithBigInt, apiPostWithBigInt } from '../../net/requests';
import { isBlank, textOf } from '../../util/text';
import { type PageResult, readAnswer, readRecord } from '../outcome';
import {
  either,
  exact,
  type Field,
  filledText,
  firstOf,
  int,
  numericId,
  readBy,
  recordReader,
  scalar,
  text,
} from '../read';
import {
  type ApiRecord,
  apiCoalesce,
  asApiRecord,
  entriesOf,
  isApiRecord,
  rowsOf,
} from '../values';
import { normalizeSkuCodeFromApi, wireCode } from './goodsCode';
import { pickFirstGoodsImageStringFromRecord } from './goodsImageFields';

const code = (name: string) => readBy(normalizeSkuCodeFromApi, name);
/** How many were sold: sometimes a number, sometimes words such as "月售999+". */
const saleNum = either(int('saleNum'), scalar(exact('saleNum')));

/** One specification of a dish, with its own price and stock. */
export type GoodsSku = ReturnType<typeof readSku>;

const skuFields = {
  skuCode: code('skuCode'),
  specification: scalar('specificationName', 'specification', 'spec_name', 'sku_name'),
  thumbnail: pickFirstGoodsImageStringFromRecord,
  salePrice: scalar('salePrice'),
  settlePrice: scalar('settlePrice'),
  costPrice: scalar('costPrice'),
  saleNum: int('saleNum'),
  highPraiseRate: int('highPraiseRate'),
  specificationId: numericId('specificationId'),
  stock: int('stock'),
  /** 0: there is always enough, whatever `stock` says. */
  limited: int('limited'),
  /** 0: off the shelf. */
  display: int('display', exact('Display')),
  /** 0: sold out. */
  saleStatus: int('saleStatus'),
};

const readSku = recordReader(skuFields);

/** A dish that comes without a list of specifications is its own only one. */
const readSkuOfGoods = recordReader({
  ...skuFields,
  specification: scalar('specificationName', 'specification', 'spec_name'),
});

/** A dish as every list shows it. */
export type GoodsListItem = ReturnType<typeof normalizeGoodsListItemFromApi>;

export const normalizeGoodsListItemFromApi = recordReader({
  gdCode: code('gdCode'),
  gdName: text('gdName'),
  imageUrl: pictureOf,
  /** The category it stands in. */
  tagCode: code('tagCode'),
  skuList: (goods): GoodsSku[] => {
    const skus = skusOf(goods);
    if (Array.isArray(skus)) return skus.map(readSku);
    return code('skuCode')(goods) ? [readSkuOfGoods(goods)] : [];
  },
  saleNum,
  purchasePrice: scalar('purchasePrice'),
  salePrice: scalar('salePrice'),
  sort: filledText('sort'),
  highPraiseRate: int('highPraiseRate'),
});

function skusOf({ skuList, sku_list }: ApiRecord): unknown {
  return apiCoalesce(skuList, sku_list);
}

function pictureOf(goods: ApiRecord): string | undefined {
  const own = pickFirstGoodsImageStringFromRecord(goods);
  if (own) return own;
  for (const sku of entriesOf(skusOf(goods))) {
    const picture = pickFirstGoodsImageStringFromRecord(asApiRecord(sku));
    if (picture) return picture;
  }
  return undefined;
}

/** A category with its dishes. */
export type GoodsTagGroup = ReturnType<typeof readTagGroup> & {
  /** Why nobody knows its dishes. */
  failure?: ApiFailure;
};

const tagFields = {
  tagCode: code('tagCode'),
  tagName: text('tagName'),
  /** "0": customers do not see it. */
  display: filledText('display'),
  /** Its place, where the service counts them. */
  sort: filledText('sort'),
};

export const readTagGroup = recordReader({
  ...tagFields,
  goodsList: ({ goodsList, goods_list }) =>
    entriesOf(apiCoalesce(goodsList, goods_list)).map(normalizeGoodsListItemFromApi),
});

/** A category of the market catalogue, which comes without its dishes. */
export type SuperGoodsTag = ReturnType<typeof readSuperTag>;

export const readSuperTag = recordReader({
  ...tagFields,
  type: filledText('type'),
  isChange: filledText('isChange'),
  gdNum: filledText('gdNum'),
});

/** A dish that the platform supplies and the shop only switches on and off. */
export type PurchaseGoodsItem = ReturnType<typeof readPurchaseGoods>;

const readPurchaseGoods = recordReader({
  costPrice: scalar('costPrice'),
  display: int('display'),
  gdCode: code('gdCode'),
  gdName: text('gdName'),
  saleNum,
  salePrice: scalar('salePrice'),
  saleStatus: int('saleStatus'),
  skuCode: code('skuCode'),
  stockNum: int('stockNum'),
  tagCodes: scalar('tagCodes'),
  tagNames: scalar('tagNames'),
  thumbnail: scalar('thumbnail', 'image_url'),
  settlePrice: filledText('settlePrice'),
});

/** The campus catalogue: all categories with their dishes. `sale_able`: 0 all, 1 on sale, 2 off the shelf, 3 sold out. */
export function goodsList(
  filter: { keyword?: string; sale_able?: string | number } = {},
): Promise<ApiResult<GoodsTagGroup[]>> {
  const keyword = textOf(filter.keyword).trim() || undefined;
  const sale_able = isBlank(filter.sale_able) ? undefined : String(filter.sale_able);
  return forShop(async (shop_id) => {
    const asked = { shop_id, keyword, sale_able };
    const answer = await apiGetWithBigInt('goods_ic', PATHS.goodsList, asked);
    return readAnswer(answer, (payload) => rowsOf(payload).map(readTagGroup));
  });
}

/** The categories of the market catalogue. */
export function superGoodsTagList(): Promise<ApiResult<SuperGoodsTag[]>> {
  return forShop(async (shopCodes) => {
    const answer = await apiPostWithBigInt('business_gc', PATHS.superGoodsTagList, { shopCodes });
    return readAnswer(answer, (payload) => listedIn(payload).map(readSuperTag));
  });
}

/** A page of the market catalogue; `tagCode` "0" is the whole of it. */
export function superGoodsList(filter: {
  tagCode?: string;
  keyword?: string;
  pageNo?: number;
  pageSize?: number;
}): Promise<PageResult<GoodsListItem>> {
  return forShop(async (shopCode) => {
    const answer = await apiPostWithBigInt('business_gc', PATHS.superGoodsList, {
      shopCode,
      pageNo: filter.pageNo ?? 1,
      pageSize: String(filter.pageSize ?? 20),
      tagCode: filter.tagCode && wireCode(filter.tagCode),
      keyword: filter.keyword || undefined,
    });
    if (!answer.success) return answer;
    const data = listedIn(answer.data).map(normalizeGoodsListItemFromApi);
    return { success: true, data, total: asApiRecord(answer.data).total };
  });
}

export function superGoodsSearch(gdCodes: string[]): Promise<ApiResult<GoodsListItem[]>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, gdCodes: gdCodes.map(wireCode) };
    const answer = await apiPostWithBigInt('business_gc', PATHS.superGoodsSearch, asked);
    return readAnswer(answer, (payload) => entriesOf(payload).map(normalizeGoodsListItemFromApi));
  });
}

/** One dish as it is now; `source` is the account's `goodsManagerSource`. */
export function shopGoodListInfo({
  gdCode,
  source,
}: {
  gdCode: string;
  source?: string;
}): Promise<ApiResult<GoodsListItem>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, gdCode, source: source || '0' };
    const answer = await apiGetWithBigInt('business_gc', PATHS.shopGoodListInfo, asked);
    if (!answer.success) return answer;
    // Without data, its fields may stand beside those that say how the request went.
    const whole = isWholeAnswer(answer.data) ? answer.data : undefined;
    return readRecord({ ...answer, data: rowsOf(answer.data)[0] ?? whole }, (goods) =>
      normalizeGoodsListItemFromApi(unwrapShopGoodsItemPayload(asApiRecord(goods))),
    );
  });
}

const GOODS_NAMES = ['gdCode', 'gd_code', 'skuList', 'sku_list', 'gdName', 'gd_name'];
const MOST_WRAPPINGS = 6;

const wrappedGoods: Field<ApiRecord | undefined> = firstOf(
  (value) => (isApiRecord(value) ? value : undefined),
  'goods',
  'item',
  'goodsInfo',
  'detail',
  'info',
  'data',
);

function unwrapShopGoodsItemPayload(payload: ApiRecord): ApiRecord {
  let goods = payload;
  for (let level = 0; level < MOST_WRAPPINGS; level += 1) {
    if (apiCoalesce(...GOODS_NAMES.map((name) => goods[name])) !== undefined) return goods;
    const inner = wrappedGoods(goods);
    if (!inner) return goods;
    goods = inner;
  }
  return goods;
}

/** The dishes that the platform supplies. */
export function increaseGoodsList(): Promise<ApiResult<PurchaseGoodsItem[]>> {
  return forShop(async (shop_id) => {
    const answer = await apiGetWithBigInt('goods_ic', PATHS.increaseGoodsURL, { shop_id });
    return readAnswer(answer, (payload) => rowsOf(payload).map(readPurchaseGoods));
  });
}

export function gladePurchaseRecordsList(gdCode: string): Promise<ApiResult<unknown[]>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, gdCode: wireCode(gdCode) };
    const answer = await apiPostWithBigInt('business_gc', PATHS.gladePurchaseRecordsList, asked);
    return readAnswer(answer, rowsOf);
  });
}

/** The rows of a payload that is a list or has one; a record is none by itself. */
function listedIn(payload: unknown): unknown[] {
  return entriesOf(asApiRecord(payload).list ?? payload);
}
