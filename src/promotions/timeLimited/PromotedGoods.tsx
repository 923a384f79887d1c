import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { FormSection } from '../../ui/forms/FormSection';
import { COLORS, SPACE } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { GoodsLineCard } from './GoodsLineCard';
import { GoodsTermsSheet } from './GoodsTermsSheet';
import type { TimePromoFormModel } from './timePromoForm';

interface PromotedGoodsProps {
  form: TimePromoFormModel;
  /** Opens the menu to pick dishes from. */
  onPick: () => void;
}

/** The dishes of the promotion, each with its price and limits. */
export function PromotedGoods({ form, onPick }: PromotedGoodsProps) {
  const type = useStore(form.store, (state) => state.type);
  const lines = useStore(form.store, (state) => state.lines);
  const isLoading = useStore(form.menu.store, ({ load }) => load === 'loading');
  const [isSettingAll, setIsSettingAll] = useState(false);
  const [first] = lines;
  const setAll = (
    <TextLink
      label="批量设置"
      onPress={() => (first ? setIsSettingAll(true) : showTip('', '请先选择商品'))}
    />
  );

  return (
    <FormSection title="促销商品设置" aside={setAll}>
      {isLoading && !first && (
        <ActivityIndicator
          accessibilityLabel="活动可选商品加载中"
          color={COLORS.primary}
          style={styles.loading}
        />
      )}
      {lines.map((line, index) => (
        <GoodsLineCard
          key={`${line.gdCode} ${line.skuCode}`}
          form={form}
          type={type}
          line={line}
          index={index}
        />
      ))}
      <Button label="+ 选择商品" look="text" onPress={onPick} />
      {isSettingAll && first && (
        <GoodsTermsSheet
          terms={first}
          typeOfAll={type}
          onOk={form.changeAllLines}
          onClose={() => setIsSettingAll(false)}
        />
      )}
    </FormSection>
  );
}

const styles = StyleSheet.create({
  loading: { paddingTop: SPACE.l },
});
