import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { BankSheets } from '../../shop/bank/BankSheets';
import { FieldButton } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { AccountApplication } from './accountApplication';
import { FieldRow, TextRow } from './FieldRow';
import type { KuaiqianSettleForm } from './settleForm';

/** To which account the shop is paid. */
export function BankSection({ application }: { application: AccountApplication }) {
  const isPublicAccount = useStore(application.store, ({ form }) => form.isPublicAccount);
  const { bank } = application;
  const row = { application };

  return (
    <FormSection title="1 商家银行信息">
      <FieldRow label="户名性质" isRequired>
        <RadioGroup
          options={[
            [true, '对公账户'],
            [false, '对私账户'],
          ]}
          chosen={isPublicAccount}
          onChoose={(isPublic) => application.change({ isPublicAccount: isPublic })}
        />
        <Text style={styles.hint}>个体工商户可按实际选择「对公」「对私」结算</Text>
      </FieldRow>
      <TextRow
        {...row}
        name="pay_name"
        label="户名 / 持卡人姓名"
        isRequired
        placeholder="须与证照一致"
      />
      <TextRow
        {...row}
        name="email"
        label="商户邮箱（快钱激活）"
        isRequired
        placeholder="用于快钱通知与激活"
        keyboardType="email-address"
      />
      <TextRow
        {...row}
        name="pay_account"
        label="银行卡号"
        isRequired
        placeholder="一类借记卡 / 对公结算账户"
        keyboardType="number-pad"
      />
      <Choice
        {...row}
        label="开户银行"
        textIn={({ bank_name }) => bank_name}
        placeholder="请选择银行"
        onPress={bank.openBanks}
      />
      <Choice
        {...row}
        label="开户行区域（省 / 市 / 区）"
        textIn={({ bank_province_name, bank_city_name, bank_area_name }) =>
          [bank_province_name, bank_city_name, bank_area_name].filter(Boolean).join(' / ')
        }
        placeholder="请选择省 / 市 / 区"
        onPress={bank.openRegions}
      />
      <Choice
        {...row}
        label="支行名称"
        textIn={({ bank_branch_name }) => bank_branch_name}
        placeholder="搜索支行（请先选银行）"
        onPress={() => bank.openBranches(application.store.getState().form.bank_branch_name)}
      />
      <TextRow
        {...row}
        name="bankAddress"
        label="开户地址"
        placeholder="如证件所在地，便于银行核验"
      />
      <TextRow
        {...row}
        name="pay_mp"
        label="银行预留手机号"
        isRequired
        placeholder="银行短信验证使用"
        keyboardType="phone-pad"
      >
        <Text style={[styles.hint, styles.warning]}>
          ⚠ 如非本人手机号请修改，银行短信验证需此号码
        </Text>
      </TextRow>

      <BankSheets choice={bank} bankTitle="选择银行" branchTitle="搜索支行" />
    </FormSection>
  );
}

interface ChoiceProps {
  application: AccountApplication;
  label: string;
  /** What was chosen. */
  textIn: (form: KuaiqianSettleForm) => string;
  placeholder: string;
  onPress: () => void;
}

function Choice({ application, label, textIn, placeholder, onPress }: ChoiceProps) {
  const text = useStore(application.store, ({ form }) => textIn(form));
  return (
    <FieldRow label={label} isRequired>
      <View style={styles.choice}>
        <FieldButton
          accessibilityLabel={`${label}，${text || placeholder}`}
          text={text}
          placeholder={placeholder}
          onPress={onPress}
          style={styles.choiceText}
        />
      </View>
    </FieldRow>
  );
}

const styles = StyleSheet.create({
  choice: { marginVertical: -SPACE.s },
  choiceText: { textAlign: 'left' },
  hint: { color: INK.secondary, fontSize: TEXT.small },
  warning: { color: SHADE.waiting },
});
