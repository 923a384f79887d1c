import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { showTip } from '../../ui/dialogs';
import { FieldButton } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { RegionStepper } from '../../ui/forms/RegionStepper';
import { SearchSheet } from '../../ui/forms/SearchSheet';
import { COLORS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { type Application, bankKey, branchKey } from './application';
import { FieldRow, TextRow } from './FieldRow';
import type { KuaiqianSettleForm } from './settleForm';

/** To which account the shop is paid. */
export function BankSection({ application }: { application: Application }) {
  const isPublicAccount = useStore(application.store, ({ form }) => form.isPublicAccount);
  const [sheet, setSheet] = useState<'bank' | 'region' | 'branch'>();
  const close = () => setSheet(undefined);
  const row = { application };
  const formNow = () => application.store.getState().form;

  function openBanks() {
    setSheet('bank');
    void application.banks.reload();
  }

  function openBranches() {
    const { bank_id, bank_branch_name } = formNow();
    if (!bank_id) {
      showTip('提示', '请先选择开户银行');
      return;
    }
    setSheet('branch');
    void application.searchBranches(bank_branch_name);
  }

  return (
    <FormSection title="1 商家银行信息">
      <FieldRow label="户名性质" isRequired>
        <RadioGroup
          options={[
            [true, '对公账户'],
            [false, '对私账户'],
          ]}
          chosen={isPublicAccount}
          onChoose={application.chooseAccountType}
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
        onPress={openBanks}
      />
      <Choice
        {...row}
        label="开户行区域（省 / 市 / 区）"
        textIn={({ bank_province_name, bank_city_name, bank_area_name }) =>
          [bank_province_name, bank_city_name, bank_area_name].filter(Boolean).join(' / ')
        }
        placeholder="请选择省 / 市 / 区"
        onPress={() => setSheet('region')}
      />
      <Choice
        {...row}
        label="支行名称"
        textIn={({ bank_branch_name }) => bank_branch_name}
        placeholder="搜索支行（请先选银行）"
        onPress={openBranches}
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

      {sheet === 'bank' && (
        <SearchSheet
          title="选择银行"
          name="银行列表"
          rows={application.banks}
          keyOf={bankKey}
          labelOf={({ bank_name, bank_id }) => bank_name || bank_id || ''}
          onPick={application.chooseBank}
          onClose={close}
        />
      )}
      {sheet === 'branch' && (
        <SearchSheet
          title="搜索支行"
          name="支行列表"
          rows={application.branches}
          keyOf={branchKey}
          labelOf={({ bank_branch_name = '' }) => bank_branch_name}
          firstKeyword={formNow().bank_branch_name}
          onSearch={application.searchBranches}
          onPick={application.chooseBranch}
          onClose={close}
        />
      )}
      {sheet === 'region' && (
        <RegionStepper onStep={application.chooseBankRegion} onClose={close} />
      )}
    </FormSection>
  );
}

interface ChoiceProps {
  application: Application;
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
  hint: { color: COLORS.textMuted, fontSize: TEXT.small },
  warning: { color: SHADE.waiting },
});
