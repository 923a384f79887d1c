/*
 * Shows the shop from the guide's state as a cover, a heading with figures and two lists of goods.
 * One template, worked out from the chosen type, supplies the monthly orders, the goods and the
 * colours of their pictures, so these change together. The merchant's own photo and name go before
 * the template's cover and the general name. The page reads the model and writes nothing back.
 */
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { displayUri } from '../../platform/imagePicker';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SPACE, TEXT } from '../../ui/palette';
import { BackRow } from './BackRow';
import { GuideFooter } from './GuideFooter';
import { type GuideModel, shopTemplateOf } from './guideModel';
import { ProductSection, previewGoodsOf } from './ProductSection';
import { SamplePicture } from './SamplePicture';
import { fmtZh } from './zhNumbers';

interface ShopPreviewPageProps {
  guide: GuideModel;
  onBack: () => void;
  onNext: () => void;
}

/** The shop as its customers would see it. */
export function ShopPreviewPage({ guide, onBack, onNext }: ShopPreviewPageProps) {
  // Follows the whole state, so estimates that arrive while the page is open change the template
  // on show.
  const state = useStore(guide.store);
  // Used twice: as padding of the page, and again in the top of the back row, because an
  // absolutely placed child ignores its parent's padding.
  const { top } = useSafeAreaInsets();
  // Its o is the usual number of orders a day and not the slider's dailyOrders: 85 for milk tea
  // makes 85 * 30 = 2550 a month. The sections take goods 0 to 2 and 3 to 5, as the end given to
  // previewGoodsOf is left out.
  const template = shopTemplateOf(state);

  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <ScrollView style={styles.scroll}>
        <View accessible accessibilityRole="image" accessibilityLabel="店铺头图">
          {state.coverUri ? (
            <Image source={{ uri: displayUri(state.coverUri) }} style={styles.hero} />
          ) : (
            <SamplePicture name={template.cv} of={template} style={styles.hero} />
          )}
        </View>
        <View style={styles.head}>
          <View style={styles.nameRow}>
            <Text accessibilityRole="header" numberOfLines={2} style={styles.name}>
              {state.shopName.trim() || '我的店铺'}
            </Text>
            <Text style={styles.stars}>★ 4.8</Text>
          </View>
          <Text style={styles.facts}>月售 {fmtZh(template.o * 30)} 单 | 配送费 ¥2</Text>
        </View>
        <View style={styles.gap} />
        <ProductSection
          title="热销推荐"
          badge="TOP榜"
          badgeStyle="muted"
          items={previewGoodsOf(template, 0, 3)}
          template={template}
        />
        <View style={styles.gap} />
        <ProductSection
          title="招牌必点"
          badge="必点"
          badgeStyle="orange"
          items={previewGoodsOf(template, 3, 6)}
          template={template}
        />
      </ScrollView>
      <BackRow onBack={onBack} style={[styles.back, { top: top + SPACE.s }]} />
      <GuideFooter title="看看能赚多少" hint="这是同类型店铺的真实模板" onPress={onNext} />
    </View>
  );
}

/**
 * The black of hero lies behind a photo; SamplePicture paints the template's colour over it. The
 * back row floats over the scrolling cover, and its nearly opaque white keeps it readable there.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: ONBOARDING.bgPage },
  scroll: { flex: 1 },
  hero: { width: '100%', height: 180, backgroundColor: '#000000' },
  head: { padding: SPACE.l, gap: 6, backgroundColor: ONBOARDING.card },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  name: { flex: 1, fontSize: 20, fontWeight: '700', color: ONBOARDING.text },
  stars: { fontSize: 14, fontWeight: '600', color: '#F59E0B' },
  facts: { fontSize: TEXT.small, color: ONBOARDING.textSecondary },
  gap: { height: 8 },
  back: {
    position: 'absolute',
    left: SPACE.m,
    paddingLeft: SPACE.s,
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.85)',
  },
});
