import type { OpenCall, ShopCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { yuan } from '../core/yuan';
import {
  type Category,
  categoryOf,
  type Dish,
  dishOf,
  type Menu,
  menuOf,
  moveBetween,
  newCode,
  type Size,
} from './menu';
import { suppliesOf } from './supplies';

const { get, post } = service('business_gc');
const path = (name: string) => `/v1/public/app/business/shop/${name}`;

/** The menu as lists show it, and what can be changed from there. */
export const catalogueOperations = [
  service('goods_ic').get('/pub/goods/listV2', (call) => {
    const isWanted = (dish: Dish) =>
      isFound(dish, call.field('keyword')) && isInState(dish, call.field('sale_able'));
    return categoriesOf(call, isWanted);
  }),

  // What customers find in a shop: they have no login here.
  service('search_center', { access: 'open', read: readPlain }).post(
    '/priv/goods/in/shop/search',
    (call) => {
      const { dishes } = menuOf(call.world.at(Number(call.field('shopCode'))));
      const found = dishes.filter((dish) => isFound(dish, call.field('keyword')));
      return { goodsResponses: found.map((dish) => goodsRow(call, dish)) };
    },
  ),

  get(path('tag/list'), (call) => categoriesOf(call)),

  post(path('tag/add'), (call) => {
    const name = categoryNameOf(call);
    menuOf(call).categories.push({
      code: newCode(),
      name,
      isHidden: call.field('display') === '0',
    });
  }),

  post(path('tag/modify'), (call) => {
    const { categories } = menuOf(call);
    const category = categoryOf(menuOf(call), call.data.tagCode);
    const { tagName, display, preTagCode, nextTagCode } = call.data;
    if (tagName !== undefined) category.name = categoryNameOf(call, category);
    if (display !== undefined) category.isHidden = String(display) === '0';
    if (preTagCode || nextTagCode) {
      moveBetween(categories, category, { before: preTagCode, after: nextTagCode });
    }
  }),

  post(path('tag/delete'), (call) => {
    const menu = menuOf(call);
    const category = categoryOf(menu, call.data.tagCode);
    if (dishesIn(menu, category).length > 0) throw new Refusal('该分类下还有商品，不能删除');
    menu.categories = menu.categories.filter((each) => each !== category);
  }),

  get('/v1/public/app/shop/goods/item', (call) => ({
    goods: goodsRow(call, dishOf(menuOf(call), call.data.gdCode)),
  })),

  post(path('gd/modify'), (call) => {
    const { goodsList } = call.data;
    if (!Array.isArray(goodsList) || !goodsList.length) throw new Refusal('缺少商品');
    for (const change of goodsList) {
      const supply = suppliesOf(call).find(({ code }) => String(code) === String(change.skuCode));
      if (supply) supply.onShelf = String(change.display) === '1';
      else changeSize(menuOf(call), change);
    }
  }),

  post(path('item/modify'), (call) => {
    const { data } = call.data;
    if (!Array.isArray(data) || !data.length) throw new Refusal('缺少商品');
    const menu = menuOf(call);
    for (const { gdCode, display, preGdCode, nextGdCode } of data) {
      const dish = dishOf(menu, gdCode);
      if (display !== undefined) {
        for (const size of dish.sizes) size.onShelf = String(display) === '1';
      }
      if (preGdCode || nextGdCode) {
        moveBetween(menu.dishes, dish, { before: preGdCode, after: nextGdCode });
      }
    }
  }),

  post('/v1/public/app/merchant/tag/list', (call) => {
    const menu = menuOf(call);
    return menu.categories.map((category, index) => ({
      ...categoryRow(category),
      sort: String(index + 1),
      gdNum: String(dishesIn(menu, category).length),
    }));
  }),

  post('/v1/public/app/merchant/gd/page', (call) => {
    const menu = menuOf(call);
    const tag = call.field('tagCode');
    const dishes = tag && tag !== '0' ? dishesIn(menu, categoryOf(menu, tag)) : menu.dishes;
    const wanted = dishes.filter((dish) => isFound(dish, call.field('keyword')));
    return pageOf(wanted, call, (dish) => goodsRow(call, dish));
  }),
];

function categoriesOf(call: ShopCall, isWanted: (dish: Dish) => boolean = () => true) {
  const menu = menuOf(call);
  return menu.categories.map((category) => ({
    ...categoryRow(category),
    goodsList: dishesIn(menu, category)
      .filter(isWanted)
      .map((dish) => goodsRow(call, dish)),
  }));
}

function dishesIn({ dishes }: Menu, { code }: Category): Dish[] {
  return dishes.filter(({ category, alsoIn }) => category === code || alsoIn === code);
}

function categoryRow({ code, name, isHidden }: Category) {
  return { tagCode: code, tagName: name, display: isHidden ? '0' : '1' };
}

/** A dish as every list of the platform has it. */
function goodsRow({ origin }: OpenCall, dish: Dish) {
  return {
    gdCode: dish.code,
    gdName: dish.name,
    tagCode: dish.category,
    thumbnail: pictureOf(dish, origin),
    saleNum: dish.sold,
    salePrice: yuan(dish.sizes[0]?.price ?? 0),
    skuList: dish.sizes.map((size) => ({
      skuCode: size.code,
      specificationName: size.name,
      salePrice: yuan(size.price),
      settlePrice: yuan(size.price * 0.94),
      costPrice: size.others.costPrice,
      stock: size.stock,
      limited: size.isUnlimited ? 0 : 1,
      display: size.onShelf ? 1 : 0,
      saleStatus: size.isSoldOut ? 0 : 1,
    })),
  };
}

/** Whole addresses; nothing where there is no picture. */
export function pictureOf({ picture }: Dish, origin: string): string | undefined {
  const addresses = picture.split(',').map((one) => (one.startsWith('/') ? origin + one : one));
  return addresses.join(',') || undefined;
}

function isFound(dish: Dish, keyword: string): boolean {
  return dish.name.includes(keyword) || String(dish.code).includes(keyword);
}

/** "1" on sale, "2" off the shelf, "3" sold out, by the first specification. */
function isInState({ sizes: [first] }: Dish, state: string): boolean {
  if (!['1', '2', '3'].includes(state) || !first) return true;
  const own = first.onShelf ? (first.isSoldOut ? '3' : '1') : '2';
  return own === state;
}

function categoryNameOf(call: ShopCall, category?: Category): string {
  const name = call.field('tagName').trim();
  if (!name) throw new Refusal('请输入分类名称');
  const isTaken = menuOf(call).categories.some((each) => each !== category && each.name === name);
  if (isTaken) throw new Refusal('分类名称已存在');
  return name;
}

/** What is named in the change, and nothing else. A name and a first picture are the whole dish's. */
function changeSize(menu: Menu, change: Record<string, unknown>): void {
  const isMeant = ({ code }: Size) => String(code) === String(change.skuCode);
  const dish = menu.dishes.find(({ sizes }) => sizes.some(isMeant));
  const size = dish?.sizes.find(isMeant);
  if (!dish || !size) throw new Refusal('商品不存在');
  const { display, saleStatus, name, thumbnail, limited, saleableStock } = change;
  if (name !== undefined) dish.name = String(name);
  if (thumbnail !== undefined && size === dish.sizes[0]) dish.picture = String(thumbnail);
  if (display !== undefined) size.onShelf = String(display) === '1';
  if (saleStatus !== undefined) size.isSoldOut = String(saleStatus) === '0';
  if (limited !== undefined) size.isUnlimited = String(limited) === '0';
  if (saleableStock !== undefined) size.stock = Number(saleableStock);
}
