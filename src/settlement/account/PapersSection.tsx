import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { FormSection } from '../../ui/forms/FormSection';
import { TextLink } from '../../ui/TextLink';
import type { AccountApplication } from './accountApplication';
import { PhotoRow } from './FieldRow';
import {
  openKuaiqianOpenWillConfirmationV3,
  openKuaiqianPersonalSettleAuthTemplate,
} from './paperTemplates';

/** What the merchant signs on paper. */
export function PapersSection({ application }: { application: AccountApplication }) {
  const isPublicAccount = useStore(application.store, ({ form }) => form.isPublicAccount);
  const [isDownloading, setIsDownloading] = useState(false);

  async function download(open: () => Promise<boolean>) {
    setIsDownloading(true);
    await open();
    setIsDownloading(false);
  }

  const template = (name: string, open: () => Promise<boolean>) => (
    <View style={styles.link}>
      <TextLink
        label={isDownloading ? '正在下载…' : '点击下载模版'}
        accessibilityRole="link"
        accessibilityLabel={`下载${name}模板`}
        accessibilityHint="从服务器下载 Word 模板"
        disabled={isDownloading}
        onPress={() => download(open)}
      />
    </View>
  );

  return (
    <FormSection title="4 补充材料">
      <PhotoRow application={application} photo="lease" hint="租赁合同或产权证，用于核验经营场所" />
      <PhotoRow
        application={application}
        photo="openWill"
        isRequired={isPublicAccount}
        hint={isPublicAccount ? '法人签字后拍照上传；对公必填' : '法人签字后拍照上传；对私选填'}
      >
        {template('开户意愿确认函', openKuaiqianOpenWillConfirmationV3)}
      </PhotoRow>
      {!isPublicAccount && (
        <PhotoRow
          application={application}
          photo="personalAuth"
          isRequired
          help="个人信息单独同意授权书：需要先下载模板文件，打印出来让商家签字并加盖手印后，再拍照或扫描上传"
          hint="签字并加盖手印后拍照或扫描上传；对私必填"
        >
          {template('个人信息结算授权书', openKuaiqianPersonalSettleAuthTemplate)}
        </PhotoRow>
      )}
    </FormSection>
  );
}

const styles = StyleSheet.create({ link: { alignItems: 'flex-start' } });
