import { useEffect, useState } from 'react';
import { StyleSheet, Text, type TextInputProps, View } from 'react-native';
import { useStore } from 'zustand';
import { CaptchaDialogs } from '../../login/CaptchaDialogs';
import { SendCodeButton } from '../../login/SendCodeButton';
import { useActing } from '../../records/underWay';
import { useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { FieldBlock, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { Loaded } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { TabPage } from '../../ui/TabPage';
import { typedDigits } from '../../util/typed';
import { type AliPayout, aliPayout, PAYOUT_ACCOUNT } from './aliPayout';
import { payoutAccount } from './payoutAccount';

/** 支付宝账号: where the payouts of a 守苑人 go. */
export function AliPayoutPage({ onBack }: { onBack: () => void }) {
  const [payout] = useState(() => aliPayout.now);
  const isChange = useStore(payout.store, (form) => form.isChange);
  useEffect(() => void payoutAccount.load(), []);
  return (
    <>
      <TabPage title={isChange ? '修改绑定支付宝账号' : '绑定支付宝账号'} onBack={onBack}>
        <Loaded from={payoutAccount}>
          {({ pay_account }) => <PayoutForm payout={payout} bound={pay_account} onSaved={onBack} />}
        </Loaded>
      </TabPage>
      <CaptchaDialogs checkCode={payout.checkCode} />
    </>
  );
}

interface PayoutFormProps {
  payout: AliPayout;
  /** The account that receives the payouts now. */
  bound?: string;
  onSaved: () => void;
}

function PayoutForm({ payout, bound, onSaved }: PayoutFormProps) {
  useEffect(() => payout.know(bound), [payout, bound]);
  const { isChange, realName, oldAccount, account, captcha, codeSentAt } = useStore(payout.store);
  const isSaving = useActing(PAYOUT_ACCOUNT) !== undefined;
  const mobile = useAccount()?.mp ?? '';

  function sendCode() {
    if (mobile.trim()) return payout.checkCode.request();
    return showTip('提示', '手机号为空，无法发送验证码');
  }

  return (
    <>
      <SegmentRow
        segments={[
          { key: 'bind', title: '绑定模式', accessibilityLabel: '支付宝绑定模式' },
          { key: 'change', title: '修改模式', accessibilityLabel: '支付宝修改模式' },
        ]}
        selected={isChange ? 'change' : 'bind'}
        onSelect={(mode) => payout.change({ isChange: mode === 'change' })}
      />
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <FieldCard>
          <TextField
            name="真实姓名"
            accessibilityLabel="支付宝收款真实姓名"
            placeholder="请填写真实姓名"
            value={realName}
            onChangeText={(typed) => payout.change({ realName: typed })}
          />
          {isChange && (
            <TextField
              name="输入旧支付宝账号"
              accessibilityLabel="旧支付宝账号"
              placeholder="请填写旧支付宝账号"
              value={oldAccount}
              onChangeText={(typed) => payout.change({ oldAccount: typed })}
            />
          )}
          <TextField
            name={isChange ? '绑定新支付宝账号' : '绑定支付宝账号'}
            accessibilityLabel={isChange ? '新支付宝账号' : '支付宝账号'}
            placeholder="请填写支付宝账号"
            value={account}
            onChangeText={(typed) => payout.change({ account: typed })}
          />
          <TextField
            name="验证登录手机号"
            accessibilityHint="只读"
            editable={false}
            value={mobile}
            style={styles.fixed}
          />
          <FieldBlock name="验证码">
            <View style={styles.code}>
              <FieldInput
                accessibilityLabel="短信验证码"
                placeholder="请输入验证码"
                keyboardType="number-pad"
                autoComplete="one-time-code"
                value={captcha}
                clean={typedDigits}
                onChangeText={(typed) => payout.change({ captcha: typed })}
                style={[styles.left, styles.typedCode]}
              />
              <SendCodeButton checkCode={payout.checkCode} onPress={sendCode} />
            </View>
          </FieldBlock>
        </FieldCard>
        <Text
          accessibilityLabel={codeSentAt && `最近发送验证码时间 ${codeSentAt}`}
          style={styles.note}
        >
          {codeSentAt ? `最近发送时间：${codeSentAt}` : '验证码用于校验当前登录账号身份'}
        </Text>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isChange ? '确认修改' : '确认提交'}
          accessibilityLabel={isChange ? '确认修改支付宝账号' : '确认提交支付宝绑定'}
          busy={isSaving}
          onPress={() => payout.save(onSaved)}
        />
      </PageFooter>
    </>
  );
}

/** An account may be a long mail address: it stands below its name. */
function TextField({ name, style, ...input }: TextInputProps & { name: string }) {
  return (
    <FieldBlock name={name}>
      <FieldInput
        accessibilityLabel={name}
        autoCapitalize="none"
        autoCorrect={false}
        {...input}
        style={[styles.left, style]}
      />
    </FieldBlock>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  /** Its height is for the finger; to the eye it stands close to its name. */
  left: { marginVertical: -SPACE.s, textAlign: 'left' },
  fixed: { color: INK.secondary },
  code: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  typedCode: { flex: 1, minWidth: 0 },
  note: { paddingHorizontal: SPACE.l, color: INK.secondary, fontSize: TEXT.small },
});
