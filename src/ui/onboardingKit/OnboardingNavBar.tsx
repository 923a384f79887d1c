import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { safeAsyncHandler } from '../handlers';
import { imageSourceMap } from '../images';
import { usePageTitle } from '../pageTitle';
import { SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { ONBOARDING } from './onboardingPalette';

interface OnboardingNavBarProps {
  title: string;
  onBack: () => unknown;
}

export function OnboardingNavBar({ title, onBack }: OnboardingNavBarProps) {
  const insets = useSafeAreaInsets();
  const titleRef = usePageTitle();
  return (
    <View style={[styles.bar, { paddingTop: insets.top }]}>
      <View style={styles.row}>
        <Pressable
          style={({ pressed }) => [styles.back, pressed && styles.pressed]}
          hitSlop={4}
          accessibilityRole="button"
          accessibilityLabel="返回"
          onPress={safeAsyncHandler(onBack)}
        >
          <Image
            source={imageSourceMap.icon_back}
            tintColor={SHADE.white}
            style={styles.backIcon}
          />
        </Pressable>
        <Text ref={titleRef} accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <View style={styles.blank} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: ONBOARDING.primary,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255, 255, 255, 0.22)',
  },
  row: { height: TOUCH, flexDirection: 'row', alignItems: 'center', paddingHorizontal: SPACE.m },
  back: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
  pressed: { opacity: 0.6 },
  backIcon: { width: 18, height: 18 },
  title: {
    flex: 1,
    fontSize: TEXT.title,
    fontWeight: '600',
    color: SHADE.white,
    textAlign: 'center',
  },
  blank: { width: 36 },
});
