import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import { RADIUS, SHADE, SPACE, TEXT } from '../palette';
import { PhotoFrame } from './PhotoFrame';
import type { Photo, PhotoState } from './photo';
import { pickPhotoFromAlbumOrCamera } from './photoPickers';

interface PhotoCardProps {
  /** What the photo shows: "身份证人像页". */
  name: string;
  /** Says what is wanted while there is no photo yet. */
  hint: string;
  photo: Photo;
  /** How one takes or chooses it, where that is another way than usual. */
  pick?: (onUri: (uri: string) => void) => void;
  style?: StyleProp<ViewStyle>;
}

/** A photo that a form asks for: a press takes or chooses one, or another in its place. */
export function PhotoCard({
  name,
  hint,
  photo,
  pick = pickPhotoFromAlbumOrCamera,
  style,
}: PhotoCardProps) {
  const { photo: shown, work, outcome } = useStore(photo.store);
  const state = stateOf(work, outcome, shown);
  return (
    <PhotoFrame
      photo={shown}
      hint={hint}
      busy={!!work}
      accessibilityLabel={[name, state || hint].join('，')}
      onPress={() => pick(photo.add)}
      style={style}
    >
      {!!state && (
        <Text style={[styles.state, outcome === 'notUploaded' && styles.failed]}>{state}</Text>
      )}
    </PhotoFrame>
  );
}

function stateOf(work: PhotoState['work'], outcome: PhotoState['outcome'], shown: string): string {
  if (work) return work === 'upload' ? '上传中…' : '识别中…';
  if (outcome === 'notUploaded') return '上传失败';
  return shown ? '已上传' : '';
}

const styles = StyleSheet.create({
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
  failed: { backgroundColor: SHADE.wrong },
});
