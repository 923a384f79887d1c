import type { PromotionIntro } from '../kit/PromotionIntroPage';
import { TIME_PROMO_INTRO_TEXT } from '../kit/promotionTexts';

export const TIME_PROMO_INTRO: PromotionIntro = {
  banner: 'icon_timeAct1',
  isHeadOnBanner: true,
  text: TIME_PROMO_INTRO_TEXT,
  areas: ['icon_timeAct2', 'icon_timeAct3', 'icon_timeAct4'],
  steps: [
    {
      head: '步骤一 设置活动基础信息',
      text: '设置活动开始时间不可早于当前时间\n可按需求灵活设置活动生效周期与时段信息',
      picture: 'icon_timeAct5',
    },
    {
      head: '步骤二 选择促销类型',
      text: '特价促销为商品降价出售\n折扣促销为商品打折出售\n可按商家促销需求灵活选择',
      picture: 'icon_timeAct6',
    },
    {
      head: '步骤三 促销商品设置',
      text: '同一商品在同一时间段不支持重复参与多个活动\n批量设置支持统一设置限购数、库存数\n促销商品列表支持灵活设置限购数、库存数',
      picture: 'icon_timeAct7',
    },
    {
      head: '步骤四 确认创建',
      text: '同一商品在同一时间段不支持重复参与多个活动',
      picture: 'icon_timeAct8',
    },
  ],
};
