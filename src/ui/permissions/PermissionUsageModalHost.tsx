import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ModalLayer } from '../layers/ModalLayer';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import {
  dismissPermissionUsageModal,
  type PermissionUsageModalRequest,
  registerPermissionUsageModalPresenter,
  runPermissionUsageModalCallback,
} from './permissionUsageModal';

/** Draws the explanation that comes before the system asks for a permission. Mounted by the root. */
export function PermissionUsageModalHost() {
  const [request, setRequest] = useState<PermissionUsageModalRequest>();
  useEffect(() => registerPermissionUsageModalPresenter(setRequest), []);
  const window = useWindowDimensions();

  if (!request) return null;

  const { onCancel, onConfirm, hideCancel = false, closeOnConfirm = true } = request;
  const cancel = () => {
    dismissPermissionUsageModal();
    runPermissionUsageModalCallback(onCancel);
  };
  const confirm = () => {
    if (closeOnConfirm) dismissPermissionUsageModal();
    else setRequest({ ...request, onConfirm: undefined });
    runPermissionUsageModalCallback(onConfirm);
  };

  return (
    <ModalLayer name={request.title} onRequestClose={hideCancel ? undefined : cancel}>
      <View style={styles.mask}>
        <View
          style={[
            styles.card,
            { width: Math.min(window.width - 56, 340), maxHeight: window.height * 0.78 },
          ]}
          accessibilityRole="alert"
          accessibilityViewIsModal
        >
          <Text style={styles.title}>{request.title}</Text>
          <ScrollView style={styles.scroll} bounces={false}>
            <Text style={styles.message}>{request.message}</Text>
          </ScrollView>
          <View style={styles.buttons}>
            {!hideCancel && <ModalButton title={request.cancelText} onPress={cancel} />}
            <ModalButton title={request.confirmText} onPress={confirm} isMain />
          </View>
        </View>
      </View>
    </ModalLayer>
  );
}

interface ModalButtonProps {
  title: string;
  onPress: () => void;
  isMain?: boolean;
}

function ModalButton({ title, onPress, isMain = false }: ModalButtonProps) {
  return (
    <Pressable
      style={({ pressed }) => [
        styles.button,
        isMain && styles.mainButton,
        pressed && styles.pressed,
      ]}
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
    >
      <Text style={[styles.buttonText, isMain && styles.mainButtonText]}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  mask: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  card: { ...CARD, padding: 20, borderRadius: 14 },
  title: { fontSize: TEXT.title, fontWeight: '600', color: INK.text, textAlign: 'center' },
  scroll: { flexGrow: 0, maxHeight: 280, marginVertical: SPACE.l },
  message: { fontSize: TEXT.body, lineHeight: 22, color: INK.secondary },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: COLORS.cancel,
  },
  mainButton: { backgroundColor: COLORS.primary },
  pressed: { opacity: 0.85 },
  buttonText: { fontSize: TEXT.body, color: INK.secondary },
  mainButtonText: { color: SHADE.white, fontWeight: '600' },
});
