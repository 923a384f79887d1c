import { pickFirstGoodsImageStringFromRecord } from '../../api/goods/goodsImageFields';
import { recordReader, trimmedText } from '../../api/read';
import { type ApiRecord, entriesOf, isApiRecord } from '../../api/values';

/** Which dish a row of a saved promotion is about, and which of its specifications. */
export const readGoodsPlace = recordReader({
  goods: trimmedText('goods_id', 'gd_code', 'good_id'),
  sku: trimmedText('sku_code'),
  specification: trimmedText('specification', 'spec_name', 'specification_name'),
});

/** The code of the dish that a row of a saved promotion is about. */
export function goodsListIdFromDetailRow(row: unknown): string {
  return readGoodsPlace(row).goods?.replace(/\s/g, '') ?? '';
}

/**
 * The picture of a dish in a saved promotion: the row's own, that of its specification, that of the
 * dish, or that of any specification.
 */
export function firstGoodsImageRawFromPromotionGoodsRow(row: ApiRecord): string | undefined {
  const { sku, specification } = readGoodsPlace(row);
  const skus = SKU_LISTS.flatMap((name) => entriesOf(row[name])).filter(isApiRecord);
  const places = [
    row,
    ...(sku ? skus.filter((each) => readGoodsPlace(each).sku === sku) : []),
    ...(specification
      ? skus.filter((each) => readGoodsPlace(each).specification === specification)
      : []),
    ...NESTS.map((name) => row[name]).filter(isApiRecord),
    ...skus,
  ];
  for (const place of places) {
    const picture = pickFirstGoodsImageStringFromRecord(place);
    if (picture) return picture;
  }
  return undefined;
}

const SKU_LISTS = [
  'sku_list',
  'skuList',
  'skus',
  'spec_list',
  'specList',
  'goods_sku_list',
  'goodsSkuList',
];

const NESTS = [
  'goods_info',
  'goodsInfo',
  'good',
  'goods',
  'product',
  'detail',
  'info',
  'sku_info',
  'skuInfo',
  'extend_info',
  'extendInfo',
];
