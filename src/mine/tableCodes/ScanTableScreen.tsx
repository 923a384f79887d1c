import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { ScanTableItem } from '../../api/shop/tableCodes';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { RowList } from '../../ui/lists/RowList';
import { PageFooter } from '../../ui/PageFooter';
import { createPages, PageStack } from '../../ui/pages';
import { CARD, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { ScanQrPreviewModal } from './ScanQrPreviewModal';
import { TableCodesForm } from './TableCodesForm';
import { createQrPreview, createTableCodes, downloadOf, SHOP_CODE } from './tableCodes';
import { describeScanTableNumbers } from './tableNumbers';

type TableCodesPage = { name: 'form'; item?: ScanTableItem };

/** 扫码点餐: the codes on the tables, which guests scan to order. */
export function ScanTableScreen({ onBack }: { onBack: () => void }) {
  const [pages] = useState(() => createPages<TableCodesPage>());
  const [entries] = useState(createTableCodes);
  const [preview] = useState(createQrPreview);
  const shown = useStore(preview.store, (state) => state.shown);
  const isMakingShopCode = useActing(SHOP_CODE) !== undefined;
  useEffect(() => void entries.loadFromTop(), [entries]);

  function openForm(item?: ScanTableItem) {
    preview.close();
    pages.open({ name: 'form', item });
  }

  return (
    <>
      <TabPage title="扫码点餐" onBack={onBack}>
        <RowList
          name="桌贴列表"
          rows={entries}
          renderRow={(item, index) => (
            <TableCodesCard
              item={item}
              name={`桌贴${index + 1}`}
              onEdit={() => openForm(item)}
              onDownload={(name) => preview.openTables(item, name)}
            />
          )}
          empty={{
            loadingLabel: '餐桌二维码列表加载中',
            title: '暂无餐桌二维码',
            subtitle: '新增餐桌二维码后，顾客扫码即可点餐',
          }}
          contentStyle={styles.list}
        />
        <PageFooter>
          <View style={styles.buttons}>
            <Button
              look="outlined"
              label="生成店铺二维码"
              accessibilityLabel="生成店铺点餐二维码"
              busy={isMakingShopCode}
              onPress={preview.openShop}
              style={styles.button}
              labelStyle={styles.buttonText}
            />
            <Button
              label="新增餐桌二维码"
              onPress={() => openForm()}
              style={styles.button}
              labelStyle={styles.buttonText}
            />
          </View>
        </PageFooter>
      </TabPage>
      <PageStack
        pages={pages}
        views={{
          form: ({ item }, way) => (
            <TableCodesForm entries={entries} item={item} onBack={way.back} />
          ),
        }}
      />
      {shown && <ScanQrPreviewModal {...shown} onClose={preview.close} />}
    </>
  );
}

interface TableCodesCardProps {
  item: ScanTableItem;
  name: string;
  onEdit: () => void;
  onDownload: (name: string) => unknown;
}

function TableCodesCard({ item, name, onEdit, onDownload }: TableCodesCardProps) {
  const tables = describeScanTableNumbers(item);
  const isDownloading = useActing(downloadOf(item)) !== undefined;
  return (
    <View style={styles.card}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.tables}>桌号：{tables}</Text>
      <View style={styles.actions}>
        <Button
          look="outlined"
          size="small"
          label="编辑"
          accessibilityLabel={`编辑${name}，桌号 ${tables}`}
          onPress={onEdit}
        />
        <Button
          size="small"
          label="下载"
          accessibilityLabel={`下载${name} 二维码，桌号 ${tables}`}
          busy={isDownloading}
          onPress={() => onDownload(`${name} · 桌号${tables}`)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  tables: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 22 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: SPACE.m,
    marginBottom: -SPACE.s,
  },
  /** With large letters they stand one above the other. */
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
  button: { flexGrow: 1 },
  buttonText: { fontSize: TEXT.body },
});
