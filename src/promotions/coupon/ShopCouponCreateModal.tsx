import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getAccountRoles, getReduceCreateUiMode } from '../../api/accounts/accountRoles';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { FieldCard } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { TabPage } from '../../ui/TabPage';
import { ActivityPeriodField } from '../kit/ActivityPeriodField';
import { AgreementTick } from '../kit/AgreementTick';
import { FormHint } from '../kit/FormHint';
import { PromotionConfigIntro } from '../kit/PromotionConfigIntro';
import { PromotionFormBody } from '../kit/PromotionFormBody';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import type { PromotionFormHost } from '../kit/promotionFormHost';
import { ShopCreateSuccessLayer } from '../kit/ShopCreateSuccessLayer';
import { TitleValueRow } from '../kit/TitleValueRow';
import { CouponCard } from './CouponCard';
import { CouponTier } from './CouponTier';
import { COUPONS, createCouponForm, MAX_COUPONS } from './couponForm';
import { couponUsers } from './couponOptions';

interface ShopCouponCreateModalProps extends PromotionFormHost {
  businessCode: string;
  groveKeeper: string;
}

/** Makes coupons that customers take when they come to the shop's page. */
export function ShopCouponCreateModal({
  businessCode,
  groveKeeper,
  ...host
}: ShopCouponCreateModalProps) {
  const [form] = useState(() => createCouponForm(host));
  useEffect(() => awaitPromotionConfig((config) => form.change({ config })), [form]);
  const { period, coupons, forUser, isAgreed, config, outcome } = useStore(form.store);
  const isPublishing = useActing(COUPONS) !== undefined;
  if (outcome) return <ShopCreateSuccessLayer {...host} outcome={outcome} />;

  const roles = getAccountRoles({ business_code: businessCode, grove_keeper: groveKeeper });
  const layout = getReduceCreateUiMode(roles);
  const shop = { layout, businessCode };
  const whenItRuns = (
    <ActivityPeriodField period={period} onChange={(picked) => form.change({ period: picked })} />
  );
  const footer = (
    <>
      <AgreementTick isAgreed={isAgreed} onChange={(agreed) => form.change({ isAgreed: agreed })} />
      <Button
        label={isPublishing ? '提交中…' : '确认创建'}
        busy={isPublishing}
        onPress={() => form.confirm(shop)}
      />
    </>
  );
  return (
    <TabPage title="活动创建" onBack={host.onClose}>
      <PromotionFormBody on={COUPONS} footer={footer}>
        {layout === 'detailed' ? (
          <>
            <PromotionConfigIntro actConfig={config} />
            <FormHint>店内领券请结合客单价设置门槛与面额；提交前请确认活动时间与发行量。</FormHint>
            <FormSection title="基础设置">{whenItRuns}</FormSection>
            <FormSection title="优惠券设置">
              {coupons.map((coupon, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: coupons may be equal and never change places
                <CouponTier key={index} form={form} coupon={coupon} index={index} />
              ))}
              <TitleValueRow
                label="领券适用人群"
                items={couponUsers(config)}
                value={forUser}
                onChange={(value) => form.change({ forUser: value })}
              />
            </FormSection>
          </>
        ) : (
          <>
            <FieldCard>{whenItRuns}</FieldCard>
            {coupons.map((coupon, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: coupons may be equal and never change places
              <CouponCard key={index} form={form} coupon={coupon} index={index} />
            ))}
            <Button
              label={`添加优惠券${coupons.length}/${MAX_COUPONS.grouped}`}
              look="outlined"
              onPress={() => form.addCoupon('grouped')}
            />
          </>
        )}
      </PromotionFormBody>
    </TabPage>
  );
}
