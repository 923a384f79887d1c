import type { GoodsSku } from '../../api/goods/goods';
import type { GoodsSpecRow, ShopGoodEditDetail } from '../../api/goods/goodsEdit';
import { leadingInt, toNumber } from '../../util/numbers';
import { isBlank, textOf } from '../../util/text';
import { typedAmount, typedCount } from '../../util/typed';
import { isUnlimited } from '../goodsState';
import { nextMultiSpecId } from './nextMultiSpecId';

/** A specification of a dish as it is typed: "大杯", its price and its stock. */
export interface SpecLine {
  key: string;
  specification: string;
  salePrice: string;
  /** Empty: there is always enough. */
  stock: string;
  /** What the service knows of it: its code, and values that no form shows. */
  saved?: GoodsSpecRow;
}

export const MAX_SPECS_ONBOARDING = 20;
export const SPEC_NAME_MAX = 20;
export const DEFAULT_SPEC_NAME = '默认';
/** The count that goes with "always enough". */
const UNLIMITED_EXCHANGE_STOCK = 9999;

export function newSpecLine(specification = ''): SpecLine {
  return { key: nextMultiSpecId('spec'), specification, salePrice: '', stock: '' };
}

/** The lines of a saved dish; what its detail leaves out is taken from its list row. */
export function buildSpecLinesForMultiSpecEditor(
  detail?: ShopGoodEditDetail,
  skus: readonly GoodsSku[] = [],
): SpecLine[] {
  const rows = detail?.goodsAddList?.map((row, index) => completeRow(row, skuOf(row, index, skus)));
  const lines = (rows ?? skus.map((sku) => completeRow({}, sku))).map(lineOf);
  return lines.length > 0 ? lines : [newSpecLine(DEFAULT_SPEC_NAME)];
}

function skuOf(
  { skuCode }: GoodsSpecRow,
  index: number,
  skus: readonly GoodsSku[],
): GoodsSku | undefined {
  return skuCode ? skus.find((sku) => sku.skuCode === skuCode) : skus[index];
}

function completeRow(row: GoodsSpecRow, sku: GoodsSku = {}): GoodsSpecRow {
  const prices = [row.salePrice, sku.salePrice, sku.settlePrice];
  return {
    ...row,
    specification: row.specification ?? sku.specification,
    salePrice: prices.find((price) => toNumber(price) !== undefined),
    exchangeStock: row.exchangeStock ?? row.stock ?? sku.stock,
    limited: row.limited ?? sku.limited,
    skuCode: row.skuCode ?? sku.skuCode,
    costPrice: row.costPrice ?? sku.costPrice,
    display: row.display ?? sku.display,
  };
}

function lineOf(row: GoodsSpecRow, index: number): SpecLine {
  const { specification = index === 0 ? DEFAULT_SPEC_NAME : '' } = row;
  const saved = { ...row, specification };
  return {
    key: nextMultiSpecId('spec'),
    specification: shownName(saved),
    salePrice: textOf(row.salePrice),
    stock: shownStock(row),
    saved,
  };
}

/** The lines as a save sends them. */
export function buildGoodsAddList(lines: readonly SpecLine[]): GoodsSpecRow[] {
  return lines.map((line) => ({
    ...line.saved,
    specification: nameOf(line),
    salePrice: priceOf(line.salePrice),
    ...stockOf(line),
  }));
}

/** A price as it was typed, or as the service gave it. */
export function priceOf(text: string): number | undefined {
  return toNumber(typedAmount(text) ?? text);
}

function nameOf({ specification, saved }: SpecLine): GoodsSpecRow['specification'] {
  const isSaved = saved && specification === shownName(saved);
  return (isSaved ? saved.specification : specification.trim()) || DEFAULT_SPEC_NAME;
}

function shownName({ specification }: GoodsSpecRow): string {
  return textOf(specification).slice(0, SPEC_NAME_MAX);
}

function stockOf({ stock, saved }: SpecLine): Pick<GoodsSpecRow, 'exchangeStock' | 'limited'> {
  // Nobody touched it: more may have been sold than there was, and a count may be missing.
  if (saved && stock === shownStock(saved)) {
    const exchangeStock = leadingInt(saved.exchangeStock);
    if (!hasNoLimit(saved)) return { exchangeStock, limited: saved.limited };
    return {
      exchangeStock: exchangeStock ?? UNLIMITED_EXCHANGE_STOCK,
      limited: saved.limited || 0,
    };
  }
  if (isBlank(stock)) return { exchangeStock: UNLIMITED_EXCHANGE_STOCK, limited: 0 };
  return { exchangeStock: typedCount(stock), limited: 1 };
}

/** Whether the price can be sent: one that was typed, or that of the service as it came. */
export function hasPrice({ salePrice, saved }: SpecLine): boolean {
  if (typedAmount(salePrice)) return true;
  return salePrice === textOf(saved?.salePrice) && (toNumber(salePrice) ?? -1) >= 0;
}

/** The same for the stock, which may be left empty. */
export function hasStock({ stock, saved }: SpecLine): boolean {
  const isSaved = saved !== undefined && stock === shownStock(saved);
  return isSaved || isBlank(stock) || typedCount(stock) !== undefined;
}

/** Nothing for what never runs out, whatever its count says. */
function shownStock(row: GoodsSpecRow): string {
  return hasNoLimit(row) ? '' : textOf(row.exchangeStock);
}

function hasNoLimit({ limited, exchangeStock }: GoodsSpecRow): boolean {
  return isUnlimited({ limited, stock: exchangeStock });
}
