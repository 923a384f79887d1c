import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { FormSection } from '../../ui/forms/FormSection';
import { PromotionBasicsFields } from '../kit/PromotionBasicsFields';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import type { PromotionFormHost } from '../kit/promotionFormHost';
import { RulesBanner } from '../kit/RulesBanner';
import { SavedPromotionFooter } from '../kit/SavedPromotionFooter';
import { SavedPromotionPage } from '../kit/SavedPromotionPage';
import { ShopCreateSuccessLayer } from '../kit/ShopCreateSuccessLayer';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { GroupBuyAudience } from './GroupBuyAudience';
import { GroupTierRow } from './GroupTierRow';
import { createGroupBuyForm } from './groupBuyForm';

interface ShopGroupCreateModalProps extends PromotionFormHost {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
}

/** Makes a group-buy, or changes, copies or goes on with one: customers who order together pay less. */
export function ShopGroupCreateModal({ initial, opensDrafts, ...host }: ShopGroupCreateModalProps) {
  const [form] = useState(() => createGroupBuyForm({ initial, opensDrafts, ...host }));
  useEffect(() => awaitPromotionConfig((config) => form.change({ config })), [form]);
  const state = useStore(form.store);
  const { tiers, outcome } = state;
  if (outcome) return <ShopCreateSuccessLayer {...host} outcome={outcome} />;

  return (
    <SavedPromotionPage
      saved={form.saved}
      draftType="12"
      onClose={host.onClose}
      footer={<SavedPromotionFooter form={form} publishingText="创建中…" />}
    >
      <RulesBanner />
      <PromotionBasicsFields basics={state} onChange={form.change} />
      <GroupBuyAudience form={form} />
      <FormSection title="设置促销档位">
        {tiers.map((tier, index) => (
          <GroupTierRow
            // biome-ignore lint/suspicious/noArrayIndexKey: tiers may be equal and never change places
            key={index}
            form={form}
            tier={tier}
            index={index}
            count={tiers.length}
          />
        ))}
      </FormSection>
    </SavedPromotionPage>
  );
}
