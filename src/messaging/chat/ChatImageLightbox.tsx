import { Image, Pressable, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DimmedLayer } from '../../ui/layers/DimmedLayer';
import { RADIUS, SHADE, SPACE, TOUCH } from '../../ui/palette';
import { isRemoteHttpUrl } from '../../util/text';
import { offerToSave } from './offerToSave';

interface ChatImageLightboxProps {
  imageUrl: string;
  onClose: () => void;
}

/** A picture of a chat, as large as the screen has room for it. */
export function ChatImageLightbox({ imageUrl, onClose }: ChatImageLightboxProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  return (
    <DimmedLayer dimming={0.92} onClose={onClose}>
      <Pressable
        accessibilityRole="imagebutton"
        accessibilityLabel="聊天图片，点按关闭，长按保存"
        onPress={onClose}
        onLongPress={isRemoteHttpUrl(imageUrl) ? () => offerToSave(imageUrl) : undefined}
        delayLongPress={400}
      >
        <Image
          source={{ uri: imageUrl }}
          resizeMode="contain"
          style={{ width, height: Math.max(240, height - top - bottom - 48) }}
        />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭预览"
        onPress={onClose}
        style={[styles.close, { top: top + SPACE.s }]}
      >
        <Text style={styles.cross}>×</Text>
      </Pressable>
    </DimmedLayer>
  );
}

const styles = StyleSheet.create({
  close: {
    position: 'absolute',
    right: SPACE.m,
    width: TOUCH,
    height: TOUCH,
    borderRadius: RADIUS.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SHADE.dimmed,
  },
  cross: { fontSize: 26, lineHeight: 30, color: SHADE.white },
});
