import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useActing } from '../../records/underWay';
import { settings } from '../../settings';
import {
  openPrinterPage,
  PrinterNotice,
  PrinterSections,
} from '../../shop/printer/PrinterSections';
import { PRINTER } from '../../shop/printer/printer';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { Loaded } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { createMinePrinter } from './minePrinter';

const HELP_PAGE = `${settings.printerHelpHost}/theme/v1/h5/201807/dyjhelp/index.html`;

/** 打印设置: the receipt printer of a running shop. */
export function PrinterSettingsScreen({ onBack }: { onBack: () => void }) {
  const [printer] = useState(createMinePrinter);
  const isSaving = useActing(PRINTER) !== undefined;
  useEffect(() => void printer.load(), [printer]);

  return (
    <TabPage
      title="打印设置"
      onBack={onBack}
      rightButton={<BarButton label="帮助" onPress={() => openPrinterPage(HELP_PAGE, '打印机')} />}
    >
      <Loaded from={printer}>
        {(data) => (
          <>
            <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
              <PrinterNotice>GPRS/WIFI无线远程自助打印。</PrinterNotice>
              <PrinterSections printer={printer} data={data} colon="：" limitHint="最低设置为8" />
            </FormScrollView>
            <PageFooter>
              <Button
                label="提交保存"
                accessibilityHint="点按两次提交保存打印设置"
                busy={isSaving}
                onPress={async () => {
                  if (await printer.save()) onBack();
                }}
              />
            </PageFooter>
          </>
        )}
      </Loaded>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.l },
});
