/*
 * Draws one titled block of sample goods for the shop preview and prepares its rows.
 * previewGoodsOf joins the parallel lists of a template by position into items, and ProductSection
 * lays these out beneath the title and badge. The template comes along beside the items because
 * SamplePicture takes the colours of the pictures from it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SHADE, SPACE, TEXT } from '../../ui/palette';
import { SamplePicture } from './SamplePicture';
import type { SamplePictureName, ShopTemplate } from './shopTemplates';
import { fmtZh } from './zhNumbers';

export interface PreviewGoodsItem {
  name: string;
  /**
   * Printed as it is after the ¥, while sales goes through fmtZh.
   */
  price: number;
  sales: number;
  desc: string;
  picture: SamplePictureName;
}

interface ProductSectionProps {
  title: string;
  badge: string;
  badgeStyle: 'orange' | 'muted';
  items: readonly PreviewGoodsItem[];
  /**
   * Has to be the template the items were cut from, or the pictures take the colours of another
   * kind of shop.
   */
  template: ShopTemplate;
}

/**
 * The names of the items serve as React keys, so two goods in one section must not share a name.
 */
export function ProductSection(props: ProductSectionProps) {
  const { title, badge, badgeStyle, items, template } = props;
  // The orange style lies over the muted one and replaces just its two colours; a false entry in a
  // style list is ignored.
  const isOrange = badgeStyle === 'orange';
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={[styles.badge, isOrange && styles.orangeBadge]}>{badge}</Text>
      </View>
      {items.map(({ name, price, sales, desc, picture }) => (
        <View key={name} style={styles.item}>
          <SamplePicture name={picture} of={template} style={styles.picture} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text numberOfLines={1} style={styles.desc}>
              {desc}
            </Text>
            <View style={styles.figures}>
              <Text style={styles.sales}>月售{fmtZh(sales)}</Text>
              <Text style={styles.price}>¥{price}</Text>
            </View>
          </View>
        </View>
      ))}
    </View>
  );
}

/** The template's goods from the first position up to, but not with, the last. */
export function previewGoodsOf(
  { g, gp, gs, gd, gi, cv }: ShopTemplate,
  first: number,
  last: number,
): PreviewGoodsItem[] {
  return g.slice(first, last).map((name, position) => {
    // The position from map starts at 0 again after the slice, so first is added back: for 3 to 6
    // the first name reads price 3. Without it the second section would pair its names with the
    // prices of the first.
    const at = first + position;
    // Where a list is shorter than the names, a row still gets a number, a text and the cover as
    // its picture.
    return {
      name,
      price: gp[at] ?? 0,
      sales: gs[at] ?? 0,
      desc: gd[at] ?? '',
      picture: gi[at] ?? cv,
    };
  });
}

const styles = StyleSheet.create({
  section: { padding: SPACE.l, gap: 14, backgroundColor: ONBOARDING.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  title: { fontSize: 16, fontWeight: '700', color: ONBOARDING.text },
  badge: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: 10,
    fontSize: TEXT.tiny,
    lineHeight: 16,
    color: ONBOARDING.textSecondary,
    backgroundColor: ONBOARDING.bgInput,
    overflow: 'hidden',
  },
  orangeBadge: { color: SHADE.white, backgroundColor: '#FF9800' },
  item: { flexDirection: 'row', gap: SPACE.m },
  picture: { width: 64, height: 64, borderRadius: 10 },
  texts: { flex: 1, justifyContent: 'space-between' },
  name: { fontSize: TEXT.body, fontWeight: '600', color: ONBOARDING.text },
  desc: { fontSize: 12, color: ONBOARDING.textSecondary },
  figures: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  sales: { fontSize: 12, color: ONBOARDING.textSecondary },
  price: { fontSize: 16, fontWeight: '700', color: '#FF6B00' },
});
