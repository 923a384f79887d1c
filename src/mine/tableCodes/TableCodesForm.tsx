import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { ScanTableItem } from '../../api/shop/tableCodes';
import type { Rows } from '../../records/rows';
import { useActing } from '../../records/underWay';
import { useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import type { CleanInputProps } from '../../ui/forms/CleanInput';
import { Field, FieldBlock, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { Opened } from '../../ui/Loaded';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { PageFooter } from '../../ui/PageFooter';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { typedDigits } from '../../util/typed';
import { codesToEdit, createTableCodesForm } from './codesForm';

interface TableCodesFormProps {
  entries: Rows<ScanTableItem>;
  /** The entry that is changed; without one new codes are made. */
  item?: ScanTableItem;
  onBack: () => void;
}

/** 新增餐桌二维码, or 编辑餐桌二维码 where an entry is given. */
export function TableCodesForm({ entries, item, onBack }: TableCodesFormProps) {
  return (
    <TabPage title={item ? '编辑餐桌二维码' : '新增餐桌二维码'} onBack={onBack}>
      {item ? (
        <Opened by={() => codesToEdit(entries, item, onBack)}>
          {(now) => <CodesFields entries={entries} item={now} onBack={onBack} />}
        </Opened>
      ) : (
        <CodesFields entries={entries} onBack={onBack} />
      )}
    </TabPage>
  );
}

function CodesFields({ entries, item, onBack }: TableCodesFormProps) {
  const [form] = useState(() => createTableCodesForm(entries, item));
  const { is_batch, table_prefix, ...numbers } = useStore(form.store);
  const isSaving = useActing(form.on) !== undefined;
  const shopName = useAccount()?.shop_name;
  const isRange = is_batch === '1';

  const numberField = (field: keyof typeof numbers): CleanInputProps => ({
    keyboardType: 'number-pad',
    value: numbers[field],
    clean: typedDigits,
    most: 4,
    onChangeText: (typed) => form.change({ [field]: typed }),
    onBlur: () => form.leave(field),
  });

  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <FieldCard>
          <Field name="店铺名称">
            <Text accessibilityLabel={`店铺名称，${shopName || '无'}`} style={styles.text}>
              {shopName || '-'}
            </Text>
          </Field>
          <Field name="批量生成">
            <OnOffSwitch
              accessibilityLabel="批量生成餐桌二维码"
              value={isRange}
              onValueChange={(isOn) => form.change({ is_batch: isOn ? '1' : '0' })}
              style={styles.switch}
            />
          </Field>
          {isRange ? (
            <>
              <Field name="桌号前缀">
                <FieldInput
                  accessibilityLabel="桌号前缀"
                  accessibilityHint="非必填"
                  placeholder="非必填"
                  value={table_prefix}
                  onChangeText={(typed) => form.change({ table_prefix: typed })}
                />
              </Field>
              <FieldBlock name="桌号区间">
                <View style={styles.range}>
                  <FieldInput
                    {...numberField('min_table')}
                    accessibilityLabel="批量桌号区间最小值"
                    accessibilityHint="批量生成时使用，1至4位数字"
                    placeholder="最小桌号"
                    style={styles.end}
                  />
                  <Text style={styles.text}>-</Text>
                  <FieldInput
                    {...numberField('max_table')}
                    accessibilityLabel="批量桌号区间最大值"
                    accessibilityHint="批量生成时使用，1至4位数字"
                    placeholder="最大桌号"
                    style={styles.end}
                  />
                  <Text style={styles.text}>桌号</Text>
                </View>
              </FieldBlock>
            </>
          ) : (
            <Field name="自定义桌号">
              <FieldInput
                {...numberField('table_no')}
                accessibilityLabel="自定义桌号"
                accessibilityHint="须为1至4位数字"
                placeholder="请输入1–4位桌号"
              />
            </Field>
          )}
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '提交中...' : '生成二维码'}
          accessibilityLabel={isSaving ? '餐桌二维码提交中' : '生成餐桌二维码'}
          busy={isSaving}
          onPress={() => form.save(onBack)}
        />
      </PageFooter>
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m },
  text: { color: INK.text, fontSize: TEXT.body, textAlign: 'right' },
  switch: { alignSelf: 'flex-end' },
  range: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  end: {
    flex: 1,
    minWidth: 0,
    textAlign: 'center',
    backgroundColor: SHADE.ground,
    borderRadius: RADIUS.small,
  },
});
