import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { type Shape, ShapeDrawing } from './ShapeDrawing';

export type BenefitKind = 'fee' | 'clock' | 'shop' | 'rocket';

interface BenefitGlyphProps {
  kind: BenefitKind;
  /** The colour behind it. */
  ground: string;
}

export function BenefitGlyph({ kind, ground }: BenefitGlyphProps) {
  return (
    <ShapeDrawing shapes={GLYPHS[kind]} size={24} color={ONBOARDING.primary} ground={ground} />
  );
}

const GLYPHS: Record<BenefitKind, readonly Shape[]> = {
  fee: [
    { left: 7, top: 5, width: 10, height: 3, borderRadius: 1.5 },
    { left: 5, top: 10.5, width: 14, height: 3, borderRadius: 1.5 },
    { left: 3, top: 16, width: 18, height: 3, borderRadius: 1.5 },
  ],
  clock: [
    { left: 3, top: 3, width: 18, height: 18, borderRadius: 9, borderWidth: 2 },
    { left: 11, top: 7, width: 2, height: 6, borderRadius: 1 },
    { left: 11, top: 11, width: 6, height: 2, borderRadius: 1 },
  ],
  shop: [
    {
      left: 5,
      top: 3,
      width: 14,
      height: 14,
      borderRadius: 2,
      transform: [{ scaleY: 0.7 }, { rotate: '45deg' }],
    },
    { left: 5, top: 10, width: 14, height: 11, borderRadius: 2 },
    { left: 10, top: 14, width: 4, height: 7, isGap: true },
  ],
  rocket: [
    {
      left: 7.8,
      top: 3.5,
      width: 8.5,
      height: 8.5,
      borderRadius: 1.5,
      transform: [{ scaleY: 1.1 }, { rotate: '45deg' }],
    },
    { left: 6, top: 8, width: 12, height: 9, borderRadius: 2 },
    { left: 10, top: 10, width: 4, height: 4, borderRadius: 2, isGap: true },
    { left: 10.5, top: 18.5, width: 3, height: 4, borderRadius: 1.5 },
  ],
};
