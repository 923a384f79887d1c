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

/** A limit of 0 is none. The pictures come as they are: quality is for the phone's compressor. */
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
    input.addEventListener('change', () => {
      const files = Array.from(input.files ?? []).slice(0, limit || undefined);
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
