import { useStore } from 'zustand';
import { PromotionIntroPage } from '../../promotions/kit/PromotionIntroPage';
import { useActing } from '../../ui/act';
import { ComingPage } from '../../ui/ComingPage';
import { COUPON_INTRO } from './couponIntro';
import { CREATING, type MyActivities } from './myActivities';

/** The intros, forms and details over the panel. Each is made anew for each opening. */
export function ActivityLayers({ activities }: { activities: MyActivities }) {
  const layer = useStore(activities.store, (state) => state.layer);
  const asking = useActing(CREATING);
  if (!layer) return null;

  const host = activities.hostOf(layer);
  switch (layer.name) {
    case 'couponIntro':
      return (
        <PromotionIntroPage
          intro={COUPON_INTRO}
          isCreating={asking === '6'}
          onCreate={() => activities.openIfAllowed('6', { name: 'couponForm' })}
          onClose={host.onClose}
        />
      );
    default:
      return <ComingPage title="活动" onBack={host.onClose} />;
  }
}
