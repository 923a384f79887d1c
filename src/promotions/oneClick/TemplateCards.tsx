import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { OneClickTemplateRow } from '../../api/promotions/oneClickPromotion';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { gradient } from '../../ui/gradient';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { wording } from '../../util/wording';
import type { OneClickPromotion } from './oneClickPromotion';

/** The ways in which the poster can be drawn. */
export function TemplateCards({ promotion }: { promotion: OneClickPromotion }) {
  const templates = useStore(promotion.store, (state) => state.templates);
  const selected = useStore(promotion.store, (state) => state.template);
  const hint = templates.length ? `${templates.length} 款可选` : '暂无数据';
  return (
    <SectionCard title="选择海报模板" aside={<Text style={styles.hint}>{hint}</Text>}>
      {templates.length ? (
        <View style={styles.cards}>
          {templates.map((template, index) => (
            <TemplateCard
              key={template.id}
              template={template}
              position={index + 1}
              isSelected={template === selected}
              onPress={() => promotion.selectTemplate(template)}
            />
          ))}
        </View>
      ) : (
        <EmptyStateView
          title="暂无数据"
          subtitle="后台暂未配置海报模板，切换对象类型或稍后再试。"
          accessibilityLabel="海报模板暂无数据"
        />
      )}
    </SectionCard>
  );
}

interface TemplateCardProps {
  template: OneClickTemplateRow;
  position: number;
  isSelected: boolean;
  onPress: () => void;
}

function TemplateCard({ template, position, isSelected, onPress }: TemplateCardProps) {
  const { name, code } = template;
  const { ground, accent } = familyOf(code);
  const label = name || code || `模版 ${position}`;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={`模板 ${position} ${label}`}
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      style={({ pressed }) => [styles.slot, pressed && styles.pressed]}
    >
      <View style={[styles.card, isSelected && styles.selected]}>
        <View style={[styles.head, gradient(ground)]}>
          <Text style={[styles.inset, { color: accent }]}>模板 {position}</Text>
        </View>
        <Text numberOfLines={1} style={styles.label}>
          {label}
        </Text>
        <Text numberOfLines={1} style={[styles.caption, isSelected && styles.selectedCaption]}>
          {captionOf(template)}
        </Text>
      </View>
    </Pressable>
  );
}

function captionOf({ id, name, code, default_badge }: OneClickTemplateRow): string {
  const saysMore = code && code.toLowerCase() !== name.toLowerCase();
  return wording((saysMore ? code : default_badge) || `#${id}`, default_badge);
}

function familyOf(code: string) {
  if (/mini/i.test(code)) return { ground: 'to bottom, #FFE8CC, #FFC078', accent: '#D9480F' };
  if (/season|开学/i.test(code)) {
    return { ground: 'to bottom, #E5DBFF, #B197FC', accent: '#5F3DC4' };
  }
  return { ground: 'to bottom, #D3F9D8, #8CE99A', accent: '#2B8A3E' };
}

const styles = StyleSheet.create({
  hint: { color: INK.secondary, fontSize: TEXT.small },
  cards: { flexDirection: 'row', flexWrap: 'wrap', margin: -SPACE.xs },
  slot: { width: `${100 / 3}%`, padding: SPACE.xs },
  pressed: { opacity: 0.75 },
  card: {
    paddingBottom: SPACE.s,
    borderWidth: 1.5,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
  },
  selected: { borderColor: COLORS.primary },
  head: { height: 64, alignItems: 'center', justifyContent: 'center' },
  inset: {
    paddingHorizontal: SPACE.s,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.white,
    fontSize: TEXT.tiny,
    fontWeight: '700',
    overflow: 'hidden',
  },
  label: {
    marginTop: SPACE.s,
    paddingHorizontal: SPACE.xs,
    color: INK.text,
    fontSize: TEXT.small,
    textAlign: 'center',
  },
  caption: {
    marginTop: 2,
    paddingHorizontal: SPACE.xs,
    color: INK.secondary,
    fontSize: TEXT.tiny,
    textAlign: 'center',
  },
  selectedCaption: { color: INK.link },
});
