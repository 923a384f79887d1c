import { type PickerOptions, type PickerResult, pickFromLibrary } from '../../platform/imagePicker';
import { scheduleAfterActionSheetClose, showOptions } from '../../ui/actionSheet';
import { launchCameraWithPermission, reportImagePickerError } from '../../ui/photos/photoPickers';
import { quietly } from '../../util/quietly';

/** A picture or video that goes with the feedback. */
export interface FeedbackAttachment {
  /** Where it is on this phone. */
  uri: string;
  kind: 'image' | 'video';
  fileName?: string;
  mimeType?: string;
  /** In bytes, where the phone says it. */
  fileSize?: number;
}

const PHOTOS: PickerOptions = { mediaType: 'photo', quality: 0.85 };
const VIDEOS: PickerOptions = { mediaType: 'video', quality: 0.85 };

/** Offers the ways to a picture or video, and calls back with what was chosen. */
export function pickAttachments(
  most: number,
  onPicked: (attachments: FeedbackAttachment[]) => void,
): void {
  const row = (
    label: string,
    kind: FeedbackAttachment['kind'],
    pick: () => Promise<PickerResult>,
    failed = '无法打开相册',
  ) => ({
    label,
    onPress: () =>
      scheduleAfterActionSheetClose(() =>
        quietly(async () => {
          const result = await pick();
          if (!reportImagePickerError(result, failed)) onPicked(attachmentsIn(result, kind));
        }),
      ),
  });
  showOptions('添加附件', [
    row('拍照', 'image', () => launchCameraWithPermission(PHOTOS, 'feedback'), '无法打开相机'),
    row('从相册选择图片', 'image', () => pickFromLibrary({ ...PHOTOS, selectionLimit: most })),
    row('从相册选择视频', 'video', () => pickFromLibrary({ ...VIDEOS, selectionLimit: most })),
  ]);
}

function attachmentsIn({ assets = [] }: PickerResult, kind: FeedbackAttachment['kind']) {
  return assets.flatMap(({ uri, fileName, type, fileSize }): FeedbackAttachment[] =>
    uri ? [{ uri, kind, fileName, mimeType: type, fileSize }] : [],
  );
}
