/*
 * Holds the text and the picture names that the coupon intro shows, both as a layer and as a page.
 */
import type { PromotionIntro } from '../../promotions/kit/PromotionIntroPage';

export const COUPON_INTRO: PromotionIntro = {
  banner: 'qiv_dianneilingjuan_icon',
  text: '用户进入店铺首页会在弹窗以及活动介绍区域领取优惠券，提升客单价，活动配置建议结合档口客单价，适当提高使用门槛和金额，设置多张门槛不同的券，满足不同用户需求',
  areas: ['zhanshiqu1', 'zhanshiqu2', 'zhanshiqu3'],
  steps: [{ picture: 'buzhou1' }, { picture: 'buzhou2' }, { picture: 'buzhou3' }],
};
