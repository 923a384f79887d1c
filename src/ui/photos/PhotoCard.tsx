import type { StyleProp, ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import { PhotoFrame } from './PhotoFrame';
import type { Photo, PhotoState } from './photo';
import { pickPhotoFromAlbumOrCamera } from './photoPickers';

interface PhotoCardProps {
  /** What the photo shows: "身份证人像页". */
  name: string;
  /** Says what is wanted while there is no photo yet. */
  hint: string;
  photo: Photo;
  /** The form can do without it. */
  isOptional?: boolean;
  /** How one takes or chooses it, where that is another way than usual. */
  pick?: (onUri: (uri: string) => void, onRemove?: () => void) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * A photo that a form asks for: a press takes or chooses one, or another in its place. An optional one that can't be
 * uploaded may be taken away, for the form can't be sent with it.
 */
export function PhotoCard({
  name,
  hint,
  photo,
  isOptional,
  pick = pickPhotoFromAlbumOrCamera,
  style,
}: PhotoCardProps) {
  const { photo: shown, work, outcome } = useStore(photo.store);
  const state = stateOf(work, outcome, shown);
  const hasFailed = outcome === 'notUploaded';
  return (
    <PhotoFrame
      photo={shown}
      hint={hint}
      busy={!!work}
      accessibilityLabel={[name, state || hint].join('，')}
      state={state}
      hasFailed={hasFailed}
      onPress={() => pick(photo.add, isOptional && hasFailed ? () => photo.show('') : undefined)}
      style={style}
    />
  );
}

function stateOf(work: PhotoState['work'], outcome: PhotoState['outcome'], shown: string): string {
  if (work) return work === 'upload' ? '上传中…' : '识别中…';
  if (outcome === 'notUploaded') return '上传失败';
  return shown ? '已上传' : '';
}
