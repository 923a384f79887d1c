/*
 * Holds the sample shops that stand in for a merchant's own, with the figures for the income
 * estimate and the goods, colours and pictures for the preview. The goods are written as rows,
 * which are easy to read and extend, and template() turns them into the parallel lists of
 * ShopTemplate. parseBgColors takes the colour pair apart when a picture is drawn. The types of
 * the keys and pictures follow from the data, so a wrong name fails at compile time.
 */
import type { ImageKey } from '../../ui/images';

/** A typical shop of its kind, from which a preview and an income are made. */
export interface ShopTemplate {
  /** The kind. */
  n: string;
  /** Orders a day. */
  o: number;
  /** Yuan an order. */
  p: number;
  /** What the goods cost, as a share of the turnover. */
  c: number;
  /** Fixed costs of a month, in yuan. */
  r: number;
  /** Names of the six sample goods; their prices, monthly sales, descriptions and pictures follow. */
  g: readonly string[];
  /**
   * Yuan. A position here and in the next three lists means the goods at that position in g, so
   * the lists must not be sorted or filtered singly.
   */
  gp: readonly number[];
  gs: readonly number[];
  gd: readonly string[];
  /**
   * Names without the sample_ prefix, which SamplePicture puts back to find the image.
   */
  gi: readonly SamplePictureName[];
  /** Two colours with a comma between them. */
  bg: string;
  /** The cover. */
  cv: SamplePictureName;
  /** What the pictures are drawn in. */
  colour: string;
}

/** What the app carries of sample shops, by its icon. */
export type SamplePictureName = ImageKey extends infer Name
  ? Name extends `sample_${infer Icon}`
    ? Icon
    : never
  : never;

/**
 * Grows with the table: a new entry becomes a valid key by itself.
 */
export type ShopTemplateKey = keyof typeof SHOP_TEMPLATES;

/**
 * Orders times price is the turnover of a day, so lunch with 95 * 22 makes 2090 and 62700 in 30
 * days; c is then a share of that and r a fixed sum. The preview shows the first three goods of an
 * entry in one section and the last three in the other, so the order of the rows decides where
 * they appear. Names must differ within a section, where they serve as keys.
 */
