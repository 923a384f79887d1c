import {
  ActivityIndicator,
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { useActing } from '../act';
import { COLORS, RADIUS, SHADE, SPACE, TEXT } from '../palette';
import { pickPhotoFromAlbumOrCamera } from './photoPickers';

interface PhotoCardProps {
  /** What the photo shows: "身份证人像页". */
  name: string;
  /** Says what is wanted while there is no photo yet. */
  hint: string;
  /** Where the photo stands, once it was uploaded. */
  url?: string;
  /** What is acted on while the photo is uploaded, and while it is read. See `act`. */
  on: string;
  /** How one takes or chooses it, where that is another way than usual. */
  pick?: (onUri: (uri: string) => void) => void;
  /** A photo was taken or chosen: upload it. */
  onPicked: (uri: string) => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Names the reading of a photo, which follows its upload. */
export function readingOf(photo: string): string {
  return `reading of ${photo}`;
}

/** A photo that a form asks for: a press takes or chooses one, or another in its place. */
export function PhotoCard({
  name,
  hint,
  url,
  on,
  pick = pickPhotoFromAlbumOrCamera,
  onPicked,
  style,
}: PhotoCardProps) {
  const isSent = useActing(on) !== undefined;
  const isRead = useActing(readingOf(on)) !== undefined;
  const isBusy = isSent || isRead;
  const state = isSent ? '上传中…' : isRead ? '识别中…' : url ? '已上传' : '';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={[name, state || hint].join('，')}
      accessibilityState={{ busy: isBusy, disabled: isBusy }}
      disabled={isBusy}
      onPress={() => pick(onPicked)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed, style]}
    >
      {url ? (
        <Image source={{ uri: url }} resizeMode="cover" style={styles.photo} />
      ) : (
        !isBusy && (
          <>
            <Text style={styles.plus}>+</Text>
            <Text style={styles.hint}>{hint}</Text>
          </>
        )
      )}
      {isBusy && (
        <View style={styles.busy}>
          <ActivityIndicator color={COLORS.primary} />
        </View>
      )}
      {!!state && <Text style={styles.state}>{state}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xs,
    padding: SPACE.m,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: COLORS.border,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.7 },
  photo: { ...StyleSheet.absoluteFill },
  plus: { color: COLORS.primary, fontSize: TEXT.figure, lineHeight: 26 },
  hint: { color: COLORS.textSecondary, fontSize: TEXT.small, textAlign: 'center' },
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
  state: {
    position: 'absolute',
    right: SPACE.xs,
    bottom: SPACE.xs,
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    backgroundColor: 'rgba(31, 39, 51, 0.6)',
    color: SHADE.white,
    fontSize: TEXT.tiny,
    overflow: 'hidden',
  },
});
