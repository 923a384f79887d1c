import { type ReactNode, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { BlueBar } from './BlueBar';
import { safeAsyncHandler } from './handlers';
import { imageSourceMap } from './images';
import { usePageTitle } from './pageTitle';
import { INK, SHADE, SPACE, TEXT, TOUCH } from './palette';

interface PageHeaderProps {
  title?: string;
  /** Without it there is no back button. */
  onBack?: () => unknown;
  /** Says where back leads, where that is not clear from the page. */
  backLabel?: string;
  rightButton?: ReactNode;
  /** Takes the middle of the bar in place of the title. */
  centerElement?: ReactNode;
  /** Dark on the ground of the page, as messages are, in place of white on blue. */
  isLight?: boolean;
}

/** The blue bar of a page: the way back, the title, and what the page can do. */
export function PageHeader({
  title,
  onBack,
  backLabel = '返回',
  rightButton,
  centerElement,
  isLight = false,
}: PageHeaderProps) {
  const ink = isLight ? INK.text : SHADE.white;
  const titleRef = usePageTitle();
  const [besideTitle, setBesideTitle] = useState<number>(TOUCH);
  return (
    <BlueBar isLight={isLight} style={styles.row}>
      {!centerElement && (
        <View style={styles.titleLayer}>
          <View style={[styles.leftOfTitle, { maxWidth: besideTitle }]} />
          <Text
            // Who comes by the tab bar stays there.
            ref={onBack && titleRef}
            accessibilityRole="header"
            numberOfLines={1}
            style={[styles.title, { color: ink }]}
          >
            {title}
          </Text>
          <View style={{ width: besideTitle }} />
        </View>
      )}
      {onBack && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={backLabel}
          accessibilityHint="关闭当前页面"
          onPress={safeAsyncHandler(onBack)}
          style={styles.back}
        >
          <Image source={imageSourceMap.icon_back} tintColor={ink} style={styles.backIcon} />
        </Pressable>
      )}
      {centerElement ? (
        <View style={styles.center}>{centerElement}</View>
      ) : (
        <View style={styles.spacer} />
      )}
      <View
        onLayout={({ nativeEvent }) =>
          setBesideTitle(Math.max(TOUCH, nativeEvent.layout.width + SPACE.m))
        }
        style={styles.right}
      >
        {rightButton}
      </View>
    </BlueBar>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 10 },
  /** The title stands in the middle of the bar, and gives way to a wide button, with room between them. */
  titleLayer: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    pointerEvents: 'none',
  },
  leftOfTitle: { flexGrow: 1, flexBasis: TOUCH },
  title: { flexShrink: 1, fontSize: TEXT.title, fontWeight: '700', textAlign: 'center' },
  back: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  backIcon: { width: 20, height: 20 },
  center: { flex: 1, marginLeft: SPACE.xs, marginRight: SPACE.s },
  spacer: { flex: 1 },
  right: { minWidth: SPACE.s, alignItems: 'flex-end', justifyContent: 'center' },
});