export const SHOP_TEMPLATES = {
  breakfast: template(
    { n: '早餐', o: 120, p: 12, c: 0.35, r: 6000, bg: '#FFF3E0,#FFE0B2' },
    { colour: '#F57C00', cover: 'croissant' },
    [
      ['豆浆油条套餐', 8, 1520, '现磨豆浆+香脆油条', 'milk'],
      ['煎饼果子', 10, 1280, '杂粮煎饼，酱香浓郁', 'egg-fried'],
      ['皮蛋瘦肉粥', 7, 960, '慢熬2小时，软糯鲜香', 'soup'],
      ['小笼包', 12, 850, '手工现蒸，皮薄馅多', 'bowl-chopsticks'],
      ['鸡蛋灌饼', 8, 780, '外酥里嫩，蛋香四溢', 'egg'],
      ['手抓饼', 9, 720, '手工拉制，层层酥脆', 'croissant'],
    ],
  ),
  lunch: template(
    { n: '中餐', o: 95, p: 22, c: 0.38, r: 8000, bg: '#FFF8E1,#FFE082' },
    { colour: '#FB8C00', cover: 'bowl-chopsticks' },
    [
      ['红烧肉盖饭', 18, 980, '酱香浓郁，肥而不腻', 'beef'],
      ['番茄鸡蛋饭', 15, 860, '家常味道，营养均衡', 'egg-fried'],
      ['鱼香肉丝饭', 18, 820, '酸甜微辣，下饭神器', 'bowl-chopsticks'],
      ['宫保鸡丁饭', 16, 790, '花生鸡丁，香辣爽口', 'drumstick'],
      ['麻婆豆腐饭', 14, 750, '麻辣鲜香，口感嫩滑', 'soup'],
      ['酸菜鱼饭', 22, 680, '酸菜入味，鱼肉鲜嫩', 'fish'],
    ],
  ),
  noodle: template(
    { n: '面食', o: 100, p: 16, c: 0.32, r: 6500, bg: '#FFF3E0,#FFCC80' },
    { colour: '#F9A825', cover: 'soup' },
    [
      ['牛肉拉面', 15, 1100, '大块牛肉，汤鲜面劲', 'beef'],
      ['酸辣粉', 12, 980, '酸辣开胃，Q弹爽滑', 'soup'],
      ['重庆小面', 13, 920, '麻辣鲜香，地道风味', 'bowl-chopsticks'],
      ['炸酱面', 14, 850, '黄瓜丝+炸酱，经典搭配', 'utensils'],
      ['热干面', 11, 800, '芝麻酱拌面，浓香醇厚', 'soup'],
      ['刀削面', 14, 760, '手工削制，嚼劲十足', 'wheat'],
    ],
  ),
  milk_tea: template(
    { n: '奶茶', o: 85, p: 15, c: 0.4, r: 7000, bg: '#D6E4FF,#B0C8FF' },
    { colour: '#0052D9', cover: 'cup-soda' },
    [
      ['珍珠奶茶', 12, 862, 'Q弹珍珠，奶香浓郁', 'cup-soda'],
      ['芋泥拿铁', 15, 735, '真芋泥打底，绵密醇香', 'coffee'],
      ['杨枝甘露', 18, 621, '芒果西柚，清爽酸甜', 'glass-water'],
      ['芒果冰沙', 14, 580, '鲜芒果冰打，细腻顺滑', 'ice-cream-bowl'],
      ['柠檬茶', 10, 520, '手打柠檬，清爽解腻', 'citrus'],
      ['椰椰拿铁', 16, 490, '生椰乳+浓缩咖啡', 'milk'],
    ],
  ),
  bbq: template(
    { n: '烧烤', o: 45, p: 55, c: 0.38, r: 9000, bg: '#FBE9E7,#FFCCBC' },
    { colour: '#E53935', cover: 'flame' },
    [
      ['羊肉串10串', 35, 650, '炭火慢烤，孜然飘香', 'ham'],
      ['烤鸡翅', 18, 580, '外焦里嫩，蜜汁入味', 'drumstick'],
      ['烤茄子', 12, 520, '蒜蓉酱香，软嫩多汁', 'flame'],
      ['烤金针菇', 10, 490, '脆嫩爽口，椒盐提味', 'flame-kindling'],
      ['五花肉串', 30, 470, '肥瘦相间，焦香可口', 'beef'],
      ['烤鱿鱼', 15, 430, '鲜嫩弹牙，秘制调味', 'fish'],
    ],
  ),
  dessert: template(
    { n: '甜品', o: 60, p: 25, c: 0.42, r: 7500, bg: '#F3E5F5,#E1BEE7' },
    { colour: '#2B7CFF', cover: 'cake-slice' },
    [
      ['提拉米苏', 22, 520, '意式经典，咖啡微苦', 'cake-slice'],
      ['芒果千层', 28, 480, '层层奶皮，芒果夹心', 'cake'],
      ['草莓蛋糕', 25, 450, '鲜草莓+奶油，甜蜜满分', 'cherry'],
      ['舒芙蕾', 18, 420, '现烤膨松，入口即化', 'dessert'],
      ['马卡龙礼盒', 35, 380, '6色精选，高颜值礼盒', 'cookie'],
      ['奶油泡芙', 15, 360, '酥脆外壳，奶油内馅', 'cupcake'],
    ],
  ),
  salad: template(
    { n: '轻食', o: 70, p: 30, c: 0.4, r: 7000, bg: '#E8F5E9,#C8E6C9' },
    { colour: '#43A047', cover: 'salad' },
    [
      ['凯撒沙拉', 28, 580, '罗马生菜+帕玛森芝士', 'salad'],
      ['鸡胸肉便当', 32, 520, '低脂高蛋白，健身首选', 'drumstick'],
      ['牛油果三明治', 25, 490, '牛油果+全麦面包', 'sandwich'],
      ['藜麦碗', 30, 450, '超级谷物，营养均衡', 'wheat'],
      ['果蔬汁', 18, 420, '鲜榨果蔬，每日一杯', 'apple'],
      ['能量碗', 35, 380, '坚果浆果，能量满满', 'ice-cream-bowl'],
    ],
  ),
  western: template(
    { n: '西餐', o: 50, p: 45, c: 0.36, r: 9000, bg: '#FFF8E1,#FFE082' },
    { colour: '#5C6BC0', cover: 'pizza' },
    [
      ['经典牛排套餐', 58, 420, '澳洲安格斯，五分熟推荐', 'beef'],
      ['意面', 35, 380, '番茄肉酱，意式正宗', 'utensils'],
      ['披萨', 42, 360, '手工薄饼，芝士拉丝', 'pizza'],
      ['炸鸡汉堡', 28, 520, '双层牛肉，酱料浓郁', 'hamburger'],
      ['薯条', 15, 480, '金黄酥脆，番茄酱配', 'popcorn'],
      ['凯撒沙拉', 22, 350, '经典凯撒，开胃爽口', 'salad'],
    ],
  ),
  other: template(
    { n: '其他', o: 80, p: 20, c: 0.38, r: 7000, bg: '#F1F5F9,#E2E8F0' },
    { colour: '#78909C', cover: 'store' },
    [
      ['招牌套餐A', 18, 680, '店长推荐，荤素搭配', 'bowl-chopsticks'],
      ['招牌套餐B', 22, 620, '双人套餐，超值之选', 'utensils'],
      ['人气单品', 15, 580, '人气爆款，好评如潮', 'sparkles'],
      ['热销小吃', 12, 520, '酥脆可口，追剧必备', 'popcorn'],
      ['特色饮品', 10, 490, '特调风味，清爽回甘', 'cup-soda'],
      ['超值拼盘', 25, 450, '多品尝鲜，一次满足', 'package-open'],
    ],
  ),
};

