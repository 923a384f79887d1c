import type { PromotionIntro } from '../kit/PromotionIntroPage';
import { GROUP_INTRO_TEXT } from '../kit/promotionTexts';

export const GROUP_BUY_INTRO: PromotionIntro = {
  banner: 'icon_group1',
  text: GROUP_INTRO_TEXT,
  areas: ['icon_group2', 'icon_group3', 'icon_group4'],
  steps: [
    {
      head: '步骤一 设置基础信息',
      text: '设置活动起止时间（不可早于当前时间），灵活配置 生效周期（如仅工作日）及时段（如午间特惠）。',
      picture: 'icon_group5',
    },
    {
      head: '步骤二 设置拼团梯度',
      text: '定义多档人数 & 折扣（如 2 人团、3 人团，对应不同优惠力度）；\n未成团自动退款，系统自动处理未达标订单；\n允许用户任意商品组合参团，不限制商品品类 / 数量。',
      picture: 'icon_group6',
    },
    {
      head: '步骤三 确认创建',
      text: '阅读协议，确认创建，活动将按配置生效',
      picture: 'icon_group7',
    },
  ],
};
