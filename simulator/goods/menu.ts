import type { Fields } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import { type Extra, HIDDEN, recipesOf } from './recipes';

/** What a shop sells now. Customers order from it, so a change shows in the orders that come next. */
export const menuOf = perShop(createMenu);

export interface Menu {
  /** Whether one can sit down and eat there. */
  hasTables: boolean;
  /** In the order that customers see, as the dishes of each. */
  categories: Category[];
  /** The main dishes come first; the second half are sides and drinks. */
  dishes: Dish[];
}

export interface Category {
  code: bigint;
  name: string;
  isHidden: boolean;
}

export interface Dish {
  code: bigint;
  name: string;
  /** The code of its category. */
  category: bigint;
  /** Another one that lists it, too. */
  alsoIn?: bigint;
  /** Its addresses, joined by commas. One that begins with "/" stands at the simulator itself. */
  picture: string;
  detail: string;
  sold: number;
  /** How many one order may hold; nothing when there is no limit. */
  mostPerOrder?: number;
  /** In cents, like every amount here, for so many portions. */
  packingFee: number;
  portionsPerPacking: number;
  /** At least one. */
  sizes: Size[];
  choices: Choice[];
}

/** A specification of a dish, which the platform calls an SKU. */
export interface Size {
  code: bigint;
  name: string;
  price: number;
  stock: number;
  isUnlimited: boolean;
  onShelf: boolean;
  isSoldOut: boolean;
  /** What the platform keeps besides and wants back as it was: `costPrice`, `sort` and so on. */
  others: Fields;
}

/** What a customer chooses for a dish. Only add-ons cost something. */
export interface Choice {
  name: string;
  isAddOn: boolean;
  isMust: boolean;
  /** How many options a customer takes; -1 when there is no bound. */
  least: number;
  most: number;
  options: Option[];
}

export interface Option extends Extra {
  isSoldOut: boolean;
}

export function isOnSale({ onShelf, isSoldOut, isUnlimited, stock }: Size): boolean {
  return onShelf && !isSoldOut && (isUnlimited || stock > 0);
}

export function sizesOnSale({ sizes }: Dish): Size[] {
  return sizes.filter(isOnSale);
}

export function dishOf({ dishes }: Menu, code: unknown): Dish {
  return found(dishes, code, '商品不存在');
}

export function categoryOf({ categories }: Menu, code: unknown): Category {
  return found(categories, code, '分类不存在');
}

function found<Item extends { code: bigint }>(items: Item[], code: unknown, missing: string): Item {
  const item = items.find((each) => String(each.code) === String(code));
  if (!item) throw new Refusal(missing);
  return item;
}

/** Puts an item between the neighbours that the call names; at the ends there is but one. */
export function moveBetween<Item extends { code: bigint }>(
  items: Item[],
  item: Item,
  { before, after }: { before?: unknown; after?: unknown },
): void {
  const rest = items.filter((each) => each !== item);
  const at = (code: unknown) => rest.findIndex((each) => String(each.code) === String(code));
  const place = before ? at(before) + 1 : at(after);
  if (place < 0 || (before && place === 0)) throw new Refusal('排序位置不存在');
  items.splice(0, items.length, ...rest.slice(0, place), item, ...rest.slice(place));
}

let codes = 0;

/** New dishes and specifications have 19 digits, as most at the platform. */
export function newCode(): bigint {
  codes += 1;
  return 1_800_000_000_000_000_000n + BigInt(codes);
}

/** The menu with which a shop opened. */
export function createMenu(shop: Shop): Menu {
  const { hasTables, recipes } = recipesOf(shop);
  const named = recipes.map(({ category }) => category);
  const names = [...new Set([...named, '新品试卖', HIDDEN])];
  const categories = names.map((name, index) => ({
    // Some codes are short, others longer than what a number holds.
    code: index % 2 ? BigInt(300 + index) : longCode(shop, 9000 + index),
    name,
    isHidden: name === HIDDEN,
  }));
  if (shop.isNew) return { hasTables, categories: [], dishes: [] };

  const dishes = recipes.map((recipe, index): Dish => {
    const { name, category, price, sizes = [['默认', price]], picture, state } = recipe;
    const code = index % 4 === 3 ? BigInt(50_000 + index) : longCode(shop, index * 2 + 1);
    return {
      code,
      name,
      category: categories[names.indexOf(category)]?.code ?? 0n,
      picture,
      detail: recipe.detail ?? '',
      sold: (90 - ((index * 37) % 90)) * 12,
      packingFee: 100,
      portionsPerPacking: 1,
      sizes: sizes.map(([size, cost], place) => ({
        code: code * 100n + BigInt(place + 1),
        name: size,
        price: cost,
        stock: state === 'few' ? 6 : 99_999,
        isUnlimited: state === undefined,
        onShelf: state !== 'offShelf',
        isSoldOut: state === 'soldOut',
        others: { costPrice: (cost / 200).toFixed(2), sort: place + 1 },
      })),
      choices: [
        ...(recipe.choices ? [flavours(recipe.choices)] : []),
        ...(recipe.extras ? [addOns(recipe.extras)] : []),
      ],
    };
  });
  return { hasTables, categories, dishes };
}

/** Makes a long menu of a short one, as a demonstration or a measurement wants it. */
export function fillMenu(menu: Menu, count: number, categories = 1): void {
  const recipes = [...menu.dishes];
  const added = Array.from({ length: categories }, (_, index) => ({
    code: newCode(),
    name: `第 ${index + 1} 档口`,
    isHidden: false,
  }));
  menu.categories.push(...added);
  for (let index = 0; index < count; index += 1) {
    const recipe = recipes[index % recipes.length];
    const category = added[index % categories]?.code;
    if (!recipe || category === undefined) throw new Error('There is no dish to copy.');
    const sizes = recipe.sizes.map((size) => ({ ...size, code: newCode() }));
    const name = `${recipe.name} ${index + 1} 号`;
    menu.dishes.push({ ...recipe, code: newCode(), name, category, sizes });
  }
}

function longCode({ id }: Shop, number: number): bigint {
  return BigInt(id) * 10n ** 10n + BigInt(number);
}

function flavours(names: readonly string[]): Choice {
  const options = names.map((name) => ({ name, price: 0, isSoldOut: false }));
  return { name: '口味', isAddOn: false, isMust: true, least: 1, most: 1, options };
}

function addOns(extras: readonly Extra[]): Choice {
  const options = extras.map((extra) => ({ ...extra, isSoldOut: false }));
  return { name: '加料', isAddOn: true, isMust: false, least: -1, most: -1, options };
}