/**
 * Splits '#FFF3E0,#FFE0B2' into its two colours. Parts are not trimmed, so a space after the comma
 * would stay in the second, and parts after the second are dropped.
 */
export function parseBgColors(pair: string): [string, string] {
  const [first, second] = pair.split(',');
  // With || an empty part gets the default as well as an absent one, so the result has two colours
  // even for an empty pair. The defaults equal the pair of milk_tea.
  return [first || '#D6E4FF', second || '#B0C8FF'];
}

/**
 * One row of the table. Price and sales are both numbers, so the compiler does not notice when
 * they change places.
 */
type Goods = [
  name: string,
  price: number,
  sales: number,
  description: string,
  picture: SamplePictureName,
];

/**
 * Declared as a function because SHOP_TEMPLATES calls it further up while the module loads.
 */
function template(
  figures: Pick<ShopTemplate, 'n' | 'o' | 'p' | 'c' | 'r' | 'bg'>,
  { colour, cover: cv }: { colour: string; cover: SamplePictureName },
  goods: readonly Goods[],
): ShopTemplate {
  // Turns rows into columns: ['珍珠奶茶', 12, 862, …] at the top of milk_tea becomes g[0], gp[0],
  // gs[0] and so on. The five lists come from the same rows, which gives them equal length and
  // order.
  return {
    ...figures,
    g: goods.map(([name]) => name),
    gp: goods.map(([, price]) => price),
    gs: goods.map(([, , sales]) => sales),
    gd: goods.map(([, , , description]) => description),
    gi: goods.map(([, , , , picture]) => picture),
    cv,
    colour,
  };
}
