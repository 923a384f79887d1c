import { useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { settings } from '../../settings';
import { useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import { showConfirm, showTip } from '../../ui/dialogs';
import { AgreementLine } from '../../ui/forms/AgreementLine';
import { imageSourceMap } from '../../ui/images';
import { PageFooter } from '../../ui/PageFooter';
import { CARD, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { openUrlSafe } from '../../ui/webPages/webPages';

interface LogoutSubPageProps {
  onLogout: () => void;
  onBack: () => void;
}

/** Asks for the account to be deleted. The platform's staff do that: the app only logs out. */
export function LogoutSubPage({ onLogout, onBack }: LogoutSubPageProps) {
  const mobile = useAccount()?.mp;
  const [isAgreed, setAgreed] = useState(false);
  return (
    <TabPage title="注销账号" onBack={onBack}>
      <ScrollView contentContainerStyle={styles.content}>
        <Image source={imageSourceMap.icon_writeOff} style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          将{mobile?.trim() || '——'}所绑定的账号注销
        </Text>
        <Text style={styles.text}>{WARNING}</Text>
        <View
          accessible
          accessibilityLabel="注销后将清空且无法找回：身份、账户与会员权益信息；交易记录"
          style={styles.card}
        >
          <Text style={styles.item}>• 身份、账户信息、会员及权益信息</Text>
          <Text style={styles.item}>• 交易记录</Text>
        </View>
        <Text style={styles.text}>
          请确保所有交易已完结且无纠纷，账户删除后的历史交易可能产生的资金退回权益等将视为自动放弃
        </Text>
      </ScrollView>
      <PageFooter>
        <AgreementLine
          text="已阅读并同意"
          accessibilityLabel="已阅读并同意账号注销协议"
          agreement="《禾嘉乐账号注销协议》"
          openLabel="查看禾嘉乐账号注销协议"
          isAgreed={isAgreed}
          onChange={setAgreed}
          onOpen={openAgreement}
        />
        <Button
          label="注销"
          accessibilityLabel="确认注销账号"
          disabled={!isAgreed}
          onPress={() => showConfirm('', '是否确认注销？', onLogout)}
        />
      </PageFooter>
    </TabPage>
  );
}

function openAgreement(): void {
  openUrlSafe(`${settings.pageHost}/theme/v1/h5/protocol/accountLogout.html`, () =>
    showTip('提示', '无法打开链接'),
  );
}

const WARNING = `友情提示，注销账号后以下信息将被清空且无法找回
注销申请成功后14日内客服会联系您核对验证您的用户信息，禾嘉乐店宜通将彻底删除您的用户信息（在此期间内您可以撤销您的注销申请）。`;

const styles = StyleSheet.create({
  content: { gap: SPACE.l, padding: SPACE.m },
  picture: { alignSelf: 'center', width: 72, height: 72, marginTop: SPACE.l },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '700', textAlign: 'center' },
  text: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 22 },
  card: { ...CARD, gap: SPACE.s, padding: SPACE.l },
  item: { color: INK.text, fontSize: TEXT.body },
});
