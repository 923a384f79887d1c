import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../ui/act';
import { Button } from '../../ui/Button';
import { Field, FieldInput } from '../../ui/Field';
import { SPACE } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { ActivityPeriodField } from '../kit/ActivityPeriodField';
import { AgreementTick } from '../kit/AgreementTick';
import { CycleEditor } from '../kit/CycleEditor';
import { FormSection } from '../kit/FormSection';
import { PromotionFormBody } from '../kit/PromotionFormBody';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import type { PromotionFormHost } from '../kit/promotionFormHost';
import { MAX_GROUP_TIERS } from '../kit/promotionLimits';
import { RulesBanner } from '../kit/RulesBanner';
import { SavedPromotionPage } from '../kit/SavedPromotionPage';
import { ShopCreateSuccessLayer } from '../kit/ShopCreateSuccessLayer';
import type { PromotionEditHandOff } from '../kit/savedPromotion';
import { GroupBuyAudience } from './GroupBuyAudience';
import { GroupTierRow } from './GroupTierRow';
import { createGroupBuyForm, type GroupBuyForm, SAVING_GROUP_BUY } from './groupBuyForm';

interface ShopGroupCreateModalProps extends PromotionFormHost {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
}

/** Makes a group-buy, or changes, copies or goes on with one: customers who order together pay less. */
export function ShopGroupCreateModal({ initial, opensDrafts, ...host }: ShopGroupCreateModalProps) {
  const [form] = useState(() =>
    createGroupBuyForm({ initial, opensDrafts, onSuccess: host.onSuccess }),
  );
  useEffect(() => awaitPromotionConfig((config) => form.change({ config })), [form]);
  const { name, period, cycle, tiers, outcome } = useStore(form.store);
  if (outcome) return <ShopCreateSuccessLayer {...host} outcome={outcome} />;

  return (
    <SavedPromotionPage saved={form.saved} draftType="12" onClose={host.onClose}>
      <PromotionFormBody footer={<Footer form={form} />}>
        <RulesBanner />
        <FormSection title="活动基础信息设置">
          <Field name="活动名称" isRequired>
            <FieldInput
              accessibilityLabel="活动名称"
              placeholder="将展示在首页商家列表"
              value={name}
              onChangeText={(typed) => form.change({ name: typed })}
            />
          </Field>
          <ActivityPeriodField
            period={period}
            onChange={(picked) => form.change({ period: picked })}
          />
          <CycleEditor cycle={cycle} onChange={(changed) => form.change({ cycle: changed })} />
        </FormSection>
        <GroupBuyAudience form={form} />
        <FormSection
          title="设置促销档位"
          aside={
            tiers.length < MAX_GROUP_TIERS && <TextLink label="添加档位" onPress={form.addTier} />
          }
        >
          {tiers.map((tier, index) => (
            <GroupTierRow
              // biome-ignore lint/suspicious/noArrayIndexKey: tiers may be equal and never change places
              key={index}
              form={form}
              tier={tier}
              index={index}
              isOnly={tiers.length === 1}
            />
          ))}
        </FormSection>
      </PromotionFormBody>
    </SavedPromotionPage>
  );
}

function Footer({ form }: { form: GroupBuyForm }) {
  const isAgreed = useStore(form.store, (state) => state.isAgreed);
  const isChange = useStore(form.saved.store, ({ handOff }) => handOff?.mode === 'edit');
  const acting = useActing(SAVING_GROUP_BUY);
  const isPublishing = acting === 'publish';
  const publish = { busy: isPublishing, disabled: !!acting, onPress: form.confirm };
  return (
    <>
      <AgreementTick isAgreed={isAgreed} onChange={(agreed) => form.change({ isAgreed: agreed })} />
      {isChange ? (
        <Button label={isPublishing ? '保存中…' : '保存'} {...publish} />
      ) : (
        <View style={styles.buttons}>
          <Button
            label="保存"
            look="outlined"
            busy={acting === 'draft'}
            disabled={!!acting}
            onPress={form.saveDraft}
            style={styles.button}
          />
          <Button
            label={isPublishing ? '创建中…' : '确认创建'}
            {...publish}
            style={styles.button}
          />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
});
