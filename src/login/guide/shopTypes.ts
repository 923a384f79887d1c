import type { ShopSymbol } from './shopSymbols';
import type { ShopTemplateKey } from './shopTemplates';

export interface ShopTypeTile {
  key: ShopTemplateKey;
  label: string;
  icon: ShopSymbol;
  iconBg: string;
  iconColor: string;
}

export const SHOP_TYPE_GRID: readonly ShopTypeTile[] = [
  { key: 'breakfast', label: '早餐', icon: '☀', iconBg: '#FFF8E1', iconColor: '#F57C00' },
  { key: 'lunch', label: '中餐', icon: '⊕', iconBg: '#FFF3E0', iconColor: '#FB8C00' },
  { key: 'noodle', label: '面食', icon: '🍜', iconBg: '#FFFDE7', iconColor: '#F9A825' },
  { key: 'milk_tea', label: '奶茶', icon: '🧋', iconBg: '#E8F0FF', iconColor: '#0052D9' },
  { key: 'bbq', label: '烧烤', icon: '🔥', iconBg: '#FFEBEE', iconColor: '#E53935' },
  { key: 'dessert', label: '甜品', icon: '🍰', iconBg: '#E3F2FD', iconColor: '#2B7CFF' },
  { key: 'salad', label: '轻食', icon: '✨', iconBg: '#E8F5E9', iconColor: '#43A047' },
  { key: 'western', label: '西餐', icon: '🌍', iconBg: '#E8EAF6', iconColor: '#5C6BC0' },
  { key: 'other', label: '其他', icon: '📦', iconBg: '#ECEFF1', iconColor: '#78909C' },
];

/** The first word that a type's name contains decides. */
const KEYS_BY_WORD: readonly (readonly [word: string, key: ShopTemplateKey])[] = [
  ['奶茶', 'milk_tea'],
  ['饮品', 'milk_tea'],
  ['超市', 'other'],
  ['便利', 'other'],
  ['打印', 'other'],
  ['复印', 'other'],
  ['早餐', 'breakfast'],
  ['面', 'noodle'],
  ['烧烤', 'bbq'],
  ['甜', 'dessert'],
  ['轻食', 'salad'],
  ['沙拉', 'salad'],
  ['西', 'western'],
  ['餐', 'lunch'],
  ['外卖', 'lunch'],
];

/** The template for a type that the platform names. */
export function resolveShopTemplateKey(typeName: string): ShopTemplateKey {
  return KEYS_BY_WORD.find(([word]) => typeName.includes(word))?.[1] ?? 'milk_tea';
}

export function shopTypeTileOf(key: ShopTemplateKey): ShopTypeTile {
  return SHOP_TYPE_GRID.find((tile) => tile.key === key) as ShopTypeTile;
}
