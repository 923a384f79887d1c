import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { FlowButton } from '../../ui/onboardingKit/FlowButton';
import { OnboardingPageLayout } from '../../ui/onboardingKit/OnboardingPageLayout';
import { OnboardingProgressCard } from '../../ui/onboardingKit/OnboardingProgressCard';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { RoundedInput } from '../../ui/onboardingKit/RoundedInput';
import { SHADE, SPACE, TEXT } from '../../ui/palette';
import { PhotoRow } from '../../ui/photos/PhotoRow';
import { pickStoreFacadePhotos } from '../../ui/photos/photoPickers';
import { MOST_FACADE_PHOTOS } from './draft';
import { STEP_TOTAL } from './steps';
import { createStoreModel, phoneErrorOf, type StoreResult } from './storeModel';

interface StoreStepProps {
  defaultName: string;
  defaultAddress: string;
  defaultTel: string;
  defaultFacadeUris: readonly string[];
  /** The step waits until this has ended. */
  onNext: (store: StoreResult) => Promise<unknown>;
  onBack: () => void;
}

/** Step 2: the store. */
export function StoreStep({ onBack, ...inputs }: StoreStepProps) {
  const [model] = useState(() => createStoreModel(inputs));
  const state = useStore(model.store);
  const { name, address, phone, photos, isUploading } = state;
  const phoneError = phoneErrorOf(state);

  return (
    <OnboardingPageLayout
      navTitle="新建门店"
      onBack={onBack}
      scroll
      busy={isUploading}
      footer={
        <>
          <FlowButton
            title={isUploading ? '上传中…' : '下一步'}
            trailingArrow={!isUploading}
            busy={isUploading}
            disabled={phoneError !== undefined}
            onPress={model.submit}
          />
          <FlowButton title="返回上一步" variant="outline" onPress={onBack} />
        </>
      }
    >
      <OnboardingProgressCard
        stepTitle="第 2 步 · 新建门店"
        subtitle="填写门店基本信息，上传门头实景照"
        stepIndex={2}
        stepTotal={STEP_TOTAL}
      />
      <Text style={styles.instruction}>
        填写店名、精确地址、电话，上传至少 1 张门头照。信息与证照、门头一致，审核更快
      </Text>
      <RoundedInput
        accessibilityLabel="门店名称"
        placeholder="门店名称"
        value={name}
        onChangeText={model.typeName}
      />
      <RoundedInput
        accessibilityLabel="门店详细地址"
        placeholder="门店详细地址"
        multiline
        submitBehavior="blurAndSubmit"
        value={address}
        onChangeText={model.typeAddress}
      />
      <RoundedInput
        accessibilityLabel="门店联系电话"
        accessibilityHint="请输入11位中国大陆手机号"
        placeholder="门店联系电话"
        keyboardType="phone-pad"
        value={phone}
        onChangeText={model.typePhone}
        containerStyle={phoneError !== undefined && styles.wrongField}
      />
      {phoneError !== undefined && (
        <Text accessibilityLiveRegion="polite" style={styles.error}>
          {phoneError}
        </Text>
      )}
      <Text
        accessibilityLabel="该号码将同时作为门店客服电话对顾客展示，请填写常用可接听号码"
        style={styles.note}
      >
        该号码将同时作为 门店客服电话 对顾客展示，请填写常用可接听号码。
      </Text>
      <Text style={styles.photosLabel}>门头实景照（可选 1～5 张，至少 1 张）</Text>
      <Text style={styles.counter}>
        已选 {photos.length}/{MOST_FACADE_PHOTOS} 张，轻点缩略图可删除；不足 5 张可继续添加
      </Text>
      <PhotoRow
        uris={photos}
        most={MOST_FACADE_PHOTOS}
        addLabel="添加门头照"
        onAdd={() => pickStoreFacadePhotos(MOST_FACADE_PHOTOS - photos.length, model.addPhotos)}
        onRemove={model.removePhoto}
      />
    </OnboardingPageLayout>
  );
}

const styles = StyleSheet.create({
  instruction: {
    marginBottom: SPACE.m,
    fontSize: TEXT.body,
    lineHeight: 22,
    color: ONBOARDING.textSecondary,
  },
  wrongField: { marginBottom: SPACE.xs, borderWidth: 1, borderColor: SHADE.wrong },
  error: { marginBottom: SPACE.m, fontSize: TEXT.small, color: SHADE.wrong },
  note: {
    marginBottom: SPACE.l,
    padding: SPACE.m,
    borderRadius: ONBOARDING.radiusS,
    backgroundColor: ONBOARDING.warningBg,
    fontSize: TEXT.small,
    lineHeight: 19,
    color: '#7A5C00',
  },
  photosLabel: { fontSize: TEXT.body, fontWeight: '600', color: ONBOARDING.text },
  counter: {
    marginTop: SPACE.xs,
    marginBottom: SPACE.m,
    fontSize: TEXT.small,
    lineHeight: 19,
    color: ONBOARDING.textSecondary,
  },
});
