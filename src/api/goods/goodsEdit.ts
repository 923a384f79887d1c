import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGetWithBigInt, apiPostWithBigInt } from '../../net/requests';
import { getCommercialId, getSchoolId } from '../../session/session';
import { isBlank, textOf } from '../../util/text';
import { type ActionResult, actionResult, readRecord } from '../outcome';
import { int, listOf, readBy, recordReader, scalar, text } from '../read';
import { USUAL_BUSINESS_TYPE } from './goodsCategories';
import { isCode, normalizeSkuCodeFromApi, wireCode } from './goodsCode';

/** A specification of a dish, as the form reads and saves it. */
export type GoodsSpecRow = ReturnType<typeof readSpecRow>;

const readSpecRow = recordReader({
  specification: scalar('specification', 'spec_name', 'specificationName'),
  salePrice: scalar('salePrice'),
  exchangeStock: scalar('exchangeStock', 'stock'),
  stock: scalar('stock', 'exchangeStock'),
  /** 0: there is always enough, whatever the stock says. */
  limited: scalar('limited'),
  skuCode: readBy(normalizeSkuCodeFromApi, 'skuCode'),
  // No form shows what follows; a save sends it back as it came.
  costPrice: scalar('costPrice'),
  packPrice: scalar('packPrice'),
  display: scalar('display'),
  sort: scalar('sort'),
  autoRestore: scalar('autoRestore'),
  restoreNum: scalar('restoreNum'),
});

/** What a customer chooses for a dish: attributes, or add-ons that cost extra. */
export type GoodsAttributeGroup = ReturnType<typeof readAttributeGroup>;

const readAttributeGroup = recordReader({
  attributeTypeName: text('attributeTypeName'),
  attributeList: listOf(
    recordReader({
      name: text('name', 'attribute_name'),
      salePrice: scalar('salePrice'),
      /** 0: sold out. */
      saleStatus: int('saleStatus'),
    }),
    'attributeList',
  ),
  /** 1: add-ons, whose options have a price. */
  addPrice: int('addPrice'),
  /** 1: the customer must choose. */
  mustSelect: int('mustSelect'),
  /** -1: no bound. */
  minBuyLimit: int('minBuyLimit'),
  maxBuyLimit: int('maxBuyLimit'),
});

/** A dish with everything that its form edits. */
export type ShopGoodEditDetail = ReturnType<typeof normalizeShopGoodEditDetailFromApi>;

const specRows = listOf(readSpecRow, 'goodsAddList', 'skuList');

export const normalizeShopGoodEditDetailFromApi = recordReader({
  gdCode: readBy(normalizeSkuCodeFromApi, 'gdCode'),
  tagCode: readBy(normalizeSkuCodeFromApi, 'tagCode'),
  name: text('name', 'gdName'),
  thumbnail: text('thumbnail', 'imageUrl'),
  detail: text('detail', 'goods_detail'),
  /** 1: `restrictionNum` is the most that one order may hold. */
  restrictionType: scalar('restrictionType'),
  restrictionNum: scalar('restrictionNum'),
  packingFee: scalar('packingFee'),
  /** How many portions go into one packing. */
  packingFeeRule: scalar('packingFeeRule'),
  goodsAddList: (goods) => {
    const rows = specRows(goods);
    return rows?.length ? rows : undefined;
  },
  attributeAddList: listOf(readAttributeGroup, 'attributeAddList', 'attributeTypeList'),
});

/** Nothing is a failure here: a form that opened empty would wipe the dish when it is saved. */
export function shopGoodEditdetail(gdCode: string): Promise<ApiResult<ShopGoodEditDetail>> {
  return forShop(async (shopCode) => {
    const asked = { shopCode, gdCode };
    const answer = await apiGetWithBigInt('business_gc', PATHS.shopGoodEditdetail, asked);
    return readRecord(answer, normalizeShopGoodEditDetailFromApi);
  });
}

/** A dish as a form hands it over: all that is read of one, so that no field is lost on its way. */
export interface GoodsToSave extends Required<Omit<ShopGoodEditDetail, 'gdCode'>> {
  /** The account's business code. */
  businessType: string;
  attributeAddList: Required<GoodsAttributeGroup>[];
}

