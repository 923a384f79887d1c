import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { PromotionBasicsFields } from '../kit/PromotionBasicsFields';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import type { PromotionFormHost } from '../kit/promotionFormHost';
import { RulesBanner } from '../kit/RulesBanner';
import { SavedPromotionFooter } from '../kit/SavedPromotionFooter';
import { SavedPromotionPage } from '../kit/SavedPromotionPage';
import { ShopCreateSuccessLayer } from '../kit/ShopCreateSuccessLayer';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { GoodsPickerPage } from './GoodsPickerPage';
import { PromotedGoods } from './PromotedGoods';
import { recoverPictures } from './recoverPictures';
import { TimePromoTerms } from './TimePromoTerms';
import { createTimePromoForm, type TimePromoFormModel } from './timePromoForm';

interface ShopTimePromoCreateModalProps extends PromotionFormHost {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
  /** The account's `goodsManagerSource`. */
  shopSource: string;
}

/**
 * Sells some dishes for less for a while, or changes, copies or goes on with such a promotion. Each
 * part of the form reads its own fields: typing in one draws none of fifty dishes anew.
 */
export function ShopTimePromoCreateModal({
  initial,
  opensDrafts,
  shopSource,
  ...host
}: ShopTimePromoCreateModalProps) {
  const [form] = useState(() => createTimePromoForm({ initial, opensDrafts, ...host }));
  const [isPicking, setIsPicking] = useState(false);
  useEffect(() => form.start(), [form]);
  useEffect(() => recoverPictures(form, shopSource), [form, shopSource]);
  useEffect(() => awaitPromotionConfig((config) => form.change({ config })), [form]);
  const outcome = useStore(form.store, (state) => state.outcome);
  if (outcome) return <ShopCreateSuccessLayer {...host} outcome={outcome} />;

  return (
    <>
      <SavedPromotionPage
        saved={form.saved}
        draftType="1"
        onClose={host.onClose}
        footer={<SavedPromotionFooter form={form} publishingText="提交中…" />}
      >
        <RulesBanner />
        <Basics form={form} />
        <TimePromoTerms form={form} />
        <PromotedGoods form={form} onPick={() => setIsPicking(true)} />
      </SavedPromotionPage>
      {isPicking && <GoodsPickerPage form={form} onClose={() => setIsPicking(false)} />}
    </>
  );
}

function Basics({ form }: { form: TimePromoFormModel }) {
  const name = useStore(form.store, (state) => state.name);
  const period = useStore(form.store, (state) => state.period);
  const cycle = useStore(form.store, (state) => state.cycle);
  return <PromotionBasicsFields basics={{ name, period, cycle }} onChange={form.change} />;
}
