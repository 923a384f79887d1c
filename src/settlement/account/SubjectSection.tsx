import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { FormSection } from '../../ui/forms/FormSection';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import { TextLink } from '../../ui/TextLink';
import type { AccountApplication } from './accountApplication';
import { FieldRow, FormPhoto, PhotoRow, TextRow } from './FieldRow';

/** Who runs the shop, with identity card and licence. */
export function SubjectSection({ application }: { application: AccountApplication }) {
  const isPublicAccount = useStore(application.store, ({ form }) => form.isPublicAccount);
  const synced = useStore(application.store, (state) => state.synced);
  const row = { application };
  return (
    <FormSection title="2 用户主体资料">
      <FieldRow label="主体类型" isRequired isSynced={synced.has('merchantName')}>
        <Text style={styles.fixed}>个体工商户</Text>
      </FieldRow>
      <TextRow {...row} name="legalName" label="经营 / 法人姓名" isRequired />
      <TextRow {...row} name="merchantName" label="主体名称 / 商户名称" isRequired />
      <TextRow
        {...row}
        name="merchantConstraintBusiness"
        label="经营范围"
        isRequired
        placeholder="与证照一致"
      />
      <TextRow
        {...row}
        name="merchantAreaCode"
        label="经营地所在区代码"
        isRequired
        placeholder="6 位行政区划代码，可与门店区划一致"
        keyboardType="number-pad"
      />
      <TextRow {...row} name="merchantAddress" label="详细经营地址" />
      <FieldRow label="证件类型" isRequired>
        <Text style={styles.fixed}>中华人民共和国居民身份证</Text>
      </FieldRow>
      <FieldRow label="身份证照片" isRequired isSynced={synced.has('idFront')}>
        <View style={styles.sides}>
          <FormPhoto {...row} photo="idFront" hint="人像页" style={styles.side} />
          <FormPhoto {...row} photo="idBack" hint="国徽页" style={styles.side} />
        </View>
        <NewCardLink {...row} />
      </FieldRow>
      <TextRow
        {...row}
        name="idCardName"
        label="证件名称"
        isRequired
        placeholder="上传身份证后自动识别，可修改"
      />
      <TextRow
        {...row}
        name="idCardNumber"
        label="证件号"
        isRequired
        placeholder="上传身份证后自动识别，可修改"
      />
      <TextRow
        {...row}
        name="idCardBeginDate"
        label="证件有效期起"
        isRequired
        placeholder="yyyy-MM-dd，上传国徽页后自动识别"
      />
      <TextRow
        {...row}
        name="idCardExpireDate"
        label="证件有效期至"
        isRequired
        placeholder="yyyy-MM-dd 或「长期」"
      />
      <TextRow {...row} name="businessRegno" label="营业执照编号（统一社会信用代码）" isRequired />
      <PhotoRow {...row} photo="licence" isRequired hint="请上传清晰彩色扫描件或照片" />
      <TextRow
        {...row}
        name="licenseHandleDate"
        label="执照发证日期"
        placeholder="yyyy-MM-dd，选填"
      />
      <TextRow
        {...row}
        name="licenseCancelDate"
        label="执照有效期至"
        placeholder="yyyy-MM-dd 或填「长期」，选填"
      />
      <PhotoRow
        {...row}
        photo="accountProof"
        isRequired={isPublicAccount}
        hint="对公必填，对私可略"
      />
      <TextRow
        {...row}
        name="mobile"
        label="法人 / 经办手机号"
        isRequired
        keyboardType="phone-pad"
      />
    </FormSection>
  );
}

function NewCardLink({ application }: { application: AccountApplication }) {
  return (
    <View style={styles.link}>
      <TextLink
        label="重新上传身份证"
        onPress={() => pickPhotoFromAlbumOrCamera(application.photos.idFront.add)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  /** As high as what is typed into the other rows looks. */
  fixed: { lineHeight: 28, color: INK.text, fontSize: TEXT.body },
  sides: { flexDirection: 'row', gap: SPACE.m },
  side: { flex: 1 },
  link: { alignItems: 'flex-start' },
});
