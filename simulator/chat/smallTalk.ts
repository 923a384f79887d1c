/** What was said before the day began to be played, line by line. A ">" marks the shop's own. */
export const OPENINGS: readonly (readonly string[])[] = [
  ['老板，少放辣，谢谢！', '>好的，已经跟后厨说了'],
  ['餐到哪里了？', '>马上帮您催骑手', '好的，我 12:40 有课'],
  ['米饭可以换成面吗'],
  ['汤洒了一点', '/h5/pictures/soup-e8590c.png', '>非常抱歉给您带来不便', '没事，下次盖紧就好'],
  ['可以开发票吗？抬头是江城理工大学', '>可以的，放在袋子里了'],
];

/** A regular who has written for weeks. */
export const LONG_TALK: readonly string[] = Array.from({ length: 32 }, (_, index) => [
  `今天的麻辣香锅还有吗？（第 ${index + 1} 次来问）`,
  '>有的，给您留一份',
]).flat();

export const SERVICE_TALK: readonly string[] = [
  '您好，这里是平台客服。有任何经营上的问题，都可以在这里留言。',
];
