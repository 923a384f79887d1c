/*
 * Wraps the intros, forms and the detail of promotions as pages of a panel. An intro puts the form
 * in its own place with `way.replace`, so going back from the form skips the intro and leads to
 * the page before it. The forms get their callbacks from `activities.hostOf(way)`, which ties them
 * to the page they stand on. The detail replaces itself in the same manner when it hands values to
 * an editor.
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
import type { PageNamed } from '../../ui/pages';
import type { PanelPageProps } from '../operationPanel';
import { COUPON_INTRO } from './couponIntro';
import type { ActivityPage, MyActivities } from './myActivities';

/**
 * Picks one page out of the union by its name. `PageProps<'groupForm'>` so has a `page` with
 * `initial` and `opensDrafts`, and `PageProps<'detail'>` one with `item`.
 */
type PageProps<Name extends ActivityPage['name']> = PanelPageProps<
  MyActivities,
  ActivityPage,
  PageNamed<ActivityPage, Name>
>;

/**
 * Nothing is asked before the form opens, because `NewActivity` has already asked for '4' before
 * it opens this intro.
 */
export function ReduceIntro({ panel: way }: PageProps<'reduceIntro'>) {
  return (
    <PromotionIntroPage
      intro={REDUCE_INTRO}
      onCreate={() => way.replace({ name: 'reduceForm' })}
      onClose={way.back}
    />
  );
}

export function ReduceForm({ model: activities, panel: way }: PageProps<'reduceForm'>) {
  const { businessCode, groveKeeper } = useAccountRoles();
  const shop = { businessCode, groveKeeper };
  return <ShopReduceCreateModal {...activities.hostOf(way)} {...shop} />;
}

/**
 * The question comes at the button and not before the intro, so a merchant can read about coupons
 * without being allowed to make one.
 */
export function CouponIntro({ model: activities, panel: way }: PageProps<'couponIntro'>) {
  const { asking } = useStore(activities.questions.store);
  // `mayBegin` answers false also when the merchant has gone elsewhere in the meantime. A late yes
  // therefore can't put the form in place of a page that was left.
  async function create() {
    if (await activities.mayBegin('6', way)) way.replace({ name: 'couponForm' });
  }
  return (
    <PromotionIntroPage
      intro={COUPON_INTRO}
      isCreating={asking === '6'}
      onCreate={create}
      onClose={way.back}
    />
  );
}

export function CouponForm({ model: activities, panel: way }: PageProps<'couponForm'>) {
  const { businessCode, groveKeeper } = useAccountRoles();
  const shop = { businessCode, groveKeeper };
  return <ShopCouponCreateModal {...activities.hostOf(way)} {...shop} />;
}

/**
 * Both ways on lead to the same form, and just the flag `opensDrafts` tells them apart.
 */
export function GroupIntro({ panel: way }: PageProps<'groupIntro'>) {
  return (
    <PromotionIntroPage
      intro={GROUP_BUY_INTRO}
      onCreate={() => way.replace({ name: 'groupForm' })}
      onOpenDraft={() => way.replace({ name: 'groupForm', opensDrafts: true })}
      onClose={way.back}
    />
  );
}

/**
 * `initial` is set when a detail sent the merchant here, and is undefined after the intro.
 */
export function GroupForm({ model: activities, panel: way, page }: PageProps<'groupForm'>) {
  const { initial, opensDrafts } = page;
  return (
    <ShopGroupCreateModal {...activities.hostOf(way)} initial={initial} opensDrafts={opensDrafts} />
  );
}

export function TimeIntro({ panel: way }: PageProps<'timeIntro'>) {
  return (
    <PromotionIntroPage
      intro={TIME_PROMO_INTRO}
      onCreate={() => way.replace({ name: 'timeForm' })}
      onOpenDraft={() => way.replace({ name: 'timeForm', opensDrafts: true })}
      onClose={way.back}
    />
  );
}

export function TimeForm({ model: activities, panel: way, page }: PageProps<'timeForm'>) {
  const { initial, opensDrafts } = page;
  return (
    <ShopTimePromoCreateModal
      {...activities.hostOf(way)}
      initial={initial}
      opensDrafts={opensDrafts}
      shopSource={useAccountRoles().goodsManagerSource}
    />
  );
}

/**
 * `takeOut` gets the id of the abandoned promotion and removes its row from the list at once,
 * without waiting for a new read.
 */
export function ActivityDetailPage({ model: activities, panel: way, page }: PageProps<'detail'>) {
  return (
    <ShopActivityDetailModal
      item={page.item}
      onClose={way.back}
      onAbandoned={() => activities.takeOut(page.item.promotion_id)}
      onOpenGroupEditor={(initial) => way.replace({ name: 'groupForm', initial })}
      onOpenTimePromoFromDetail={(initial) => way.replace({ name: 'timeForm', initial })}
    />
  );
}
