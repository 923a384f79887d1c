import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { safeAsyncHandler } from '../handlers';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../palette';
import { AboveKeyboard } from './AboveKeyboard';
import { ModalLayer } from './ModalLayer';

interface CardDialogButton {
  text: string;
  role?: 'cancel' | 'destructive';
  /** Of the text, in place of the colour that goes with the role. */
  color?: string;
  onPress: () => unknown;
  disabled?: boolean;
  /** Shows a spinner and takes no press: what was pressed is being worked on. */
  busy?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

interface CardDialogProps {
  visible: boolean;
  title?: string;
  children?: ReactNode;
  /** Side by side at the foot of the card. */
  buttons: readonly CardDialogButton[];
  /** The back key was pressed. Without it only a button closes the dialog. */
  onRequestClose?: () => void;
  /** The dimmed screen beside the card was pressed. */
  onPressOutside?: () => void;
  maxWidth?: number;
  /** In the upper part of the screen, not in its middle. */
  isAbove?: boolean;
}

/** A white card over the dimmed screen that wants an answer. */
export function CardDialog({
  visible,
  title,
  children,
  buttons,
  onRequestClose = ignoreBackKey,
  onPressOutside,
  maxWidth = 300,
  isAbove = false,
}: CardDialogProps) {
  if (!visible) return null;
  return (
    <ModalLayer name={title} tells={buttons.length === 1} onRequestClose={onRequestClose}>
      <AboveKeyboard style={[styles.mask, isAbove && styles.above]}>
        {onPressOutside && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="关闭"
            onPress={onPressOutside}
            style={StyleSheet.absoluteFill}
          />
        )}
        <View accessibilityRole="alert" style={[styles.card, { maxWidth }]}>
          {!!title && (
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
          )}
          <ScrollView
            keyboardShouldPersistTaps="handled"
            style={styles.scroll}
            contentContainerStyle={[styles.body, !title && styles.untitled]}
          >
            {children}
          </ScrollView>
          <View style={styles.buttons}>
            {buttons.map((button, index) => (
              <FootButton key={button.text} {...button} isFirst={index === 0} />
            ))}
          </View>
        </View>
      </AboveKeyboard>
    </ModalLayer>
  );
}

function FootButton({
  text,
  role,
  color,
  onPress,
  busy = false,
  disabled = busy,
  isFirst,
  ...spoken
}: CardDialogButton & { isFirst: boolean }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ busy, disabled }}
      {...spoken}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.button, !isFirst && styles.split, pressed && styles.pressed]}
    >
      {busy && <ActivityIndicator size="small" color={COLORS.primary} />}
      <Text
        style={[
          styles.buttonText,
          role === 'cancel' && styles.cancel,
          role === 'destructive' && styles.destructive,
          !!color && { color },
          disabled && styles.disabled,
        ]}
      >
        {text}
      </Text>
    </Pressable>
  );
}

function ignoreBackKey() {}

const hairline = { borderColor: SHADE.line };

const styles = StyleSheet.create({
  mask: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 36,
    backgroundColor: SHADE.dimmed,
  },
  above: { justifyContent: 'flex-start', paddingTop: '18%' },
  card: {
    width: '100%',
    maxHeight: '78%',
    flexShrink: 1,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.white,
    overflow: 'hidden',
  },
  title: {
    paddingTop: SPACE.xl,
    paddingHorizontal: SPACE.xl,
    fontSize: TEXT.title,
    fontWeight: '700',
    color: INK.text,
    textAlign: 'center',
  },
  scroll: { flexGrow: 0, maxHeight: 320 },
  body: { paddingTop: SPACE.s, paddingBottom: SPACE.xl, paddingHorizontal: SPACE.xl },
  untitled: { paddingTop: SPACE.xl },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, ...hairline },
  button: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
  },
  split: { borderLeftWidth: StyleSheet.hairlineWidth, ...hairline },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.04)' },
  buttonText: { fontSize: TEXT.body, fontWeight: '700', color: INK.link },
  cancel: { fontWeight: '400', color: INK.secondary },
  destructive: { color: SHADE.wrong },
  disabled: { opacity: 0.45 },
});
