import type { ImageSourcePropType } from 'react-native';
import { pictures } from '../assets/generated/pictures';

export type ImageKey = keyof typeof pictures;

/** The named pictures that ship with the app. */
export const imageSourceMap: Readonly<Record<ImageKey, ImageSourcePropType>> = pictures;
