import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { FormSection } from '../../ui/forms/FormSection';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { LimitField } from '../kit/LimitField';
import { OptionField } from '../kit/OptionField';
import type { TimePromoType } from './goodsLine';
import { timePromoOptions } from './timePromoBody';
import type { TimePromoFormModel } from './timePromoForm';

/** How the dishes become cheaper, for whom, and how often. */
export function TimePromoTerms({ form }: { form: TimePromoFormModel }) {
  const terms = useStore(
    form.store,
    useShallow(({ name, period, cycle, lines, isAgreed, ...rest }) => rest),
  );
  const options = timePromoOptions(terms.config);
  return (
    <FormSection title="选择促销类型">
      <View accessibilityRole="radiogroup" style={styles.types}>
        {TYPES.map(({ type, title, hint }) => (
          <Pressable
            key={type}
            accessibilityRole="radio"
            accessibilityLabel={`${title}，${hint}`}
            accessibilityState={{ checked: terms.type === type }}
            onPress={() => form.chooseType(type)}
            style={[styles.type, terms.type === type && styles.chosen]}
          >
            <Text style={[styles.title, terms.type === type && styles.chosenTitle]}>{title}</Text>
            <Text style={styles.hint}>{hint}</Text>
          </Pressable>
        ))}
      </View>
      {OPTIONS.map(({ field, name, title }) => (
        <OptionField
          key={field}
          name={name}
          title={title}
          options={options[field]}
          value={terms[field]}
          onChange={(value) => form.change({ [field]: value })}
        />
      ))}
      {LIMITS.map(({ field, name, help }) => (
        <LimitField
          key={field}
          name={name}
          repeatsName
          help={`${name}：${help}`}
          limit={terms[field]}
          onChange={(limit) => form.change({ [field]: limit })}
        />
      ))}
    </FormSection>
  );
}

const TYPES: readonly { type: TimePromoType; title: string; hint: string }[] = [
  { type: 1, title: '特价促销', hint: '商品降价出售' },
  { type: 2, title: '折扣促销', hint: '商品按折扣出售' },
];

interface OptionRow {
  field: keyof ReturnType<typeof timePromoOptions>;
  name: string;
  title?: string;
}

const OPTIONS: readonly OptionRow[] = [
  {
    field: 'isActived',
    name: '用户选择时间超出活动范围是否享受优惠：',
    title: '请选择是否享受优惠',
  },
  { field: 'terminal', name: '活动覆盖平台范围：' },
  { field: 'partner', name: '参与人群：' },
];

const LIMITS = [
  {
    field: 'perOrderLimit',
    name: '每单限购总数',
    help: '限制每笔订单中参与本促销的商品总件数。',
  },
  {
    field: 'perDayLimit',
    name: '用户单日内可参与活动次数',
    help: '同一用户每日可参与本活动的次数。',
  },
  {
    field: 'totalOrderLimit',
    name: '活动期间每人限购订单数',
    help: '活动期内每位用户可下单次数。',
  },
] as const;

const styles = StyleSheet.create({
  types: { flexDirection: 'row', gap: SPACE.m, paddingVertical: SPACE.l },
  type: {
    flex: 1,
    padding: SPACE.m,
    gap: SPACE.xs,
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
  },
  chosen: { borderColor: COLORS.primary, backgroundColor: SHADE.chosen },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  chosenTitle: { color: INK.link },
  hint: { color: INK.secondary, fontSize: TEXT.small },
});
