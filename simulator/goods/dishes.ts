import type { ShopCall } from '../core/call';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { toCents, yuan } from '../core/yuan';
import { pictureOf } from './catalogue';
import { type Choice, categoryOf, type Dish, dishOf, menuOf, newCode, type Size } from './menu';
import { picturesLike } from './pictureLibrary';

const { get, post } = service('business_gc');
const path = (name: string) => `/v1/public/app/business/shop/${name}`;

/** One dish with everything that its form edits. */
export const dishOperations = [
  get(path('item/detail'), (call) => {
    const dish = dishOf(menuOf(call), call.data.gdCode);
    return {
      gdCode: dish.code,
      tagCode: dish.category,
      name: dish.name,
      thumbnail: pictureOf(dish, call.origin),
      detail: dish.detail,
      restrictionType: dish.mostPerOrder ? 1 : 0,
      restrictionNum: dish.mostPerOrder ?? 0,
      packingFee: yuan(dish.packingFee),
      packingFeeRule: dish.portionsPerPacking,
      goodsAddList: dish.sizes.map((size) => ({
        specification: size.name,
        salePrice: Number(yuan(size.price)),
        exchangeStock: size.stock,
        limited: size.isUnlimited ? 0 : 1,
        skuCode: size.code,
        display: size.onShelf ? 1 : 0,
        ...size.others,
      })),
      attributeAddList: dish.choices.map((choice) => ({
        attributeTypeName: choice.name,
        addPrice: choice.isAddOn ? 1 : 0,
        mustSelect: choice.isMust ? 1 : 0,
        minBuyLimit: choice.least,
        maxBuyLimit: choice.most,
        attributeList: choice.options.map(({ name, price, isSoldOut }) => ({
          name,
          salePrice: yuan(price),
          saleStatus: isSoldOut ? 0 : 1,
        })),
      })),
    };
  }),

  post(path('picture/recommend'), (call) => {
    const gdName = call.field('gdName');
    const found = picturesLike(gdName, call.origin);
    const images = found.slice(0, Number(call.field('limit')));
    return { gdName, matchCount: found.length, images };
  }),

  post(path('multi/add'), (call) => {
    menuOf(call).dishes.push({ code: newCode(), sold: 0, ...writtenDish(call, []) });
  }),

  post(path('multi/modify'), (call) => {
    const dish = dishOf(menuOf(call), call.data.gdCode);
    Object.assign(dish, writtenDish(call, dish.sizes));
  }),
];

type Row = Record<string, unknown>;

/** A dish as it was sent. A size that is not among the sent ones is gone. */
function writtenDish(call: ShopCall, sizes: readonly Size[]): Omit<Dish, 'code' | 'sold'> {
  const { data, field } = call;
  const rows = rowsOf(data.goodsAddList);
  if (![String(call.shop.schoolId), ''].includes(field('schoolCode')))
    throw new Refusal('校区有误');
  if (!field('name').trim()) throw new Refusal('商品名称不能为空');
  if (!rows.length) throw new Refusal('商品规格不能为空');
  const codes = rows.flatMap(({ skuCode }) => (skuCode === undefined ? [] : String(skuCode)));
  if (new Set(codes).size < codes.length) throw new Refusal('商品规格重复');
  return {
    name: field('name'),
    category: categoryOf(menuOf(call), data.tagCode).code,
    picture: field('thumbnail'),
    detail: field('detail'),
    mostPerOrder: field('restrictionType') === '1' ? Number(field('restrictionNum')) : undefined,
    packingFee: toCents(field('packingFee')),
    portionsPerPacking: Number(field('packingFeeRule')),
    sizes: rows.map((row) => writtenSize(row, sizes)),
    choices: rowsOf(data.attributeAddList).map(writtenChoice),
  };
}

/** A row with the code of a known size changes it, any other is a new one. */
function writtenSize(row: Row, sizes: readonly Size[]): Size {
  const known = sizes.find(({ code }) => String(code) === String(row.skuCode));
  if (row.skuCode !== undefined && !known) throw new Refusal('商品规格不存在');
  const price = toCents(row.salePrice);
  if (!(price >= 0)) throw new Refusal('商品售价不正确');
  const { costPrice, packPrice, sort, autoRestore, restoreNum } = row;
  return {
    code: known?.code ?? newCode(),
    name: String(row.specification),
    price,
    stock: Number(row.exchangeStock),
    isUnlimited: String(row.limited) === '0',
    onShelf: String(row.display) !== '0',
    isSoldOut: known?.isSoldOut ?? false,
    others: { costPrice, packPrice, sort, autoRestore, restoreNum },
  };
}

function writtenChoice(group: Row): Choice {
  const isAddOn = group.addPrice === 1;
  return {
    name: String(group.attributeTypeName),
    isAddOn,
    isMust: group.mustSelect === 1,
    least: Number(group.minBuyLimit),
    most: Number(group.maxBuyLimit),
    options: rowsOf(group.attributeList).map(({ name, salePrice = '0', saleStatus }) => ({
      name: String(name),
      price: isAddOn ? toCents(salePrice) : 0,
      isSoldOut: saleStatus === 0,
    })),
  };
}

function rowsOf(value: unknown): Row[] {
  return Array.isArray(value) ? value : [];
}
