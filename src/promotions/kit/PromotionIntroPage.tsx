import type { ReactNode } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';

/** What a kind of promotion is, where customers see it and how it is made. */
export interface PromotionIntro {
  banner: ImageKey;
  /** The first heading lies on the banner, not below it. */
  isHeadOnBanner?: boolean;
  text: string;
  areas: readonly ImageKey[];
  steps: readonly { head?: string; text?: string; picture: ImageKey }[];
}

interface PromotionIntroPageProps {
  intro: PromotionIntro;
  onClose: () => void;
  /** Resolves once the form is open, or was refused. */
  onCreate: () => unknown;
  isCreating?: boolean;
  /** Without it there are no drafts of that kind. */
  onOpenDraft?: () => void;
}

/** Explains a kind of promotion before the merchant makes one. */
export function PromotionIntroPage({
  intro,
  onClose,
  onCreate,
  isCreating,
  onOpenDraft,
}: PromotionIntroPageProps) {
  return (
    <TabPage
      title="活动介绍"
      onBack={onClose}
      rightButton={onOpenDraft && <BarButton label="草稿" onPress={onOpenDraft} />}
    >
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <Image source={imageSourceMap[intro.banner]} style={styles.banner} />
        <Section title="活动介绍:" isOnBanner={intro.isHeadOnBanner}>
          <Text style={styles.text}>{intro.text}</Text>
        </Section>
        <Section title="展示区域:">
          <View style={styles.areas}>
            {intro.areas.map((picture) => (
              <Image key={picture} source={imageSourceMap[picture]} style={styles.area} />
            ))}
          </View>
        </Section>
        <Section title="如何设置:">
          {intro.steps.map(({ head, text, picture }) => (
            <View key={picture} style={styles.step}>
              {head && <Text style={styles.head}>{head}</Text>}
              {text && <Text style={styles.text}>{text}</Text>}
              <Image source={imageSourceMap[picture]} style={styles.stepPicture} />
            </View>
          ))}
        </Section>
      </ScrollView>
      <PageFooter>
        <Button label="点击创建活动" busy={isCreating} onPress={onCreate} />
      </PageFooter>
    </TabPage>
  );
}

interface SectionProps {
  title: string;
  isOnBanner?: boolean;
  children: ReactNode;
}

function Section({ title, isOnBanner, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={[styles.title, isOnBanner && styles.onBanner]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: SHADE.white },
  content: { paddingBottom: SPACE.xl, gap: SPACE.xl },
  banner: { width: '100%', height: undefined, aspectRatio: 375 / 192 },
  section: { paddingHorizontal: SPACE.m, gap: SPACE.m },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  onBanner: {
    position: 'absolute',
    left: SPACE.m,
    bottom: '100%',
    // Over the gap between the banner and its section.
    marginBottom: SPACE.xl + SPACE.m,
    color: SHADE.white,
  },
  text: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 24 },
  areas: { flexDirection: 'row', gap: SPACE.s },
  area: { flex: 1, height: undefined, aspectRatio: 1 },
  step: { gap: SPACE.s },
  head: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  stepPicture: { width: '100%', height: undefined, aspectRatio: 1065 / 480 },
});
