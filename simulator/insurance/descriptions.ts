/** Texts as the platform's editors write them, with some HTML. */
export const OFFERED = [
  {
    title: '什么是准时达',
    context: '<p>订单超过承诺时间送达时，由保险公司向顾客赔付，<br/>商家无需承担赔付金额。</p>',
  },
  {
    title: '如何赔付',
    context: '<div>超时 15 分钟以内：赔付 2 元</div><div>超时 15 分钟以上：赔付 5 元</div>',
  },
  { title: '费用', context: '每单保费 0.1&nbsp;元，随订单自动投保&amp;结算。' },
];

/** The first heads the page. */
export const RUNNING = [
  {
    title: '',
    context: '',
    specialTitle: '保障中',
    specialContext: '您的配送订单正在享受超时赔付',
  },
  { title: '每单保费', context: '0.10 元' },
  {
    title: '赔付标准',
    context: '2 至 5 元',
    specialTitle: '赔付标准',
    specialContext: '<p>超时 15 分钟以内赔付 2 元</p><p>超时 15 分钟以上赔付 5 元</p>',
  },
  { title: '承保公司', context: '江城财产保险股份有限公司' },
];
