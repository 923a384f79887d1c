/** Colours and sizes of the pages on which a shop is decorated. */
export const SHOP_DECORATION = {
  primary: '#2B7CFF',
  tipBg: '#EEF5FF',
  track: '#E8EAED',
  pageBg: '#FFFFFF',
  text: '#1A1A1A',
  textSecondary: '#6B7280',
  textMuted: '#9CA3AF',
  hint: '#B3B9C4',
  divider: '#E8EAED',
  radiusBtn: 14,
  padH: 20,
} as const;
