/** The platform's own pictures of dishes, each an icon on a colour. */
const LIBRARY = `
牛肉面     soup        c92a2a
炸酱面     soup        5f3dc4
酸辣粉     soup        e8590c
麻辣香锅   flame       c92a2a
盖浇饭     cooking-pot 2b8a3e
鸡腿饭     drumstick   e67700
蛋炒饭     egg-fried   f08c00
炸鸡翅     drumstick   c2255c
牛肉汉堡   hamburger   862e9c
鲜虾披萨   pizza       d9480f
蔬菜沙拉   salad       2f9e44
珍珠奶茶   cup-soda    9c36b5
柠檬红茶   cup-soda    1971c2
冰豆浆     milk        1098ad
美式咖啡   coffee      5c4033
水果拼盘   cherry      c2255c
奶油蛋糕   cake-slice  e64980
香草冰淇淋 ice-cream-cone 4263eb
`
  .trim()
  .split('\n')
  .map((row) => row.split(/\s+/));

/** Those whose name has a character in common with a dish's. */
export function picturesLike(name: string, origin: string): { url: string; name: string }[] {
  return LIBRARY.filter(([title = '']) => [...title].some((letter) => name.includes(letter))).map(
    ([title = '', icon, colour]) => ({
      name: title,
      url: `${origin}/h5/pictures/${icon}-${colour}.png`,
    }),
  );
}
