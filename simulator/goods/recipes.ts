import type { Shop } from '../core/shop';

export interface Extra {
  name: string;
  price: number;
}

/** What a shop cooks when it opens. */
interface Recipe {
  name: string;
  category: string;
  /** In cents. */
  price: number;
  /** In place of the one price. */
  sizes?: readonly (readonly [name: string, price: number])[];
  /** Choices without a price, one of which the customer takes. */
  choices?: readonly string[];
  extras?: readonly Extra[];
  picture: string;
  detail?: string;
  /** Without one there is always enough of it. */
  state?: 'few' | 'soldOut' | 'offShelf';
}

export function recipesOf({ category }: Shop): { hasTables: boolean; recipes: readonly Recipe[] } {
  return MENUS[category] ?? { hasTables: true, recipes: CANTEEN };
}

/** A category that customers do not see. */
export const HIDDEN = '季节限定';

const picture = (icon: string, colour: string) => `/h5/pictures/${icon}-${colour}.png`;
const POT = picture('soup', 'c92a2a');
const SNACK = picture('drumstick', 'e67700');
const DRINK = picture('cup-soda', '1971c2');
const RICE = picture('cooking-pot', '2b8a3e');
const NOODLES = picture('soup', '5f3dc4');
const FRUIT_BOX = picture('cherry', 'c2255c');
const GOODS = picture('package', '495057');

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
    picture: `${POT},${picture('flame', 'e8590c')}`,
    detail: '荤素任选八样，现点现炒。',
  },
  {
    name: '双人麻辣香锅 送两碗米饭',
    category: '香锅',
    price: 4580,
    choices: HEAT,
    extras: [{ name: '午餐肉', price: 500 }],
    picture: POT,
  },
  {
    name: '素菜香锅',
    category: '香锅',
    price: 1680,
    sizes: [
      ['小份', 1680],
      ['大份', 2380],
    ],
    choices: HEAT,
    extras: [{ name: '宽粉', price: 200 }],
    picture: POT,
  },
  {
    name: '麻辣拌',
    category: '香锅',
    price: 1580,
    choices: ['少麻', '正常麻', '多醋多糖'],
    picture: POT,
    state: 'few',
  },
  { name: '小酥肉', category: '小吃', price: 1200, picture: SNACK },
  { name: '红糖糍粑', category: '小吃', price: 800, picture: SNACK, state: 'soldOut' },
  { name: '米饭', category: '主食饮料', price: 150, picture: '' },
  {
    name: '冰镇酸梅汤',
    category: '主食饮料',
    price: 400,
    choices: ['正常冰', '少冰', '去冰'],
    picture: DRINK,
  },
  { name: '现熬银耳羹', category: '主食饮料', price: 600, picture: DRINK, state: 'offShelf' },
  { name: '年夜饭八人桌', category: HIDDEN, price: 58800, picture: POT, state: 'offShelf' },
];

const CANTEEN: readonly Recipe[] = [
  {
    name: '宫保鸡丁盖饭',
    category: '盖饭',
    price: 1500,
    choices: HEAT,
    extras: FILLING,
    picture: RICE,
  },
  {
    name: '鱼香肉丝盖饭',
    category: '盖饭',
    price: 1450,
    choices: HEAT,
    extras: FILLING,
    picture: RICE,
  },
  {
    name: '番茄牛腩饭',
    category: '盖饭',
    price: 1980,
    sizes: [
      ['标准份', 1980],
      ['加肉份', 2680],
    ],
    extras: FILLING,
    picture: RICE,
  },
  {
    name: '回锅肉套餐（一荤两素）',
    category: '套餐',
    price: 1800,
    choices: ['配紫菜汤', '配绿豆汤'],
    extras: FILLING,
    picture: RICE,
  },
  {
    name: '青椒土豆丝盖饭',
    category: '盖饭',
    price: 1050,
    choices: HEAT,
    extras: FILLING,
    picture: '',
  },
  {
    name: '酸菜肉丝面',
    category: '面食',
    price: 1280,
    choices: ['细面', '宽面', '刀削面'],
    extras: FILLING,
    picture: NOODLES,
    state: 'few',
  },
  { name: '可乐鸡翅', category: '小吃', price: 980, picture: SNACK, state: 'soldOut' },
  { name: '紫菜蛋花汤', category: '汤和饮料', price: 300, picture: DRINK },
  {
    name: '冰豆浆',
    category: '汤和饮料',
    price: 350,
    choices: ['加糖', '不加糖'],
    picture: DRINK,
  },
  { name: '热干面', category: '面食', price: 700, picture: NOODLES, state: 'offShelf' },
];

const CORNER_SHOP: readonly Recipe[] = [
  {
    name: '红烧牛肉桶面',
    category: '方便速食',
    price: 550,
    extras: [{ name: '火腿肠', price: 200 }],
    picture: NOODLES,
  },
  { name: '原味薯片 75g', category: '零食', price: 680, picture: GOODS },
  {
    name: '矿泉水 550ml',
    category: '饮料',
    price: 200,
    sizes: [
      ['一瓶', 200],
      ['整箱 24 瓶', 3900],
    ],
    choices: ['常温', '冰镇'],
    picture: DRINK,
  },
  {
    name: '无糖可乐 330ml',
    category: '饮料',
    price: 300,
    choices: ['冰镇', '常温'],
    picture: DRINK,
  },
  { name: '纯牛奶 250ml', category: '饮料', price: 420, picture: DRINK, state: 'few' },
  { name: '辣条大礼包', category: '零食', price: 990, picture: '' },
  { name: '抽纸 3 包装', category: '日用品', price: 1290, picture: GOODS, state: 'soldOut' },
  { name: '洗衣液 小袋', category: '日用品', price: 850, picture: GOODS },
  { name: '晾衣架 10 只', category: '日用品', price: 1590, picture: GOODS, state: 'offShelf' },
];

const FRUIT: readonly Recipe[] = [
  {
    name: '鲜切西瓜盒',
    category: '鲜切',
    price: 990,
    sizes: [
      ['小盒', 990],
      ['大盒', 1590],
    ],
    choices: ['大块', '小块'],
    picture: FRUIT_BOX,
  },
  {
    name: '水果拼盘（四种）',
    category: '鲜切',
    price: 1880,
    choices: ['不要火龙果', '不要菠萝', '随机搭配'],
    picture: FRUIT_BOX,
  },
  { name: '阳光玫瑰葡萄 250g', category: '整果', price: 1590, picture: FRUIT_BOX, state: 'few' },
  { name: '香蕉两根', category: '整果', price: 380, picture: '' },
  {
    name: '酸奶水果捞',
    category: '水果捞',
    price: 1680,
    extras: [
      { name: '燕麦', price: 200 },
      { name: '芋圆', price: 300 },
    ],
    picture: FRUIT_BOX,
  },
  { name: '榴莲千层', category: '水果捞', price: 2800, picture: FRUIT_BOX, state: 'soldOut' },
  { name: '杨梅一斤', category: '整果', price: 2600, picture: FRUIT_BOX, state: 'offShelf' },
];

const MENUS: Record<string, { hasTables: boolean; recipes: readonly Recipe[] }> = {
  麻辣香锅: { hasTables: true, recipes: HOT_POT },
  零食饮料: { hasTables: false, recipes: CORNER_SHOP },
  便利超市: { hasTables: false, recipes: CORNER_SHOP },
  水果鲜切: { hasTables: false, recipes: FRUIT },
};
