import { type TurboModule, TurboModuleRegistry } from 'react-native';

/**
 * The app's own native module for pictures, `PhotoSave.kt`, whose frame the Android build makes of this
 * file. It rejects with a text for the merchant.
 */
export interface Spec extends TurboModule {
  /** Puts a picture into the phone's album. */
  saveImageFile(path: string, fileName: string, mimeType: string): Promise<void>;
  /** Hands a picture to the app that the merchant chooses. */
  shareImageFile(path: string, mimeType: string, title: string): Promise<void>;
}

/** An app that was built without the module has none, and an older one lacks calls. */
export function photoSave(): Partial<Spec> | null {
  return TurboModuleRegistry.get<Spec>('QivPhotoSave');
}
