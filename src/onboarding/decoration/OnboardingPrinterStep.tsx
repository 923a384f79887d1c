import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { enterShopOf } from '../../shop/enterShop';
import { PrinterNotice, PrinterSections } from '../../shop/printer/PrinterSections';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { SPACE } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { DecProgress } from './DecField';
import { DecorationOutlineButton, DecorationPrimaryButton } from './DecorationButtons';
import { createFirstPrinter, LEAST_REMARK_LIMIT } from './firstPrinter';
import { ShopDecorationPageChrome } from './ShopDecorationPageChrome';
import { savePage, takeNewest, useIsSavingPage } from './saving';

interface OnboardingPrinterStepProps {
  onBack: () => unknown;
  /** The printer was saved, or left for later. */
  onComplete: () => unknown;
  decorateMp: string;
}

/** Page 3 of the decoration: the receipt printer, which may wait. */
export function OnboardingPrinterStep({
  onBack,
  onComplete,
  decorateMp,
}: OnboardingPrinterStepProps) {
  const [printer] = useState(() => createFirstPrinter(decorateMp));
  const { data, isLoading } = useStore(printer.store);
  const isSaving = useIsSavingPage();
  useEffect(() => void printer.load(), [printer]);

  /** A printer is saved for the open shop. Whoever has another one open than this enters it first. */
  const save = async () => {
    let shop: unknown;
    let isKnown = false;
    await savePage(async () => {
      isKnown = await takeNewest(decorateMp, (info) => {
        shop = info;
      });
    });
    if (!isKnown || !(await enterShopOf(shop))) return;
    await savePage(async () => {
      if (await printer.save()) await onComplete();
    });
  };

  return (
    <ShopDecorationPageChrome
      onBack={onBack}
      stepIndex={3}
      headline="小票打印机"
      sub="绑定机身信息后即可接单打印；也可先跳过稍后在「我的」配置。"
      tip="打印机可选配置；不影响前两步已保存的门店资料。"
      scrollBottomExtra={32}
      footer={
        <View style={styles.footer}>
          <View style={styles.buttons}>
            <DecorationOutlineButton
              title="上一步"
              disabled={isSaving}
              style={styles.button}
              onPress={onBack}
            />
            <DecorationPrimaryButton
              title="保存并完成"
              disabled={!data}
              loading={isSaving}
              style={styles.button}
              onPress={save}
            />
          </View>
          <TextLink
            label="跳过，稍后在我的 · 打印设置中配置"
            disabled={isSaving}
            onPress={() => savePage(async () => onComplete())}
          />
        </View>
      }
    >
      <PrinterNotice>GPRS/WIFI 无线远程自动打印。</PrinterNotice>
      {data && (
        <View style={styles.sections}>
          <PrinterSections printer={printer} data={data} limitHint={`最低 ${LEAST_REMARK_LIMIT}`} />
        </View>
      )}
      {!data && isLoading && <DecProgress text="加载打印机型号…" />}
      {!data && !isLoading && <LoadFailure from={printer} />}
    </ShopDecorationPageChrome>
  );
}

const styles = StyleSheet.create({
  footer: { alignItems: 'center' },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
  sections: { gap: SPACE.l },
});
