import {
  type CameraOptions,
  type ImageLibraryOptions,
  type ImagePickerResponse,
  launchCamera,
  launchImageLibrary,
} from 'react-native-image-picker';
import { movedTo } from './pickedFile';

/** The library's own options; its type knows only steps of 0.1 of quality, its code every value. */
export type PickerOptions = Omit<CameraOptions & ImageLibraryOptions, 'quality'> & {
  quality?: number;
};

export type PickerResult = ImagePickerResponse;

export function pickFromCamera(options: PickerOptions): Promise<PickerResult> {
  return openOnce(() => launchCamera(options as CameraOptions));
}

export function pickFromLibrary(options: PickerOptions): Promise<PickerResult> {
  return openOnce(() => launchImageLibrary(options as ImageLibraryOptions));
}

/** So long a slow phone needs to draw the camera or the album over the app. */
const OPENING_MS = 1500;
const LONG_AGO = -OPENING_MS;
let openedAt = LONG_AGO;

/** The second of two quick taps would open a second camera, and only one of them hands over its photo. */
async function openOnce(open: () => Promise<PickerResult>): Promise<PickerResult> {
  if (performance.now() - openedAt < OPENING_MS) return { didCancel: true };
  openedAt = performance.now();
  try {
    return await open();
  } finally {
    openedAt = LONG_AGO;
  }
}

/** The address under which an image view shows a picked picture. */
export function displayUri(uri: string): string {
  return movedTo(uri) ?? uri;
}
