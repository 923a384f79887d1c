import { PhotoViewer } from '../../ui/photos/PhotoViewer';
import { isRemoteHttpUrl } from '../../util/text';
import { offerToSave } from './offerToSave';

interface ChatImageLightboxProps {
  imageUrl: string;
  onClose: () => void;
}

/** A picture of a chat, as large as the screen has room for it. What is still being sent is not saved. */
export function ChatImageLightbox({ imageUrl, onClose }: ChatImageLightboxProps) {
  return (
    <PhotoViewer
      photos={[imageUrl]}
      label="聊天图片，点按关闭，长按保存"
      onClose={onClose}
      onLongPress={isRemoteHttpUrl(imageUrl) ? offerToSave : undefined}
    />
  );
}
