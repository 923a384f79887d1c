import type { ReactNode } from 'react';
import {
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { imageSourceMap } from '../images';
import { COLORS, INK, RADIUS, SHADE, TEXT, TOUCH } from '../palette';
import { modalSheetBottomPadding } from '../SubPageView';
import { AboveKeyboard } from './AboveKeyboard';
import { ModalLayer } from './ModalLayer';

interface BottomSheetProps {
  title: string;
  /** The cross, the back key or the dimmed screen was pressed. */
  onClose: () => void;
  /** For a sheet of several steps: the back key goes back by one of them. */
  onBackKey?: () => void;
  children: ReactNode;
  /** Of the sheet: how high it stands. */
  style?: StyleProp<ViewStyle>;
}

/** A white sheet that comes up from below and is open while drawn. */
export function BottomSheet({
  title,
  onClose,
  onBackKey = onClose,
  children,
  style,
}: BottomSheetProps) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ModalLayer name={title} animationType="slide" onRequestClose={onBackKey}>
      <AboveKeyboard style={[styles.layer, { paddingTop: top }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={onClose}
          style={styles.backdrop}
        />
        <View style={[styles.sheet, { paddingBottom: modalSheetBottomPadding(bottom) }, style]}>
          <View style={styles.head}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              onPress={onClose}
              style={styles.close}
            >
              <Image
                source={imageSourceMap.global_bar_dissmiss}
                tintColor={INK.text}
                style={styles.cross}
              />
            </Pressable>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <View style={styles.close} />
          </View>
          {children}
        </View>
      </AboveKeyboard>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.dimmed },
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: RADIUS.card,
    borderTopRightRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.border,
  },
  close: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 18, height: 18 },
  title: {
    flex: 1,
    color: INK.text,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'center',
  },
});
