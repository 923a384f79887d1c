import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Rows } from '../../records/rows';
import { Button } from '../Button';
import { BottomSheet } from '../layers/BottomSheet';
import { SheetRow } from '../layers/SheetRow';
import { RowList } from '../lists/RowList';
import { SPACE } from '../palette';
import { SearchField } from './SearchField';

interface SearchSheetProps<Row> {
  title: string;
  /** What the list holds, for the spoken texts: "银行列表". */
  name: string;
  rows: Rows<Row>;
  labelOf: (row: Row) => string;
  /** Stands in the search field at first. */
  firstKeyword?: string;
  /** Asks the service for the rows with a keyword. Without it the loaded rows are searched. */
  onSearch?: (keyword: string) => unknown;
  onPick: (row: Row) => void;
  onClose: () => void;
}

/** Asks for one of a long list, in which one can search. */
export function SearchSheet<Row>({
  title,
  name,
  rows,
  labelOf,
  firstKeyword = '',
  onSearch,
  onPick,
  onClose,
}: SearchSheetProps<Row>) {
  const { height } = useWindowDimensions();
  const [keyword, setKeyword] = useState(firstKeyword);
  const [searched, setSearched] = useState(firstKeyword);
  const isSearched = onSearch && keyword.trim() === searched;
  const search =
    onSearch &&
    (() => {
      setSearched(keyword.trim());
      return onSearch(keyword.trim());
    });
  const isFound = (row: Row) => labelOf(row).includes(keyword.trim());

  return (
    <BottomSheet title={title} onClose={onClose} style={{ height: height * 0.7 }}>
      <View style={styles.search}>
        <View style={styles.field}>
          <SearchField
            autoFocus={false}
            label="关键词"
            placeholder="关键词"
            value={keyword}
            onChangeText={setKeyword}
            onSubmitEditing={search}
          />
        </View>
        {search && <Button look="soft" size="small" label="搜索" onPress={search} />}
      </View>
      <RowList
        name={name}
        rows={rows}
        // Until another word was searched for, the rows of the earlier one must not stand under it.
        filter={isSearched ? undefined : isFound}
        renderRow={(row) => (
          <SheetRow
            label={labelOf(row) || '—'}
            onPress={() => {
              onPick(row);
              onClose();
            }}
          />
        )}
        empty={{
          title: '暂无数据',
          subtitle: '请换个关键词，或检查网络后重试',
          action: (
            <Button
              look="outlined"
              size="small"
              label="重新加载"
              accessibilityLabel={`重新加载${name}`}
              onPress={rows.loadFromTop}
            />
          ),
        }}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
  },
  field: { flex: 1 },
});
