/** A package with which the platform promotes a shop. Prices are in yuan. */
export interface Offer {
  type: string;
  title: string;
  price: number;
  /** How many days one purchase covers. */
  day: number;
  content: Section[];
  source_list: { name: string; value: string }[];
}

interface Section {
  title: string;
  sub_title: string;
  description: string[];
  /** Pictures of the page host: an icon and its ground. */
  pictures?: string[];
}

export const OFFERS: readonly Offer[] = [
  {
    type: '1',
    title: '开学季曝光套餐',
    price: 299,
    day: 7,
    content: [
      {
        title: '校园公众号推文',
        sub_title: '公众号推文一篇',
        description: ['头条位置，阅读量不低于 5000', '文案与排版由平台完成，发布前请您确认'],
        pictures: ['newspaper-1971c2', 'smartphone-2b8a3e'],
      },
      {
        title: '首页轮播图',
        sub_title: '首页轮播图七天',
        description: ['每天 10:00 至 13:30 展示', '点击直达您的店铺'],
      },
    ],
    source_list: [
      { name: '公众号头条推文', value: '1 篇' },
      { name: '小程序首页轮播图', value: '7 天' },
      { name: '社群转发（覆盖东区、南区宿舍楼的全部新生群）', value: '20 个群' },
    ],
  },
  {
    type: '2',
    title: '午市爆单三日',
    price: 99,
    day: 3,
    content: [
      {
        title: '午市推荐位',
        sub_title: '午市推荐位三天',
        description: ['11:00 至 13:00 固定展示在「午餐推荐」前三位'],
      },
    ],
    source_list: [
      { name: '午餐推荐位', value: '3 天' },
      { name: '满减券补贴', value: '200 张' },
    ],
  },
  {
    type: '3',
    title: '新店月度陪跑',
    price: 899,
    day: 30,
    content: [
      {
        title: '专属运营',
        sub_title: '专属运营一个月',
        description: ['每周一次店铺诊断', '菜单、图片和活动由运营协助优化'],
      },
    ],
    source_list: [{ name: '运营诊断', value: '4 次' }],
  },
];
