import type { GoodsListItem } from '../../api/goods/goods';
import { filledText, firstOf, readBy, recordReader } from '../../api/read';
import { type ApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { leadingNumber, toNumber } from '../../util/numbers';
import { isBlank, plainText, textOf } from '../../util/text';
import { discountRate } from '../kit/discountRate';
import { type GoodsRef, goodsLineStableGdKey, refGoodsForLine } from '../kit/goodsCodes';
import {
  firstGoodsImageRawFromPromotionGoodsRow,
  goodsListIdFromDetailRow,
  readGoodsPlace,
} from '../kit/promotedGoodsRow';
import { type PurchaseLimit, readLimit, UNLIMITED } from '../kit/purchaseLimit';
import { savedNumber, typedNumber } from '../kit/typedNumber';

/** One dish in a time-limited promotion, in one of its specifications. */
export interface TimePromoGoodsLine {
  gdCode: string;
  skuCode?: string;
  /** As typed: the special price in yuan, or what is left of the price in percent. */
  discount: string;
  /** How many an order may hold, and how many go in a day. */
  perOrder: PurchaseLimit;
  stock: PurchaseLimit;
  /** What was known of the dish when it was picked or saved: it may have left the menu since. */
  displayNameHint?: string;
  sellingPriceFallback?: number;
  thumbnailRawFromApi?: string;
}

/** 1 at a special price, 2 at a discount. */
export type TimePromoType = 1 | 2;

export function newGoodsLine(goods: GoodsListItem): TimePromoGoodsLine {
  return {
    gdCode: textOf(goods.gdCode),
    skuCode: goods.skuList[0]?.skuCode,
    discount: '',
    perOrder: UNLIMITED,
    stock: UNLIMITED,
    displayNameHint: nameOf({ g: goods, sku: goods.skuList[0] }),
  };
}

/** The dishes of a saved promotion. */
export function timePromoGoodsLinesFromDetail(
  { goods_list, goodsList }: ApiRecord,
  menu: readonly GoodsListItem[],
): TimePromoGoodsLine[] {
  return entriesOf(goods_list ?? goodsList)
    .filter(isApiRecord)
    .filter((row) => goodsListIdFromDetailRow(row) !== '')
    .map((row) => {
      const code = goodsListIdFromDetailRow(row);
      const { sku, specification } = readGoodsPlace(row);
      const dish = refGoodsForLine(menu, { gdCode: code })?.g;
      // The page of a promotion names the size alone.
      const isOf = ({ skuList }: GoodsListItem) => skuList.some(({ skuCode }) => skuCode === code);
      const bySize = dish ? undefined : menu.find(isOf);
      // The dish's own code, where that of a size belongs, stands for its first size.
      const isWholeDish = dish && sku === code && !isOf(dish);
      const isMeant = (each: { specification?: unknown }) =>
        textOf(each.specification).trim() === specification;
      return {
        ...readTerms(row),
        gdCode: bySize?.gdCode ?? code,
        skuCode:
          (isWholeDish ? undefined : sku) || (bySize ? code : dish?.skuList.find(isMeant)?.skuCode),
        thumbnailRawFromApi: firstGoodsImageRawFromPromotionGoodsRow(row),
      };
    });
}

const limit = (name: string) => (row: ApiRecord) => readBy(readLimit, name)(row) ?? UNLIMITED;

const readTerms = recordReader({
  discount: (row) => readBy(savedDiscount, ...DISCOUNTS)(row) ?? '',
  perOrder: limit('num_per_order'),
  stock: limit('stock'),
  displayNameHint: filledText('goods_name', 'name', 'good_name'),
  sellingPriceFallback: firstOf(savedPrice, 'selling_price', 'salePrice', 'price'),
});

const DISCOUNTS = [
  'discount',
  'promotion_price',
  'activity_price',
  'special_price',
  'discount_price',
];

function savedDiscount(value: unknown): string {
  return value === 0 ? '' : savedNumber(value);
}

function savedPrice(value: unknown): number | undefined {
  const price = leadingNumber(plainText(value));
  return price !== undefined && price >= 0 ? price : undefined;
}

/** The dish with its specification. */
export function lineTitle(line: TimePromoGoodsLine, ref?: GoodsRef): string {
  return (ref && nameOf(ref)) || line.displayNameHint || `商品 #${line.gdCode}`;
}

function nameOf({ g, sku }: GoodsRef): string {
  return `${textOf(g.gdName)}${textOf(sku?.specification)}`;
}

/** Its picture as the promotion has it, and as the menu has it. */
export function linePictures(line: TimePromoGoodsLine, ref?: GoodsRef): (string | undefined)[] {
  return [line.thumbnailRawFromApi, ref?.sku?.thumbnail ?? ref?.g.imageUrl];
}

/**
 * What the dish costs without the promotion: its price of today, also where an old promotion is copied.
 * Only of a dish that has left the menu is the saved price all that is known.
 */
export function timePromoLineDisplaySellingPrice(line: TimePromoGoodsLine, ref?: GoodsRef): number {
  return (
    [ref?.sku?.salePrice, ref?.g.salePrice, line.sellingPriceFallback]
      .map((price) => toNumber(price) ?? 0)
      .find((price) => price > 0) ?? 0
  );
}

/** Under which code the service knows the line: that of the size, where it has one. */
export function sentGoodsId(line: TimePromoGoodsLine, ref?: GoodsRef): string {
  const skuCode = ref ? ref.sku?.skuCode : line.skuCode;
  return skuCode?.trim() || goodsLineStableGdKey(line);
}

/** What is wrong with a price or a discount, as the merchant reads it. */
export function discountFault(type: TimePromoType, discount: string): string | undefined {
  if (isBlank(discount)) return '请输入促销力度';
  const value = typedNumber(discount) ?? 0;
  if (value <= 0) return '请输入有效数字';
  return type === 2 && value > 100 ? '折扣不能超过100' : undefined;
}

/** What is left of the price, as it is called in shops: 15 of 20 yuan is "合7.50折". */
export function discountText(type: TimePromoType, discount: string, price: number): string {
  const value = typedNumber(discount) ?? 0;
  const percent = type === 2 ? value : price > 0 ? (value / price) * 100 : 0;
  const rate = discountRate(percent);
  return rate ? `合${rate}` : '0折';
}

/** Half the price or less is worth a second question. */
export function isStrongDiscount(type: TimePromoType, discount: string, price: number): boolean {
  const value = typedNumber(discount);
  if (value === undefined) return false;
  return type === 2 ? value <= 50 : price > 0 && value * 2 <= price;
}
