import { useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  TextInput,
  useWindowDimensions,
  View,
} from 'react-native';
import { Button } from '../ui/Button';
import { AboveKeyboard } from '../ui/layers/AboveKeyboard';
import { ModalLayer } from '../ui/layers/ModalLayer';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';

interface ImageCaptchaModalProps {
  visible: boolean;
  /** The picture to read; may be empty. */
  imageUri: string;
  onClose: () => void;
  onSubmit: (text: string) => void;
  onRefresh?: () => void;
  /** The typed characters are being checked, or another picture is on its way. */
  busy?: boolean;
}

/** Asks for the characters in a picture. Whoever shows it also closes it when the answer was right. */
export function ImageCaptchaModal({ visible, ...card }: ImageCaptchaModalProps) {
  if (!visible) return null;
  return (
    <ModalLayer name="请输入图形验证码" onRequestClose={card.onClose}>
      <AboveKeyboard style={styles.mask}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.middle}>
          <Card {...card} />
        </ScrollView>
      </AboveKeyboard>
    </ModalLayer>
  );
}

function Card({
  imageUri,
  onClose,
  onSubmit,
  onRefresh,
  busy,
}: Omit<ImageCaptchaModalProps, 'visible'>) {
  const { width } = useWindowDimensions();
  // What was typed belongs to its picture: a new one begins with an empty field.
  const [answer, setAnswer] = useState({ imageUri, typed: '' });
  const typed = answer.imageUri === imageUri ? answer.typed : '';
  return (
    <View style={[styles.card, { width: Math.min(width - 48, 320) }]}>
      <Text accessibilityRole="header" style={styles.title}>
        请输入图形验证码
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭"
        onPress={onClose}
        style={styles.close}
      >
        <Text style={styles.cross}>✕</Text>
      </Pressable>
      {!!imageUri && (
        <Pressable
          accessibilityRole="imagebutton"
          accessibilityLabel="换一张"
          disabled={!onRefresh}
          onPress={onRefresh}
        >
          <Image source={{ uri: imageUri }} resizeMode="contain" style={styles.picture} />
        </Pressable>
      )}
      {onRefresh && (
        <Button
          look="text"
          size="small"
          label="看不清？换一张"
          onPress={onRefresh}
          style={styles.refresh}
        />
      )}
      <TextInput
        accessibilityLabel="图形验证码"
        placeholder="请输入图中字符"
        placeholderTextColor={INK.placeholder}
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={8}
        value={typed}
        onChangeText={(text) => setAnswer({ imageUri, typed: text })}
        onSubmitEditing={() => onSubmit(typed.trim())}
        style={styles.input}
      />
      <Button
        label="确认"
        busy={busy}
        disabled={!typed.trim()}
        onPress={() => onSubmit(typed.trim())}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  mask: { flex: 1, backgroundColor: SHADE.dimmed },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  card: { padding: SPACE.l, borderRadius: RADIUS.card, backgroundColor: SHADE.white },
  title: {
    marginBottom: SPACE.l,
    fontSize: TEXT.title,
    fontWeight: '700',
    color: INK.text,
    textAlign: 'center',
  },
  close: {
    position: 'absolute',
    top: SPACE.xs,
    right: SPACE.xs,
    width: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cross: { fontSize: TEXT.title, color: INK.secondary },
  picture: {
    width: '100%',
    height: 52,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
  refresh: { alignSelf: 'flex-end' },
  input: {
    minHeight: TOUCH,
    marginBottom: SPACE.l,
    paddingHorizontal: SPACE.m,
    borderWidth: 1,
    borderColor: SHADE.line,
    borderRadius: RADIUS.small,
    outlineColor: COLORS.primary,
    fontSize: TEXT.title,
    color: INK.text,
  },
});
