/** What stands on every menu that is photographed: category, dish, price in yuan. */
export const PAPER_MENU = `
面食 牛肉面 16
面食 炸酱面 12
面食 酸辣粉 11
面食 馄饨 13
面食 番茄鸡蛋面 12
面食 葱油拌面 9
盖饭 鸡腿饭 18
盖饭 宫保鸡丁饭 17
盖饭 红烧牛肉饭 22
盖饭 鱼香肉丝饭 16
盖饭 青椒肉丝饭 16
盖饭 麻婆豆腐饭 14
盖饭 扬州炒饭 15
盖饭 香菇滑鸡饭 17
小炒 辣子鸡 32
小炒 水煮牛肉 38
小炒 干锅花菜 22
小炒 酸辣土豆丝 14
小炒 蒜蓉时蔬 15
小炒 番茄炒蛋 16
小吃 炸鸡翅 12
小吃 黑糖糍粑 10
小吃 小酥肉 16
小吃 煎蛋 2.5
饮品 冰豆浆 4
饮品 珍珠奶茶 10
饮品 柠檬红茶 9
饮品 酸梅汤 6
饮品 美式咖啡 12
饮品 绿豆沙 5
`
  .trim()
  .split('\n')
  .map((row) => {
    const [category = '', name = '', price = ''] = row.split(' ');
    return { category, name, price };
  });
