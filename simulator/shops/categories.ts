/** What a shop can say that it sells. */
export const CATEGORIES = [
  '麻辣香锅',
  '盖浇饭',
  '快餐便当',
  '零食饮料',
  '水果鲜切',
  '便利超市',
  '早餐',
  '奶茶果汁',
  '面食粉面',
  '炸鸡汉堡',
  '烧烤夜宵',
  '轻食沙拉',
  '甜品蛋糕',
  '其他',
].map((name, index) => ({ id: String(index + 11), name }));

export function categoryOf(name: string) {
  return CATEGORIES.find((category) => category.name === name) ?? { id: '', name };
}
