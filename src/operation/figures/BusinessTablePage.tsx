import { type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useAccountRoles } from '../../shop/account';
import { BalancedText } from '../../ui/BalancedText';
import { RowList } from '../../ui/lists/RowList';
import { useReturn } from '../../ui/Place';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelWay } from '../operationPanel';
import type { BusinessTable } from './businessTable';
import { TableDateBar } from './TableDateBar';
import type { Column } from './tableColumns';

interface BusinessTablePageProps<Row, Sum> {
  title: string;
  panel: Pick<PanelWay, 'tab' | 'back'>;
  /** Called once, for each opening begins with the last days. */
  createTable: () => BusinessTable<Row, Sum>;
  columns: Column<Row>[];
  empty: { title: string; subtitle: string; accessibilityLabel: string };
  rightButton?: ReactNode;
  /** What all days come to stands over the table. */
  renderSum?: (sum: Sum) => ReactElement | null;
  /** Says a row as a whole. Without it each cell is spoken after what stands over it. */
  labelOf?: (row: Row) => string;
}

/** One table of 营业数据: its days, its columns, and as many rows as one scrolls to. */
export function BusinessTablePage<Row, Sum>({
  title,
  panel,
  createTable,
  columns,
  empty,
  rightButton,
  renderSum,
  labelOf = (row) => columns.map(({ head, cell }) => `${head} ${cell(row)}`).join('，'),
}: BusinessTablePageProps<Row, Sum>) {
  const [table] = useState(createTable);
  const { data: sum } = useStore(table.sum.store);
  const { businessCode } = useAccountRoles();
  useEffect(() => table.load(businessCode), [table, businessCode]);
  useReturn(() => void table.reload());
  const size = sizeOf(columns.length);

  return (
    <TabPage title={title} rightButton={rightButton} onBack={panel.back}>
      <RowList
        name="营业统计数据"
        rows={table.rows}
        renderRow={({ row }) => (
          <View accessible accessibilityLabel={labelOf(row)} style={styles.row}>
            {columns.map(({ head, cell, width = 7, isAmount }) => (
              <BalancedText
                key={head}
                style={[styles.cell, size, isAmount && styles.amount, { flex: width }]}
              >
                {cell(row)}
              </BalancedText>
            ))}
          </View>
        )}
        header={
          <>
            <TableDateBar table={table} />
            {sum !== undefined && renderSum?.(sum)}
            <View style={[styles.row, styles.head]}>
              {columns.map(({ head, width = 7, isAmount }) => (
                <Text
                  key={head}
                  style={[
                    styles.cell,
                    size,
                    isAmount && styles.amount,
                    styles.headText,
                    { flex: width },
                  ]}
                >
                  {head}
                </Text>
              ))}
            </View>
          </>
        }
        empty={empty}
      />
    </TabPage>
  );
}

/** As large as that many columns leave room for. */
function sizeOf(columns: number) {
  if (columns > 5) return styles.tiny;
  return columns > 4 ? styles.small : styles.body;
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.s,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  head: { backgroundColor: SHADE.ground },
  cell: { textAlign: 'center', color: INK.text, fontVariant: ['tabular-nums'] },
  tiny: { fontSize: TEXT.tiny },
  small: { fontSize: 12 },
  body: { fontSize: TEXT.body },
  amount: { textAlign: 'right' },
  headText: { color: INK.secondary, fontWeight: '600' },
});
