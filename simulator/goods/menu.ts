import { perShop } from '../core/perShop';
import type { Shop } from '../core/shop';

/** What a shop sells now. Customers order from it, so a change shows in the orders that come next. */
export const menuOf = perShop(createMenu);

export interface Menu {
  /** Whether one can sit down and eat there. */
  hasTables: boolean;
  /** What people come for stands in the first half. */
  dishes: Dish[];
}

export interface Dish extends Recipe {
  /** The codes of the goods and of their only SKU, with 17 and 19 digits. */
  goodsCode: bigint;
  skuCode: bigint;
  onShelf: boolean;
  /** How many are left; nothing when there is no limit. */
  stock?: number;
}

interface Recipe {
  name: string;
  category: string;
  /** In cents, like every amount here. */
  price: number;
  /** Choices without a price, one of which the customer takes. */
  choices?: readonly string[];
  extras?: readonly Extra[];
}

export interface Extra {
  name: string;
  price: number;
}

export function isOnSale({ onShelf, stock }: Dish): boolean {
  return onShelf && stock !== 0;
}

/** The menu with which a shop opened. */
export function createMenu({ id, category, isNew }: Shop): Menu {
  const { hasTables, recipes } = MENUS[category] ?? { hasTables: true, recipes: CANTEEN };
  const dishes = recipes.map((recipe, index) => {
    const goodsCode = BigInt(id) * 10n ** 10n + BigInt(index * 2 + 1);
    return { ...recipe, goodsCode, skuCode: goodsCode * 100n + 1n, onShelf: true };
  });
  return { hasTables, dishes: isNew ? [] : dishes };
}

const HEAT = ['不辣', '微辣', '中辣', '特辣（辣哭不负责）'] as const;
const FILLING: readonly Extra[] = [
  { name: '煎蛋', price: 200 },
  { name: '加米饭', price: 100 },
  { name: '卤豆干', price: 150 },
];

const HOT_POT: readonly Recipe[] = [
  {
    name: '招牌麻辣香锅（单人份）',
    category: '香锅',
    price: 2280,
    choices: HEAT,
    extras: [
      { name: '肥牛', price: 600 },
      { name: '方便面', price: 200 },
      { name: '鹌鹑蛋', price: 300 },
    ],
  },
  {
    name: '双人麻辣香锅 送两碗米饭',
    category: '香锅',
    price: 4580,
    choices: HEAT,
    extras: [{ name: '午餐肉', price: 500 }],
  },
  {
    name: '素菜香锅',
    category: '香锅',
    price: 1680,
    choices: HEAT,
    extras: [{ name: '宽粉', price: 200 }],
  },
  { name: '麻辣拌', category: '香锅', price: 1580, choices: ['少麻', '正常麻', '多醋多糖'] },
  { name: '小酥肉', category: '小吃', price: 1200 },
  { name: '红糖糍粑', category: '小吃', price: 800 },
  { name: '米饭', category: '主食饮料', price: 150 },
  { name: '冰镇酸梅汤', category: '主食饮料', price: 400, choices: ['正常冰', '少冰', '去冰'] },
];

const CANTEEN: readonly Recipe[] = [
  { name: '宫保鸡丁盖饭', category: '盖饭', price: 1500, choices: HEAT, extras: FILLING },
  { name: '鱼香肉丝盖饭', category: '盖饭', price: 1450, choices: HEAT, extras: FILLING },
  { name: '番茄牛腩饭', category: '盖饭', price: 1980, extras: FILLING },
  {
    name: '回锅肉套餐（一荤两素）',
    category: '套餐',
    price: 1800,
    choices: ['配紫菜汤', '配绿豆汤'],
    extras: FILLING,
  },
  { name: '青椒土豆丝盖饭', category: '盖饭', price: 1050, choices: HEAT, extras: FILLING },
  {
    name: '酸菜肉丝面',
    category: '面食',
    price: 1280,
    choices: ['细面', '宽面', '刀削面'],
    extras: FILLING,
  },
  { name: '可乐鸡翅', category: '小吃', price: 980 },
  { name: '紫菜蛋花汤', category: '汤和饮料', price: 300 },
  { name: '冰豆浆', category: '汤和饮料', price: 350, choices: ['加糖', '不加糖'] },
];

const CORNER_SHOP: readonly Recipe[] = [
  {
    name: '红烧牛肉桶面',
    category: '方便速食',
    price: 550,
    extras: [{ name: '火腿肠', price: 200 }],
  },
  { name: '原味薯片 75g', category: '零食', price: 680 },
  { name: '矿泉水 550ml', category: '饮料', price: 200, choices: ['常温', '冰镇'] },
  { name: '无糖可乐 330ml', category: '饮料', price: 300, choices: ['冰镇', '常温'] },
  { name: '纯牛奶 250ml', category: '饮料', price: 420 },
  { name: '辣条大礼包', category: '零食', price: 990 },
  { name: '抽纸 3 包装', category: '日用品', price: 1290 },
  { name: '洗衣液 小袋', category: '日用品', price: 850 },
];

const FRUIT: readonly Recipe[] = [
  { name: '鲜切西瓜盒', category: '鲜切', price: 990, choices: ['大块', '小块'] },
  {
    name: '水果拼盘（四种）',
    category: '鲜切',
    price: 1880,
    choices: ['不要火龙果', '不要菠萝', '随机搭配'],
  },
  { name: '阳光玫瑰葡萄 250g', category: '整果', price: 1590 },
  { name: '香蕉两根', category: '整果', price: 380 },
  {
    name: '酸奶水果捞',
    category: '水果捞',
    price: 1680,
    extras: [
      { name: '燕麦', price: 200 },
      { name: '芋圆', price: 300 },
    ],
  },
];

const MENUS: Record<string, { hasTables: boolean; recipes: readonly Recipe[] }> = {
  麻辣香锅: { hasTables: true, recipes: HOT_POT },
  零食饮料: { hasTables: false, recipes: CORNER_SHOP },
  便利超市: { hasTables: false, recipes: CORNER_SHOP },
  水果鲜切: { hasTables: false, recipes: FRUIT },
};
