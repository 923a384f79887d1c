/*
 * Draws the layer that lies over the activities panel, picked by the name of `layer` in the
 * model's store, or nothing when there is none. An intro leads on by opening its form as the next
 * layer, and the detail can open the group or time form with values to start from. Closing goes
 * through the host that the model makes for the layer on show, and the forms get that host whole.
 */
import { useStore } from 'zustand';
import { ShopCouponCreateModal } from '../../promotions/coupon/ShopCouponCreateModal';
import { ShopActivityDetailModal } from '../../promotions/detail/ShopActivityDetailModal';
import { GROUP_BUY_INTRO } from '../../promotions/groupBuy/groupBuyIntro';
import { ShopGroupCreateModal } from '../../promotions/groupBuy/ShopGroupCreateModal';
import { PromotionIntroPage } from '../../promotions/kit/PromotionIntroPage';
import { REDUCE_INTRO } from '../../promotions/reduce/reduceIntro';
import { ShopReduceCreateModal } from '../../promotions/reduce/ShopReduceCreateModal';
import { ShopTimePromoCreateModal } from '../../promotions/timeLimited/ShopTimePromoCreateModal';
import { TIME_PROMO_INTRO } from '../../promotions/timeLimited/timePromoIntro';
import { useAccountRoles } from '../../shop/account';
import { COUPON_INTRO } from './couponIntro';
import type { MyActivities } from './myActivities';

/** The intros, forms and details over the panel. Each is made anew for each opening. */
export function ActivityLayers({ activities }: { activities: MyActivities }) {
  // Selecting the layer alone keeps other changes in this store, such as a new status, from
  // causing a render.
  const layer = useStore(activities.store, (state) => state.layer);
  const { businessCode, groveKeeper, goodsManagerSource } = useAccountRoles();
  const { asking } = useStore(activities.questions.store);
  // This return stands after the hooks because React needs the same hooks in the same order on
  // each render, with a layer or without.
  if (!layer) return null;

  const host = activities.hostOf(layer);
  const shop = { businessCode, groveKeeper };
  // The switch on the name also narrows the type, so `item`, `initial` and `opensDrafts` are read
  // just where the layer has them.
  switch (layer.name) {
    case 'reduceIntro':
      return (
        <PromotionIntroPage
          intro={REDUCE_INTRO}
          onCreate={() => activities.open({ name: 'reduceForm' })}
          onClose={host.onClose}
        />
      );
    case 'reduceForm':
      return <ShopReduceCreateModal {...host} {...shop} />;
    // Here the button has to ask before the form may open. While the question for '6' is under
    // way, `isCreating` is true.
    case 'couponIntro':
      return (
        <PromotionIntroPage
          intro={COUPON_INTRO}
          isCreating={asking === '6'}
          onCreate={() => activities.openIfAllowed('6', { name: 'couponForm' })}
          onClose={host.onClose}
        />
      );
    case 'couponForm':
      return <ShopCouponCreateModal {...host} {...shop} />;
    case 'groupIntro':
      return (
        <PromotionIntroPage
          intro={GROUP_BUY_INTRO}
          onCreate={() => activities.open({ name: 'groupForm' })}
          onOpenDraft={() => activities.open({ name: 'groupForm', opensDrafts: true })}
          onClose={host.onClose}
        />
      );
    // From the intro the form gets at most `opensDrafts`; from a detail it gets `initial`.
    case 'groupForm':
      return (
        <ShopGroupCreateModal {...host} initial={layer.initial} opensDrafts={layer.opensDrafts} />
      );
    case 'timeIntro':
      return (
        <PromotionIntroPage
          intro={TIME_PROMO_INTRO}
          onCreate={() => activities.open({ name: 'timeForm' })}
          onOpenDraft={() => activities.open({ name: 'timeForm', opensDrafts: true })}
          onClose={host.onClose}
        />
      );
    case 'timeForm':
      return (
        <ShopTimePromoCreateModal
          {...host}
          initial={layer.initial}
          opensDrafts={layer.opensDrafts}
          shopSource={goodsManagerSource}
        />
      );
    // The promotion's id is the key, so a change from one promotion to another builds the modal
    // anew and no state of the first is left in it.
    case 'detail':
      return (
        <ShopActivityDetailModal
          key={layer.item.promotion_id}
          item={layer.item}
          onClose={host.onClose}
          onAbandoned={activities.refresh}
          onOpenGroupEditor={(initial) => activities.open({ name: 'groupForm', initial })}
          onOpenTimePromoFromDetail={(initial) => activities.open({ name: 'timeForm', initial })}
        />
      );
  }
}
