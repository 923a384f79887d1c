import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GradientView } from './GradientView';
import { safeAsyncHandler } from './handlers';
import { imageSourceMap } from './images';
import { NAV_HEADER_BACKGROUND, TEXT, TOUCH } from './palette';

interface PageHeaderProps {
  title?: string;
  /** Without it there is no back button. */
  onBack?: () => unknown;
  rightButton?: ReactNode;
  /** Takes the middle of the bar in place of the title. */
  centerElement?: ReactNode;
}

/** The blue bar at the top of a page, with the room that the status bar needs. */
export function PageHeader({ title, onBack, rightButton, centerElement }: PageHeaderProps) {
  const insets = useSafeAreaInsets();
  return (
    <GradientView colors={['#4F92FF', NAV_HEADER_BACKGROUND]} style={styles.bar}>
      <View style={[styles.statusBar, { height: insets.top }]} />
      <View style={styles.row}>
        {!centerElement && (
          <View style={styles.titleLayer}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
          </View>
        )}
        {onBack && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="返回"
            accessibilityHint="关闭当前页面"
            onPress={safeAsyncHandler(onBack)}
            style={styles.back}
          >
            <Image source={imageSourceMap.icon_back} tintColor="#FFF" style={styles.backIcon} />
          </Pressable>
        )}
        {centerElement ? (
          <View accessibilityRole="search" style={styles.center}>
            {centerElement}
          </View>
        ) : (
          <View style={styles.spacer} />
        )}
        <View style={[styles.right, centerElement && !rightButton ? styles.narrowRight : null]}>
          {rightButton}
        </View>
      </View>
    </GradientView>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: NAV_HEADER_BACKGROUND },
  statusBar: { pointerEvents: 'none' },
  row: {
    height: 44,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  titleLayer: {
    ...StyleSheet.absoluteFill,
    paddingHorizontal: 56,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  title: { color: '#FFF', fontSize: TEXT.title, fontWeight: '600', textAlign: 'center' },
  back: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  backIcon: { width: 20, height: 20 },
  center: { flex: 1, marginLeft: 4, marginRight: 8 },
  spacer: { flex: 1 },
  right: { minWidth: 88, alignItems: 'flex-end', justifyContent: 'center' },
  narrowRight: { minWidth: 8, width: 8 },
});