/** Puts a new dish on sale. */
export function shopGoodAdd(goods: GoodsToSave): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const rows = goods.goodsAddList.map(({ specification, salePrice, limited, ...row }) =>
      specFields({
        specification,
        salePrice,
        exchangeStock: row.exchangeStock ?? row.stock,
        limited,
      }),
    );
    const body = { shopCode, ...(await goodsFields(goods, rows, '')) };
    return actionResult(await apiPostWithBigInt('business_gc', PATHS.shopGoodAdd, body));
  });
}

/** Replaces a dish; a specification that is not among the rows is gone. */
export function shopGoodEditModify(gdCode: string, goods: GoodsToSave): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const rows = goods.goodsAddList.map(specFields);
    const body = { shopCode, gdCode, ...(await goodsFields(goods, rows, '0')) };
    return actionResult(await apiPostWithBigInt('business_gc', PATHS.shopGoodEditModify, body));
  });
}

async function goodsFields(
  { businessType, ...goods }: GoodsToSave,
  goodsAddList: object[],
  withoutRestriction: string,
) {
  return {
    businessType: businessType.trim() || USUAL_BUSINESS_TYPE,
    cityCode: (await getCommercialId()) ?? '',
    schoolCode: (await getSchoolId()) ?? '',
    ...goods,
    restrictionNum: unlessEmpty(goods.restrictionNum, withoutRestriction),
    goodsAddList,
  };
}

function specFields({
  specification,
  salePrice = 0,
  exchangeStock = 0,
  stock: _,
  limited = 1,
  skuCode,
  ...others
}: GoodsSpecRow) {
  return {
    specification: unlessEmpty(specification, '默认'),
    salePrice,
    exchangeStock,
    limited,
    ...(isCode(skuCode) && { skuCode: wireCode(skuCode) }),
    ...Object.fromEntries(Object.entries(others).filter(([, value]) => !isBlank(value))),
  };
}

function unlessEmpty(value: string | number | undefined, instead: string): string | number {
  return value === undefined || value === '' ? instead : value;
}

/** A change to one specification, named by its own code or, where it has none, by its dish's. */
export interface GoodsStatusChange {
  skuCode?: string;
  gdCode?: string;
  thumbnail?: string;
  name?: string;
  /** 1 puts it on the shelf, 0 takes it off. */
  display?: 0 | 1;
  /** 0: sold out. */
  saleStatus?: 0 | 1;
  /** 0: there is always enough, whatever `saleableStock` says. */
  limited?: 0 | 1;
  saleableStock?: number;
}

export function changeGoodsStatus(changes: GoodsStatusChange[]): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const goodsList = changes.flatMap((change) => {
      const skuCode = change.skuCode || change.gdCode;
      if (!skuCode) return [];
      const { thumbnail, display, saleStatus, name, limited, saleableStock } = change;
      return {
        skuCode,
        thumbnail,
        display,
        saleStatus,
        name,
        limited: textOf(limited) || undefined,
        saleableStock: textOf(saleableStock) || undefined,
      };
    });
    if (goodsList.length === 0) return failure('商品数据异常，请刷新后重试');
    const body = { shopCode, goodsList };
    return actionResult(await apiPostWithBigInt('business_gc', PATHS.changeGoodsStatus, body));
  });
}

/** A whole dish that goes on or off the shelf, or to another place in its category. */
export interface GoodsLaunch {
  gdCode: string;
  display?: 0 | 1;
  /** The new neighbours; at the ends of the category there is only one. */
  preGdCode?: string;
  nextGdCode?: string;
}

export function shopGoodBatchLaunch(launches: GoodsLaunch[]): Promise<ActionResult> {
  return forShop(async (shopCode) => {
    const data = launches.map(({ gdCode, display, preGdCode, nextGdCode }) => ({
      shopCode,
      gdCode: wireCode(gdCode),
      display: textOf(display) || undefined,
      preGdCode: preGdCode && wireCode(preGdCode),
      nextGdCode: nextGdCode && wireCode(nextGdCode),
    }));
    return actionResult(
      await apiPostWithBigInt('business_gc', PATHS.shopGoodBatchLaunch, { data }),
    );
  });
}
