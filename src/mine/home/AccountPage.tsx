import { StyleSheet, Text, View } from 'react-native';
import { useAccount } from '../../shop/account';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';

/** Who is logged in. Only a link leads here: the home has the number already. */
export function AccountPage({ onBack }: { onBack: () => void }) {
  const mobile = useAccount()?.mp;
  return (
    <TabPage title="当前账号" onBack={onBack}>
      <View
        accessible
        accessibilityLabel={`账号信息。手机号 ${mobile || '无'}。角色：门店管理员`}
        style={styles.content}
      >
        <SectionCard title="账号信息">
          <Text style={styles.line}>手机号：{mobile || '-'}</Text>
          <Text style={styles.line}>角色：门店管理员</Text>
        </SectionCard>
      </View>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACE.m },
  line: { color: INK.text, fontSize: TEXT.body, lineHeight: 24 },
});
