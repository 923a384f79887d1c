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
  return launchCamera(options as CameraOptions);
}

export function pickFromLibrary(options: PickerOptions): Promise<PickerResult> {
  return launchImageLibrary(options as ImageLibraryOptions);
}

/** The address under which an image view shows a picked picture. */
export function displayUri(uri: string): string {
  return movedTo(uri) ?? uri;
}
