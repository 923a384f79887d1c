import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { aptitudeAuditStatusStr, type ShopAptitude } from '../../api/shop/aptitude';
import { useActing } from '../../records/underWay';
import { DocumentCard, DocumentLine } from '../../shop/documents/DocumentCard';
import { DocumentPhoto } from '../../shop/documents/DocumentPhoto';
import { ValidityField } from '../../shop/documents/ValidityField';
import { Button } from '../../ui/Button';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { imageSourceMap } from '../../ui/images';
import { Opened } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { pickQualificationPhoto } from '../../ui/photos/photoPickers';
import { TabPage } from '../../ui/TabPage';
import { ReviewBanner } from '../shop/ReviewBanner';
import { createLicences, findLicences, LICENCES, type Licence } from './licences';

/** The licences of the shop, to be looked at and renewed. */
export function ShopAptitudeUploadScreen({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="资质上传" onBack={onBack}>
      {/* What is handed in replaces all licences, so nothing is changed before they are known. */}
      <Opened by={findLicences}>{(shop) => <LicenceForm shop={shop} onAccepted={onBack} />}</Opened>
    </TabPage>
  );
}

function LicenceForm({ shop, onAccepted }: { shop: ShopAptitude; onAccepted: () => void }) {
  const [model] = useState(() => createLicences(shop));
  useEffect(() => model.leave, [model]);
  const { business, food } = useStore(model.store);
  const isSending = useActing(LICENCES) !== undefined;
  const isReadOnly = shop.audit_status === '0';
  return (
    <>
      <FormScrollView isSaving={isSending} dragHidesKeyboard contentContainerStyle={styles.page}>
        <Text style={styles.intro}>
          <Text style={styles.strong}>上传资质</Text> 如有疑问可以联系校园经理协助
        </Text>
        {isReadOnly && <Text style={styles.review}>资质审核中，暂不能修改</Text>}
        {!isReadOnly && !!shop.objection && (
          <Text style={[styles.review, styles.refused]}>
            {aptitudeAuditStatusStr(shop.audit_status)}：{shop.objection}
          </Text>
        )}
        <ReviewBanner licences={shop.license_pending_list} />
        {[...business, ...food].map((licence) => (
          <LicenceCard
            key={licence.key}
            licence={licence}
            isReadOnly={isReadOnly}
            onRemove={() => model.remove(licence)}
          />
        ))}
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSending ? '上传中...' : '确认上传'}
          busy={isSending}
          disabled={isReadOnly}
          onPress={() => model.submit(onAccepted)}
        />
      </PageFooter>
    </>
  );
}

interface LicenceCardProps {
  licence: Licence;
  isReadOnly: boolean;
  onRemove: () => void;
}

function LicenceCard({ licence, isReadOnly, onRemove }: LicenceCardProps) {
  const { kind, store, document } = licence;
  const { name, holder: holderHint, number: numberHint } = WORDS[kind];
  const { holder, number, end } = useStore(store);
  const hasPhoto = useStore(document.store, ({ photo }) => !!photo);
  return (
    <DocumentCard
      title={name}
      aside={
        hasPhoto &&
        !isReadOnly && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`删除本条${name}`}
            onPress={onRemove}
            style={({ pressed }) => [styles.remove, pressed && styles.pressed]}
          >
            <Image source={imageSourceMap.icon_delete_activity} style={styles.removeIcon} />
          </Pressable>
        )
      }
      photos={
        <DocumentPhoto
          document={document}
          name={name}
          onPick={
            isReadOnly ? undefined : () => pickQualificationPhoto(document.add, 'shopAptitude')
          }
          style={styles.photo}
        />
      }
    >
      <DocumentLine
        name="持证单位"
        of={name}
        placeholder={holderHint}
        editable={!isReadOnly}
        value={holder}
        onChangeText={(text) => store.setState({ holder: text })}
      />
      <DocumentLine
        name="证件编号"
        of={name}
        placeholder={numberHint}
        editable={!isReadOnly}
        value={number}
        onChangeText={(text) => store.setState({ number: text })}
      />
      <ValidityField
        name="证件有效期"
        of={name}
        end={end}
        isReadOnly={isReadOnly}
        onChoose={(date) => store.setState({ end: date })}
      />
    </DocumentCard>
  );
}

const WORDS = {
  business: { name: '营业执照', holder: '请输入公司名称', number: '请输入统一社会信用代码' },
  food: { name: '许可证', holder: '请输入经营者名称', number: '请输入许可证编号' },
};

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.l },
  intro: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  strong: { color: INK.text, fontSize: TEXT.body, fontWeight: '700' },
  review: { color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
  refused: { color: SHADE.wrong },
  photo: { flex: 1 },
  remove: { width: TOUCH, height: TOUCH, alignItems: 'flex-end', justifyContent: 'center' },
  removeIcon: { width: 22, height: 22 },
  pressed: { opacity: 0.6 },
});
