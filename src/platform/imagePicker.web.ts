import type {
  CameraOptions,
  ImageLibraryOptions,
  ImagePickerResponse,
} from 'react-native-image-picker';
import { registerPickedFile } from './pickedFile';

export type PickerOptions = Omit<CameraOptions & ImageLibraryOptions, 'quality'> & {
  quality?: number;
};

export type PickerResult = ImagePickerResponse;

/** An image view cannot load the addresses that picked files get here; these it can. */
const displayUris = new Map<string, string>();

export function displayUri(uri: string): string {
  return displayUris.get(uri) ?? uri;
}

/** Browsers on a phone open the camera; on a desk they offer files. */
export function pickFromCamera(options: PickerOptions): Promise<PickerResult> {
  return pickFiles(options, 1, (input) => input.setAttribute('capture', 'environment'));
}

export function pickFromLibrary(options: PickerOptions): Promise<PickerResult> {
  return pickFiles(options, options.selectionLimit ?? 1);
}

/** A limit of 0 is none. */
function pickFiles(
  options: PickerOptions,
  limit: number,
  prepare?: (input: HTMLInputElement) => void,
): Promise<PickerResult> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = { photo: 'image/*', video: 'video/*', mixed: 'image/*,video/*' }[
    options.mediaType
  ];
  input.multiple = limit !== 1;
  prepare?.(input);

  return new Promise((resolve) => {
    input.addEventListener('cancel', () => resolve({ didCancel: true }));
    input.addEventListener('change', async () => {
      const chosen = Array.from(input.files ?? []).slice(0, limit || undefined);
      const files = await Promise.all(chosen.map((file) => scaled(file, options)));
      resolve({
        assets: files.map((file) => ({
          uri: addressOf(file),
          fileName: file.name,
          fileSize: file.size,
          type: file.type,
        })),
      });
    });
    input.click();
  });
}

function addressOf(file: File): string {
  const uri = registerPickedFile(file);
  displayUris.set(uri, URL.createObjectURL(file));
  return uri;
}

/** As the phone's picker does, where a picture is larger than asked for; all others come as they are. */
async function scaled(
  file: File,
  { maxWidth = 0, maxHeight = 0, quality }: PickerOptions,
): Promise<File> {
  if (!maxWidth || !maxHeight || !file.type.startsWith('image/')) return file;
  try {
    const picture = await createImageBitmap(file);
    const scale = Math.min(maxWidth / picture.width, maxHeight / picture.height);
    if (scale >= 1) return file;
    const canvas = document.createElement('canvas');
    canvas.width = Math.round(picture.width * scale);
    canvas.height = Math.round(picture.height * scale);
    canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
    const type = file.type === 'image/png' ? file.type : 'image/jpeg';
    const smaller = await new Promise<Blob | null>((resolve) =>
      canvas.toBlob(resolve, type, quality),
    );
    return smaller ? new File([smaller], file.name, { type }) : file;
  } catch {
    // The browser can't read it; the picture service may.
    return file;
  }
}
