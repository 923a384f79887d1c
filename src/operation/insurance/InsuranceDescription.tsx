import { StyleSheet, Text, View } from 'react-native';
import type { ZsdDescriptionItem } from '../../api/insurance/punctualArrival';
import { HelpMark } from '../../ui/HelpMark';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { descriptionHtmlToText } from './descriptionHtmlToText';

interface DescriptionProps {
  items: readonly ZsdDescriptionItem[];
}

/** For a shop without the insurance: a card for each thing to know. */
export function OfferedInsurance({ items }: DescriptionProps) {
  return items.map((item, index) => {
    const title = descriptionHtmlToText(item.title);
    const text = descriptionHtmlToText(item.context);
    return (
      <View
        // biome-ignore lint/suspicious/noArrayIndexKey: the entries have no names of their own
        key={index}
        accessible
        accessibilityLabel={spoken(title, text)}
        style={[styles.card, styles.offered]}
      >
        <Text style={styles.title}>{title}</Text>
        <View style={styles.line} />
        <Text style={styles.text}>{text}</Text>
      </View>
    );
  });
}

/** For an insured shop: how it stands, and its terms. */
export function RunningInsurance({ items }: DescriptionProps) {
  const [status, ...terms] = items;
  return (
    <>
      {status && <Status item={status} />}
      {terms.length > 0 && (
        <View style={styles.card}>
          {terms.map((item, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the entries have no names of their own
            <Term key={index} item={item} isFirst={index === 0} />
          ))}
        </View>
      )}
    </>
  );
}

function Status({ item }: { item: ZsdDescriptionItem }) {
  const title = descriptionHtmlToText(item.specialTitle);
  const text = descriptionHtmlToText(item.specialContext);
  return (
    <View
      accessible
      accessibilityLabel={spoken(title, text) || '准时达服务状态说明'}
      style={styles.status}
    >
      <Text style={styles.statusTitle}>{title}</Text>
      <Text style={styles.statusText}>{text}</Text>
    </View>
  );
}

function Term({ item, isFirst }: { item: ZsdDescriptionItem; isFirst: boolean }) {
  const title = descriptionHtmlToText(item.title);
  const value = descriptionHtmlToText(item.context);
  return (
    <View style={[styles.term, !isFirst && styles.separated]}>
      <Text accessibilityLabel={spoken(title, value)} numberOfLines={4} style={styles.termTitle}>
        {title}
      </Text>
      <View style={styles.mark}>
        {!!item.specialTitle && !!item.specialContext && (
          <HelpMark
            label={`${title}说明`}
            title={descriptionHtmlToText(item.specialTitle)}
            text={descriptionHtmlToText(item.specialContext)}
          />
        )}
      </View>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

function spoken(...texts: string[]): string {
  return texts.filter(Boolean).join('。');
}

const styles = StyleSheet.create({
  card: { ...CARD, paddingHorizontal: SPACE.l },
  offered: { paddingVertical: SPACE.l, gap: SPACE.m },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '700' },
  line: { height: 1, backgroundColor: SHADE.line },
  text: { color: INK.secondary, fontSize: 12, lineHeight: 18 },
  status: { alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.xl },
  statusTitle: { color: INK.text, fontSize: 32, fontWeight: '700', textAlign: 'center' },
  statusText: { color: COLORS.primary, fontSize: 14, fontWeight: '700', textAlign: 'center' },
  term: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingVertical: SPACE.m },
  separated: { borderTopWidth: 1, borderTopColor: SHADE.line },
  termTitle: { maxWidth: '40%', color: INK.text, fontSize: 16, fontWeight: '700' },
  mark: { width: 28, alignItems: 'center' },
  value: { flex: 1, color: INK.text, fontSize: TEXT.body, textAlign: 'right' },
});
