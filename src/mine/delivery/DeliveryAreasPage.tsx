import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { useActing } from '../../records/underWay';
import { accountToEdit } from '../../shop/editAccount';
import { Button } from '../../ui/Button';
import { Field, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { FormSection } from '../../ui/forms/FormSection';
import { Opened } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { AREAS, createDeliveryAreas, type DeliveryAreas, MOST_TIERS } from './deliveryAreas';

interface DeliveryAreasPageProps {
  onDraw: (areas: DeliveryAreas, tier: number) => void;
  onBack: () => void;
}

/** 设置配送区域: the least that is delivered, and the tiers with their fees. */
export function DeliveryAreasPage({ onDraw, onBack }: DeliveryAreasPageProps) {
  return (
    <TabPage title="设置配送区域" onBack={onBack}>
      <Opened by={() => accountToEdit(AREAS)}>
        {(shop) => <AreasForm shop={shop} onDraw={onDraw} />}
      </Opened>
    </TabPage>
  );
}

interface AreasFormProps extends Pick<DeliveryAreasPageProps, 'onDraw'> {
  shop: AccountInfo;
}

function AreasForm({ shop, onDraw }: AreasFormProps) {
  const [areas] = useState(() => createDeliveryAreas(shop));
  const { threshold, tiers } = useStore(areas.store);
  const isSaving = useActing(AREAS) !== undefined;
  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <FieldCard>
          <Field name="起送价 (元)">
            <FieldInput
              accessibilityLabel="起送价（元）"
              placeholder="请输入起送价"
              keyboardType="decimal-pad"
              value={threshold}
              onChangeText={areas.setThreshold}
            />
          </Field>
        </FieldCard>
        {tiers.map(({ range, delivery_fee }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a tier stays where it is
          <FormSection key={index} title={range}>
            <Field name="配送费 (元)">
              <FieldInput
                accessibilityLabel={`${range} 配送费（元）`}
                placeholder="请输入配送费"
                keyboardType="decimal-pad"
                value={delivery_fee}
                onChangeText={(typed) => areas.setFee(index, typed)}
              />
            </Field>
            <Button
              look="text"
              label="绘制范围"
              accessibilityLabel={`${range}，在地图上绘制配送范围`}
              onPress={() => onDraw(areas, index)}
            />
          </FormSection>
        ))}
        {tiers.length < MOST_TIERS && (
          <Button
            look="outlined"
            label="添加..."
            accessibilityLabel="添加配送范围档位"
            onPress={areas.addTier}
          />
        )}
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '提交中...' : '确认提交'}
          accessibilityLabel={isSaving ? '配送区域提交中' : '确认提交配送区域'}
          busy={isSaving}
          onPress={areas.save}
        />
      </PageFooter>
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.l },
});
