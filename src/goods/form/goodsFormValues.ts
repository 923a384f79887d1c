import type { GoodsListItem } from '../../api/goods/goods';
import type { GoodsToSave, ShopGoodEditDetail } from '../../api/goods/goodsEdit';
import { leadingInt, money, toNumber } from '../../util/numbers';
import { digitsOnly, isBlank, textOf } from '../../util/text';
import { typedAmount, typedCount } from '../../util/typed';
import { buildAttributeAddListPayload, hydrateMultiAttrFromShopEdit } from '../editor/attrGroup';
import type { MultiSpecEditorState } from '../editor/multiSpecEditor';
import { buildGoodsAddList, buildSpecLinesForMultiSpecEditor } from '../editor/specLine';

/** A dish as it is typed. */
export interface GoodsFormValues {
  tagCode: string;
  name: string;
  /** The addresses of its pictures, joined by commas. */
  thumbnail: string;
  detail: string;
  /** One order may hold `restrictionNum` at most. */
  isRestricted: boolean;
  restrictionNum: string;
  packingFee: string;
  /** How many portions go into one packing. */
  packingFeeRule: number;
  specs: MultiSpecEditorState;
}

export function blankGoodsValues(): GoodsFormValues {
  return {
    tagCode: '',
    name: '',
    thumbnail: '',
    detail: '',
    isRestricted: false,
    restrictionNum: '',
    packingFee: '0',
    packingFeeRule: 1,
    specs: { specLines: buildSpecLinesForMultiSpecEditor(), attrNoFeed: [], attrFeed: [] },
  };
}

/** A saved dish; what its detail leaves out is taken from its row in the lists. */
export function readGoodsValues(detail: ShopGoodEditDetail, row: GoodsListItem): GoodsFormValues {
  return {
    tagCode: detail.tagCode || row.tagCode || '',
    name: detail.name || row.gdName || '',
    thumbnail: detail.thumbnail || row.imageUrl || '',
    detail: textOf(detail.detail).trim(),
    isRestricted: textOf(detail.restrictionType).trim() === '1',
    restrictionNum: digitsOnly(textOf(detail.restrictionNum)),
    packingFee: textOf(detail.packingFee) || '0',
    packingFeeRule: withinPortions(leadingInt(detail.packingFeeRule) ?? 1),
    specs: {
      specLines: buildSpecLinesForMultiSpecEditor(detail, row.skuList),
      ...hydrateMultiAttrFromShopEdit(detail.attributeAddList),
    },
  };
}

export function goodsToSave(form: GoodsFormValues): Omit<GoodsToSave, 'businessType'> {
  return {
    tagCode: form.tagCode,
    name: form.name.trim(),
    thumbnail: form.thumbnail.trim(),
    detail: form.detail.trim(),
    restrictionType: form.isRestricted ? '1' : '0',
    restrictionNum: form.isRestricted ? textOf(typedCount(form.restrictionNum)) : '',
    packingFee: typedAmount(form.packingFee) ?? (form.packingFee.trim() || '0'),
    packingFeeRule: String(form.packingFeeRule),
    goodsAddList: buildGoodsAddList(form.specs.specLines),
    attributeAddList: buildAttributeAddListPayload(form.specs),
  };
}

/** What the lists show of a dish that was saved so. */
export function savedGoods(row: GoodsListItem, form: GoodsFormValues): GoodsListItem {
  const { tagCode, name, thumbnail, goodsAddList } = goodsToSave(form);
  const skuList = goodsAddList.map((size) => ({
    ...row.skuList.find(({ skuCode }) => skuCode && skuCode === size.skuCode),
    skuCode: size.skuCode,
    specification: size.specification,
    salePrice: money(size.salePrice),
    stock: leadingInt(size.exchangeStock),
    limited: leadingInt(size.limited),
  }));
  return { ...row, tagCode, gdName: name, imageUrl: thumbnail, skuList };
}

/** Whether a save would send the same of both: what was typed as 5 yuan comes back as "5.00". */
export function areAlike(one: GoodsFormValues, other: GoodsFormValues): boolean {
  const [first, second] = [one, other].map((goods) =>
    JSON.stringify(goodsToSave(goods), (name, value) =>
      name === 'packingFee' || name === 'salePrice' ? toNumber(value) : value,
    ),
  );
  return first === second;
}

/** A limit for each order that says no number, or none at all. */
export function lacksRestriction({ isRestricted, restrictionNum }: GoodsFormValues): boolean {
  return isRestricted && !typedCount(restrictionNum);
}

/** What was typed as a packing fee and is no amount. None at all is nothing to pay. */
export function packingFeeFault(
  { packingFee }: GoodsFormValues,
  opened: GoodsFormValues,
): string | undefined {
  const isTyped = packingFee !== opened.packingFee && !isBlank(packingFee);
  return isTyped && !typedAmount(packingFee) ? '打包费请填数字，如 2.5' : undefined;
}

/** One packing fee covers from 1 to 99 portions. */
export function withinPortions(portions: number): number {
  return Math.min(99, Math.max(1, portions));
}
