import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import type { FinanceModel } from '../../api/settlement/settlementAccount';
import { useActing } from '../../records/underWay';
import { useAccount } from '../../shop/account';
import { BankSheets } from '../../shop/bank/BankSheets';
import { showOptions } from '../../ui/actionSheet';
import { Button } from '../../ui/Button';
import { Field, FieldBlock, FieldButton, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { Opened } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { BANK_ACCOUNT, createBankAccount, findBankAccount } from './bankAccount';

/** 我的收款账户: the bank account to which the platform pays the shop. */
export function SaasBankAccountScreen({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="绑定收款账户" onBack={onBack}>
      <Opened by={findBankAccount}>
        {(account) => <BankAccountForm known={account} onSaved={onBack} />}
      </Opened>
    </TabPage>
  );
}

const ACCOUNT_TYPES: Readonly<Record<string, string>> = { 1: '公司', 2: '个人' };

function BankAccountForm({ known, onSaved }: { known: FinanceModel; onSaved: () => void }) {
  const [account] = useState(() => createBankAccount(known));
  const form = useStore(account.store);
  const submitText = useAccount()?.saas_bank_status === '1' ? '确认修改' : '确认提交';
  const isSaving = useActing(BANK_ACCOUNT) !== undefined;
  const { place, change } = account;
  const region = [form.bank_province_name, form.bank_city_name, form.bank_area_name]
    .join('')
    .trim();

  function askType() {
    const options = Object.entries(ACCOUNT_TYPES).map(([account_type, label]) => ({
      label,
      isChosen: account_type === form.account_type,
      onPress: () => change({ account_type }),
    }));
    showOptions('请选择账户类型', options);
  }

  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <FieldCard>
          <Choice name="账户类型" text={ACCOUNT_TYPES[form.account_type ?? '']} onPress={askType} />
          <FieldBlock name="账户名称">
            <FieldInput
              accessibilityLabel="账户名称"
              placeholder="请填写账户名称"
              maxLength={33}
              multiline
              value={form.pay_name}
              style={[styles.whole, styles.lines]}
              onChangeText={(typed) => change({ pay_name: typed.replace(/\n/g, '') })}
            />
          </FieldBlock>
          <FieldBlock name="银行卡号">
            <FieldInput
              accessibilityLabel="银行卡号"
              placeholder="请填写银行卡号"
              keyboardType="number-pad"
              maxLength={85}
              value={form.bank_account_encryption}
              style={styles.whole}
              onChangeText={(typed) => change({ bank_account_encryption: typed })}
            />
          </FieldBlock>
          <Choice name="银行名称" text={form.bank_name} onPress={place.openBanks} />
          <Choice name="开户行地区" text={region} onPress={place.openRegions} />
          <Choice
            name="支行全称"
            text={form.bank_branch_name}
            onPress={() => place.openBranches()}
          />
          <Field name="支行行号">
            <Text
              accessibilityLabel={`支行行号，${form.bank_no || '未选择'}`}
              style={[styles.number, !form.bank_no && styles.nothing]}
            >
              {form.bank_no || '支行行号'}
            </Text>
          </Field>
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '提交中...' : submitText}
          accessibilityLabel={isSaving ? '正在保存收款账户' : `${submitText}收款账户`}
          busy={isSaving}
          onPress={() => account.save(onSaved)}
        />
      </PageFooter>
      <BankSheets choice={place} bankTitle="选择开户行" branchTitle="选择支行" />
    </>
  );
}

interface ChoiceProps {
  name: string;
  text?: string;
  onPress: () => void;
}

function Choice({ name, text, onPress }: ChoiceProps) {
  return (
    <Field name={name}>
      <FieldButton
        accessibilityLabel={`${name}，当前 ${text || '未选择'}`}
        text={text}
        placeholder="请选择"
        onPress={onPress}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m },
  /** No digit and no word is out of sight. */
  whole: { marginVertical: -SPACE.s, textAlign: 'left' },
  lines: { paddingVertical: SPACE.m },
  number: { color: INK.text, fontSize: TEXT.body, textAlign: 'right' },
  nothing: { color: INK.placeholder },
});
