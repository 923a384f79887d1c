import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getAccountRoles, getReduceCreateUiMode } from '../../api/accounts/accountRoles';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import { useActing } from '../../records/underWay';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { Field, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { TabPage } from '../../ui/TabPage';
import { ActivityPeriodField } from '../kit/ActivityPeriodField';
import { AgreementTick } from '../kit/AgreementTick';
import { CycleEditor } from '../kit/CycleEditor';
import { FormHint } from '../kit/FormHint';
import { PromotionConfigIntro } from '../kit/PromotionConfigIntro';
import { PromotionFormBody } from '../kit/PromotionFormBody';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import type { PromotionFormHost } from '../kit/promotionFormHost';
import { REDUCE_RULE_TEXT } from '../kit/promotionTexts';
import { ShopCreateSuccessLayer } from '../kit/ShopCreateSuccessLayer';
import { ReduceTierRow } from './ReduceTierRow';
import { createReduceForm, REDUCE } from './reduceForm';

interface ShopReduceCreateModalProps extends PromotionFormHost {
  businessCode: string;
  groveKeeper: string;
}

/** Makes a 满减: orders from so much on cost so much less. */
export function ShopReduceCreateModal({
  businessCode,
  groveKeeper,
  ...host
}: ShopReduceCreateModalProps) {
  const [form] = useState(() => createReduceForm(host));
  const { name, period, cycle, tiers, isAgreed, outcome } = useStore(form.store);
  const isPublishing = useActing(REDUCE) !== undefined;
  if (outcome) return <ShopCreateSuccessLayer {...host} outcome={outcome} />;

  const roles = getAccountRoles({ business_code: businessCode, grove_keeper: groveKeeper });
  const isGrouped = getReduceCreateUiMode(roles) === 'grouped';
  const colon = isGrouped ? ':' : '';
  const footer = (
    <>
      <AgreementTick isAgreed={isAgreed} onChange={(agreed) => form.change({ isAgreed: agreed })} />
      <Button
        label={isPublishing ? '提交中…' : '确认创建'}
        busy={isPublishing}
        onPress={form.confirm}
      />
    </>
  );
  return (
    <TabPage
      title="添加满减活动"
      onBack={host.onClose}
      rightButton={<BarButton label="说明" onPress={() => showTip('', REDUCE_RULE_TEXT)} />}
    >
      <PromotionFormBody on={REDUCE} footer={footer}>
        {!isGrouped && <ServiceTexts />}
        <FormHint>同类满减活动在未结束前仅可创建一个；请确认活动时间与满减梯度后再提交。</FormHint>
        <FormSection title="基础设置">
          <Field name={`活动名称${colon}`}>
            <FieldInput
              accessibilityLabel="活动名称"
              placeholder="将展示在首页商家列表"
              value={name}
              onChangeText={(typed) => form.change({ name: typed })}
            />
          </Field>
          <ActivityPeriodField
            name={`活动时间${colon}`}
            period={period}
            onChange={(picked) => form.change({ period: picked })}
          />
          <CycleEditor cycle={cycle} onChange={(changed) => form.change({ cycle: changed })} />
        </FormSection>
        <FormSection title="满减设置">
          {tiers.map((tier, index) => (
            <ReduceTierRow
              // biome-ignore lint/suspicious/noArrayIndexKey: tiers may be equal and never change places
              key={index}
              form={form}
              tier={tier}
              index={index}
              isGrouped={isGrouped}
            />
          ))}
        </FormSection>
      </PromotionFormBody>
    </TabPage>
  );
}

function ServiceTexts() {
  const [config, setConfig] = useState<PromotionActConfig>();
  useEffect(() => awaitPromotionConfig(setConfig), []);
  return <PromotionConfigIntro actConfig={config} />;
}
