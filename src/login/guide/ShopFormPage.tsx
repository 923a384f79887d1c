/*
 * Lets the merchant enter a name, a cover photo and a shop type, and shows these as they stand in
 * the guide's store. Input goes to the model's functions, the store changes, and the page draws
 * itself again from the new state. The type tiles are worked out from that state at each drawing,
 * so they change from our own types to the platform's once the estimates are in. The page keeps no
 * state of its own and does not start the model.
 */
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { displayUri } from '../../platform/imagePicker';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { RoundedInput } from '../../ui/onboardingKit/RoundedInput';
import { usePageTitle } from '../../ui/pageTitle';
import { CARD, SPACE, TEXT } from '../../ui/palette';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import { BackRow } from './BackRow';
import { GuideFooter } from './GuideFooter';
import { type GuideModel, shopTypeOptionsOf } from './guideModel';
import { ShopTypeGrid } from './ShopTypeGrid';

interface ShopFormPageProps {
  /**
   * Its functions are handed on bare as callbacks. That works because they reach the store through
   * the closure of createGuideModel and not through this.
   */
  guide: GuideModel;
  onBack: () => void;
  /**
   * Called without a check of the fields: for a blank name the preview shows a general one, and
   * without a photo it shows the template's cover.
   */
  onNext: () => void;
}

/** Name, picture and type of the shop to preview. */
export function ShopFormPage({ guide, onBack, onNext }: ShopFormPageProps) {
  // Without a selector the page follows the whole state, so a typed letter, a new photo and the
  // arrival of the estimates each draw it again.
  const state = useStore(guide.store);
  const { top } = useSafeAreaInsets();
  const titleRef = usePageTitle();
  // The name field is controlled: what is typed goes through typeShopName into the store and comes
  // back as the value, untrimmed. The picker gets pickCover as its callback, and the stored
  // address then takes the place of the plus sign. BackRow and GuideFooter stand outside the
  // scroll view and so stay put while the form moves.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <BackRow onBack={onBack} style={styles.back} />
      <FormScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <Text ref={titleRef} accessibilityRole="header" style={styles.title}>
          30秒预览你的店铺
        </Text>
        <Text style={styles.subtitle}>输入基本信息，立即看效果</Text>
        <View style={styles.card}>
          <FieldLabel icon="icon_edit_black" text="店铺名称" />
          <RoundedInput
            accessibilityLabel="店铺名称"
            placeholder="请输入你的店铺名称"
            value={state.shopName}
            onChangeText={guide.typeShopName}
          />
          <FieldLabel icon="icon_addImg" text="店铺头图" />
          <View style={styles.coverRow}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="上传头图"
              onPress={() => pickPhotoFromAlbumOrCamera(guide.pickCover)}
              style={({ pressed }) => [styles.cover, pressed && styles.pressed]}
            >
              {state.coverUri ? (
                <Image source={{ uri: displayUri(state.coverUri) }} style={styles.coverPicture} />
              ) : (
                <Text style={styles.plus}>+</Text>
              )}
            </Pressable>
            <View style={styles.coverHints}>
              <Text style={styles.coverHint}>点击左侧上传头图</Text>
              <Text style={styles.coverSize}>建议 750×400，支持 jpg/png</Text>
            </View>
          </View>
        </View>
        <FieldLabel icon="qiv_shop_icon" text="店铺类型" />
        <ShopTypeGrid options={shopTypeOptionsOf(state)} onChoose={guide.chooseType} />
      </FormScrollView>
      <GuideFooter title="生成我的店铺" onPress={onNext} />
    </View>
  );
}

/**
 * The icon is tinted in the primary colour, so it shows as a flat shape whatever colours its file
 * has.
 */
function FieldLabel({ icon, text }: { icon: ImageKey; text: string }) {
  return (
    <View style={styles.label}>
      <Image
        source={imageSourceMap[icon]}
        tintColor={ONBOARDING.primary}
        style={styles.labelIcon}
      />
      <Text style={styles.labelText}>{text}</Text>
    </View>
  );
}

/**
 * The cover box clips its content, as the photo fills it to the edges and would otherwise cover
 * the round corners. In card the shared CARD comes first, so that the margins, padding and radius
 * after it win.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: ONBOARDING.bgPage },
  back: { marginLeft: SPACE.l },
  scroll: { flex: 1 },
  content: { paddingHorizontal: SPACE.l, paddingBottom: SPACE.xl },
  title: { fontSize: 24, fontWeight: '800', color: ONBOARDING.text },
  subtitle: { marginTop: 6, fontSize: 14, color: ONBOARDING.textSecondary },
  card: { ...CARD, marginVertical: SPACE.l, padding: SPACE.l, borderRadius: ONBOARDING.radiusL },
  label: { marginBottom: 10, flexDirection: 'row', alignItems: 'center', gap: 6 },
  labelIcon: { width: 18, height: 18 },
  labelText: { fontSize: TEXT.body, fontWeight: '600', color: ONBOARDING.text },
  coverRow: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  cover: {
    width: 80,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ONBOARDING.radiusS,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: ONBOARDING.primaryMuted,
    backgroundColor: ONBOARDING.primarySoft,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.7 },
  coverPicture: { width: '100%', height: '100%' },
  plus: { fontSize: 26, lineHeight: 30, color: ONBOARDING.primary },
  coverHints: { flex: 1, gap: SPACE.xs },
  coverHint: { fontSize: 14, color: ONBOARDING.textSecondary },
  coverSize: { fontSize: 12, color: ONBOARDING.textSecondary },
});
