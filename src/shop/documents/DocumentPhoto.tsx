import { useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { PhotoFrame } from '../../ui/photos/PhotoFrame';
import { PhotoViewer } from '../../ui/photos/PhotoViewer';
import type { PhotoState } from '../../ui/photos/photo';
import type { Document } from './document';

interface DocumentPhotoProps {
  document: Document;
  /** What is photographed: "营业执照". */
  name: string;
  /** Stands above it, where several photos belong to one document: "人像面". */
  title?: string;
  /** Opens the camera or the album. Without it the photo can only be looked at. */
  onPick?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The photo of a document with what became of it, and below it the ways on: another photo, and to have
 * it read once more. A press on the photo shows it large.
 */
export function DocumentPhoto({ document, name, title, onPick, style }: DocumentPhotoProps) {
  const state = useStore(document.store);
  const { photo, work, outcome } = state;
  const againLabel = outcome === 'notUploaded' ? '重试' : '重新识别';
  const readingLabel = document.isReadWhenAsked ? '图像识别' : againLabel;
  const [isViewed, setIsViewed] = useState(false);
  const { text, color } = progressOf(state);

  return (
    <View style={[styles.column, style]}>
      {!!title && <Text style={styles.title}>{title}</Text>}
      <PhotoFrame
        photo={photo}
        busy={!!work}
        accessibilityLabel={photo ? `查看${name}大图` : `${name}，拍照或从相册选择`}
        disabled={!photo && !onPick}
        onPress={photo ? () => setIsViewed(true) : onPick}
      />
      {/* What goes on by itself is told. */}
      {!document.isReadWhenAsked && (
        <Text accessibilityLiveRegion="polite" style={[styles.progress, { color }]}>
          {text}
        </Text>
      )}
      {onPick && (
        <View style={styles.buttons}>
          <Button
            look="outlined"
            size="small"
            label={photo ? '重新上传' : '从相册或拍照'}
            accessibilityLabel={photo ? `重新上传${name}` : `${name}，从相册或拍照`}
            onPress={onPick}
            style={styles.button}
          />
          {!!photo && (
            <Button
              look="soft"
              size="small"
              label={readingLabel}
              accessibilityLabel={`${name}${readingLabel}`}
              busy={work !== undefined}
              onPress={document.read}
              style={styles.button}
            />
          )}
        </View>
      )}
      {isViewed && <PhotoViewer photos={[photo]} onClose={() => setIsViewed(false)} />}
    </View>
  );
}

function progressOf({ url, work, outcome }: PhotoState): { text: string; color: string } {
  // It stays while the photo is read once more.
  if (outcome === 'read') return { text: '✓ 已上传并识别', color: READ };
  if (work) return { text: '上传/识别中…', color: INK.secondary };
  if (outcome === 'notUploaded') {
    return { text: '图片上传失败 · 请重新选择', color: WARNING };
  }
  if (outcome === 'notRead') return { text: '已上传 · 请手填并核对', color: WARNING };
  if (url) return { text: '✓ 已上传', color: READ };
  return { text: '待上传', color: INK.secondary };
}

const READ = '#1E8E3E';
const WARNING = '#B45309';

const styles = StyleSheet.create({
  column: { gap: SPACE.s },
  title: { color: INK.text, fontSize: TEXT.small, textAlign: 'center' },
  progress: { fontSize: TEXT.small, lineHeight: 18, textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
  button: { flexGrow: 1 },
});
