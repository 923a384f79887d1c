import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { showOptions } from '../../ui/actionSheet';
import { Button } from '../../ui/Button';
import { Field, FieldBlock, FieldButton, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { PhotoCard } from '../../ui/photos/PhotoCard';
import { pickQualificationPhoto } from '../../ui/photos/photoPickers';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { PREMIUM_CHOICES, SWITCHING, WHO_PAYS, ZSD_CERTIFICATE_TYPES } from './certificate';
import type { Insurance, InsurancePages } from './insurance';

/** The shop names its certificate, and is insured. */
export function CertificatePage({ model, panel }: PanelPageProps<Insurance, InsurancePages>) {
  const { certificate } = model;
  const { type, number, premium, config } = useStore(certificate.store);
  const isSending = useActing(SWITCHING) !== undefined;
  useEffect(() => void certificate.load(), [certificate]);

  const typeName = nameOf(ZSD_CERTIFICATE_TYPES, type);
  const premiumName = nameOf(PREMIUM_CHOICES, premium);
  const premiumTitle = config?.title || '顾客是否承担保费';

  return (
    <TabPage title="准时达" onBack={panel.back}>
      <FormScrollView isSaving={isSending} contentContainerStyle={styles.page}>
        <FieldCard>
          <Field name="主体类型">
            <FieldButton
              accessibilityLabel={`主体类型，当前 ${typeName}`}
              text={typeName}
              placeholder=""
              onPress={() =>
                choose('请选择主体类型', ZSD_CERTIFICATE_TYPES, type, (code) =>
                  certificate.change({ type: code }),
                )
              }
            />
          </Field>
          <FieldBlock name="证件照片">
            <PhotoCard
              name="证件照片"
              hint="点击上传"
              photo={certificate.photo}
              pick={(onUri) => pickQualificationPhoto(onUri)}
              style={styles.photo}
            />
          </FieldBlock>
          <FieldBlock name="证件编号">
            <FieldInput
              accessibilityLabel="证件编号"
              accessibilityHint="上传证件照片后可自动识别，也可手动填写"
              placeholder="请输入证件编号"
              autoCapitalize="characters"
              style={styles.number}
              value={number}
              onChangeText={(typed) => certificate.change({ number: typed })}
            />
          </FieldBlock>
          {config?.is_show && (
            <Field name={premiumTitle}>
              <FieldButton
                accessibilityLabel={`${premiumTitle}，当前 ${premiumName}`}
                text={premiumName}
                placeholder=""
                onPress={() =>
                  choose(WHO_PAYS, PREMIUM_CHOICES, premium, certificate.choosePremium)
                }
              />
            </Field>
          )}
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label="确认提交"
          accessibilityLabel={isSending ? '正在提交认证' : '确认提交准时达认证'}
          busy={isSending}
          onPress={() => certificate.submit(panel.back)}
        />
      </PageFooter>
    </TabPage>
  );
}

interface Choice<Code> {
  code: Code;
  name: string;
}

function nameOf<Code>(choices: readonly Choice<Code>[], chosen: Code): string {
  return choices.find(({ code }) => code === chosen)?.name ?? '';
}

function choose<Code>(
  title: string,
  choices: readonly Choice<Code>[],
  chosen: Code,
  onChoose: (code: Code) => void,
): void {
  showOptions(
    title,
    choices.map(({ code, name }) => ({
      label: name,
      isChosen: code === chosen,
      onPress: () => onChoose(code),
    })),
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m },
  photo: { height: 160 },
  number: { textAlign: 'left' },
});
