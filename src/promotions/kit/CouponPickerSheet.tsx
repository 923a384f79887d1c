import { useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '../../ui/Button';
import { imageSourceMap } from '../../ui/images';
import { ModalLayer } from '../../ui/ModalLayer';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { modalSheetBottomPadding } from '../../ui/SubPageView';

export interface CouponPickerItem {
  value: string;
  label: string;
  subtitle?: string;
}

interface CouponPickerSheetProps {
  title: string;
  items: readonly CouponPickerItem[];
  /** One tap decides, or one marks a choice and confirms it. */
  mode: 'tapCommit' | 'commitWithDone';
  /** Marked at first, where a choice is confirmed. */
  selectedValue?: string;
  onCommit: (value: string) => void;
  onRequestClose: () => void;
}

/** Asks for one of a list, in a sheet from below; open while drawn. */
export function CouponPickerSheet({
  title,
  items,
  mode,
  selectedValue = '',
  onCommit,
  onRequestClose,
}: CouponPickerSheetProps) {
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const isConfirmed = mode === 'commitWithDone';
  const [pending, setPending] = useState(isConfirmed ? selectedValue : '');

  function commit(value: string) {
    onCommit(value);
    onRequestClose();
  }

  return (
    <ModalLayer animationType="slide" onRequestClose={onRequestClose}>
      <View style={styles.layer}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={onRequestClose}
          style={styles.backdrop}
        />
        <View
          style={[
            styles.sheet,
            {
              maxHeight: Math.min(height * 0.72, 520),
              paddingBottom: modalSheetBottomPadding(insets.bottom),
            },
          ]}
        >
          <View style={styles.head}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              onPress={onRequestClose}
              style={styles.close}
            >
              <Image
                source={imageSourceMap.global_bar_dissmiss}
                tintColor={SHADE.ink}
                style={styles.cross}
              />
            </Pressable>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <View style={styles.close} />
          </View>
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.list}>
            {items.map(({ value, label, subtitle }, index) => (
              <Pressable
                // biome-ignore lint/suspicious/noArrayIndexKey: two options may have the same value, and none moves
                key={index}
                accessibilityRole="button"
                accessibilityLabel={[label, subtitle].filter(Boolean).join('，')}
                accessibilityState={{ selected: value === pending }}
                onPress={() => (isConfirmed ? setPending(value) : commit(value))}
                style={({ pressed }) => [
                  styles.row,
                  (pressed || (pending !== '' && value === pending)) && styles.marked,
                ]}
              >
                <Text style={styles.label}>{label}</Text>
                {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
              </Pressable>
            ))}
          </ScrollView>
          {isConfirmed && (
            <Button
              label="完成"
              disabled={pending === ''}
              onPress={() => commit(pending)}
              style={styles.done}
            />
          )}
        </View>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  sheet: {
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
    color: SHADE.ink,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'center',
  },
  list: { flexGrow: 0, flexShrink: 1, maxHeight: 420 },
  row: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: COLORS.border,
  },
  marked: { backgroundColor: '#EEF5FF' },
  label: { color: SHADE.ink, fontSize: TEXT.body },
  subtitle: { marginTop: 2, color: COLORS.textMuted, fontSize: TEXT.small },
  done: { marginTop: SPACE.m, marginHorizontal: SPACE.l },
});
