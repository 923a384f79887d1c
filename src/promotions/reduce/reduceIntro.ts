import type { PromotionIntro } from '../kit/PromotionIntroPage';
import { REDUCE_INTRO_TEXT } from '../kit/promotionTexts';

export const REDUCE_INTRO: PromotionIntro = {
  banner: 'icon_fullAct1',
  text: REDUCE_INTRO_TEXT,
  areas: ['icon_timeAct2', 'icon_timeAct3', 'icon_timeAct4'],
  steps: [
    {
      head: '步骤一  设置活动基础信息',
      text: '设置活动开始时间不可早于当前时间\n可按需求灵活设置活动生效周期与时段信息',
      picture: 'icon_timeAct5',
    },
    {
      head: '步骤二  设置满减梯度',
      text: '可设置多个满减梯度\n每个满减梯度间不可交叉重叠',
      picture: 'icon_fullAct2',
    },
    {
      head: '步骤三 确认创建',
      text: '同一商品在同一时间段不支持重复参与多个活动',
      picture: 'icon_fullAct3',
    },
  ],
};
