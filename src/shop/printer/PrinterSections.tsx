import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useActing } from '../../records/underWay';
import { settings } from '../../settings';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import type { CleanInputProps } from '../../ui/forms/CleanInput';
import { Field, FieldButton, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { imageSourceMap } from '../../ui/images';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { CARD, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { openUrlSafeWithTitle } from '../../ui/webPages/webPages';
import { typedDigits } from '../../util/typed';
import {
  chosenBrand,
  type PrinterData,
  type PrinterForm,
  type PrinterSettings,
  TEST_PRINT,
} from './printer';

interface PrinterSectionsProps {
  printer: PrinterSettings;
  data: PrinterData;
  /** Follows the name of a field: "：", or nothing. */
  colon?: string;
  /** Stands in the field of the limit while it is empty. */
  limitHint: string;
}

/** The fields of a receipt printer, and a test print to try them. */
export function PrinterSections({ printer, data, colon = '', limitHint }: PrinterSectionsProps) {
  const { form } = data;
  const brand = chosenBrand(data);
  const asked = printer.questionsOf(brand);
  const row = { printer, form, colon };
  return (
    <>
      <FormSection title="机型设置">
        <Field name={`打印机型号${colon}`}>
          <FieldButton
            accessibilityLabel={`打印机型号，${form.brand}`}
            text={form.brandId && form.brand}
            placeholder={form.brand}
            onPress={printer.chooseBrand}
          />
        </Field>
        {asked.copies && <TextRow {...row} {...SMALL_NUMBER} name="copies" label={asked.copies} />}
        {asked.machineNo && <TextRow {...row} name="machineNo" label={asked.machineNo} />}
        {asked.secret && <TextRow {...row} name="secret" label={asked.secret} />}
      </FormSection>
      {asked.remarkLimit && (
        <View style={styles.limit}>
          <FormSection title="打印小票纸设置">
            <Field name="限制备注打印字数：">
              <View style={styles.switch}>
                <OnOffSwitch
                  accessibilityLabel="限制备注打印字数"
                  value={form.limitRemark}
                  onValueChange={(limitRemark) => printer.change({ limitRemark })}
                />
              </View>
            </Field>
            {form.limitRemark && (
              <TextRow
                {...row}
                {...SMALL_NUMBER}
                name="remarkLimit"
                label="字数限制"
                placeholder={limitHint}
              />
            )}
          </FormSection>
          <View style={styles.note}>
            <Image source={imageSourceMap.icon_info} style={styles.noteIcon} />
            <BalancedText style={styles.noteText}>
              仅对小票打印时显示的字数有效，不影响用户订单备注
            </BalancedText>
          </View>
        </View>
      )}
      <ExampleCard printer={printer} picture={brand?.image} />
    </>
  );
}

const SMALL_NUMBER = { keyboardType: 'number-pad', clean: typedDigits, most: 3 } as const;

interface TextRowProps
  extends Pick<CleanInputProps, 'placeholder' | 'keyboardType' | 'clean' | 'most'> {
  printer: PrinterSettings;
  form: PrinterForm;
  name: 'copies' | 'machineNo' | 'secret' | 'remarkLimit';
  label: string;
  colon: string;
}

function TextRow({ printer, form, name, label, colon, ...input }: TextRowProps) {
  return (
    <Field name={label + colon}>
      <FieldInput
        placeholder={`请输入${label}`}
        {...input}
        accessibilityLabel={label}
        autoCapitalize="none"
        autoCorrect={false}
        value={form[name]}
        onChangeText={(text) => printer.change({ [name]: text })}
      />
    </Field>
  );
}

/** Where on a printer its numbers stand. */
function ExampleCard({ printer, picture }: { printer: PrinterSettings; picture?: string }) {
  const isPrinting = useActing(TEST_PRINT) !== undefined;
  return (
    <View style={styles.example}>
      <View style={styles.exampleHead}>
        <View
          accessible
          accessibilityLabel="小票机机身信息示意图，图片仅为示例，请按实际机身填写"
          style={styles.exampleTexts}
        >
          <Text style={styles.exampleTitle}>小票机机身信息示意图</Text>
          <BalancedText style={styles.exampleHint}>
            （该图片仅为示例，请按照小票机实际信息填写）
          </BalancedText>
        </View>
        <Button
          look="outlined"
          size="small"
          label="打印测试"
          accessibilityHint="点按两次进行打印测试"
          busy={isPrinting}
          onPress={printer.test}
        />
      </View>
      <Image
        source={picture ? { uri: picture } : imageSourceMap.account}
        resizeMode="contain"
        style={picture ? styles.picture : styles.noPicture}
      />
    </View>
  );
}

const NOTICE_PAGE = `${settings.pageHost}/h5/202006/printDescription.html`;

/** Says how the printer works, and leads to what one should know about it. */
export function PrinterNotice({ children }: { children: ReactNode }) {
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel="GPRS/WIFI无线远程自助打印，打印须知"
      accessibilityHint="点按两次查看打印须知"
      onPress={() => openPrinterPage(NOTICE_PAGE, '打印须知')}
      style={({ pressed }) => [styles.notice, pressed && styles.pressed]}
    >
      <Text style={styles.noticeText}>
        {children}
        <Text style={styles.link}>{'打\u2060印\u2060须\u2060知\u00a0>'}</Text>
      </Text>
    </Pressable>
  );
}

export function openPrinterPage(url: string, title: string): void {
  openUrlSafeWithTitle(url, title, () => showTip('提示', '无法打开页面'));
}

const styles = StyleSheet.create({
  limit: { gap: SPACE.s },
  switch: { alignItems: 'flex-end' },
  note: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  noteIcon: { width: 16, height: 16 },
  noteText: { flex: 1, color: INK.secondary, fontSize: TEXT.small },
  example: { ...CARD, padding: SPACE.l, gap: SPACE.m },
  exampleHead: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  exampleTexts: { flex: 1, gap: SPACE.xs },
  exampleTitle: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  exampleHint: { color: INK.secondary, fontSize: TEXT.small },
  picture: { width: '100%', height: 160 },
  noPicture: { alignSelf: 'center', width: 48, height: 48 },
  notice: {
    minHeight: TOUCH,
    justifyContent: 'center',
    paddingHorizontal: SPACE.xs,
    paddingVertical: SPACE.s,
  },
  noticeText: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  link: { color: INK.link },
  pressed: { opacity: 0.7 },
});
