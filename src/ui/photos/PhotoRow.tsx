import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { displayUri } from '../../platform/imagePicker';
import { thenHold } from '../layers/tappedPlace';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';

interface PhotoRowProps {
  /** Addresses on the phone or on the web. */
  uris: readonly string[];
  /** So many photos the row takes, where there is a limit. */
  most?: number;
  /** Which of them are videos: of those nothing is to be seen here. */
  isVideo?: (uri: string) => boolean;
  /** What a screen reader says of the cell that adds one: "添加门头照". */
  addLabel: string;
  /** What stands in that cell. */
  addText?: string;
  onAdd: () => unknown;
  onRemove: (uri: string) => unknown;
}

/** Several photos of one kind: each can be taken away, and more be added while there is room. */
export function PhotoRow({
  uris,
  most = Infinity,
  isVideo = () => false,
  addLabel,
  addText = '添加',
  onAdd,
  onRemove,
}: PhotoRowProps) {
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {uris.map((uri, index) => (
        <View key={uri}>
          {isVideo(uri) ? (
            <View
              accessible
              accessibilityLabel={`第 ${index + 1} 个，视频`}
              style={[styles.cell, styles.video]}
            >
              <Text style={styles.videoText}>视频</Text>
            </View>
          ) : (
            <Image
              source={{ uri: displayUri(uri) }}
              resizeMode="cover"
              accessible
              accessibilityLabel={`第 ${index + 1} 张`}
              style={styles.cell}
            />
          )}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="删除此图"
            accessibilityHint={`第 ${index + 1} 张`}
            onPress={thenHold(() => onRemove(uri))}
            style={({ pressed }) => [styles.corner, pressed && styles.pressed]}
          >
            <Text style={styles.cross}>×</Text>
          </Pressable>
        </View>
      ))}
      {uris.length < most && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={addLabel}
          onPress={onAdd}
          style={({ pressed }) => [styles.cell, styles.add, pressed && styles.pressed]}
        >
          <Text style={styles.plus}>+</Text>
          <Text style={styles.addText}>{addText}</Text>
        </Pressable>
      )}
    </ScrollView>
  );
}

const CROSS = 22;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.s },
  cell: { width: 80, height: 80, borderRadius: RADIUS.small, backgroundColor: SHADE.line },
  video: { alignItems: 'center', justifyContent: 'center', backgroundColor: INK.text },
  videoText: { color: SHADE.white, fontSize: TEXT.small },
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: TOUCH,
    height: TOUCH,
    padding: SPACE.xs,
    alignItems: 'flex-end',
  },
  cross: {
    width: CROSS,
    height: CROSS,
    borderRadius: CROSS / 2,
    backgroundColor: 'rgba(31, 39, 51, 0.7)',
    color: SHADE.white,
    fontSize: TEXT.body,
    lineHeight: CROSS,
    textAlign: 'center',
    overflow: 'hidden',
  },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: COLORS.border,
    backgroundColor: SHADE.ground,
  },
  pressed: { opacity: 0.6 },
  plus: { color: COLORS.primary, fontSize: TEXT.figure, lineHeight: 26 },
  addText: { color: INK.secondary, fontSize: TEXT.small, textAlign: 'center' },
});
