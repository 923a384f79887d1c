export const COLORS = {
  primary: '#2B7CFF',
  primaryAlt: '#1E5FD9',
  navHeaderBackground: '#2B7CFF',
  cancel: '#F0F0F0',
  border: '#E0E0E0',
  placeholder: '#999',
  text: '#333',
  textSecondary: '#666',
  textMuted: '#999',
} as const;

export const NAV_HEADER_BACKGROUND = COLORS.navHeaderBackground;

/** The track of every on/off switch. */
export const RN_SWITCH_TRACK = { false: '#E5E7EB', true: COLORS.primary } as const;

/** The deeper blue of the login pages and of the legal texts, and the ground of what it marks. */
export const LOGIN_BLUE = '#0052D9';
export const LOGIN_BLUE_GROUND = '#E3EDFF';

/** What words are written in, by what they are. */
export const INK = {
  /** What one came to read. */
  text: '#1F2733',
  /** What it is called, and all that is told besides. Data is never lighter: it is read at a counter. */
  secondary: COLORS.textSecondary,
  /** Small words that lead further. The blue of buttons and figures is too light for them. */
  link: COLORS.primaryAlt,
  /** Stands in a field until something is typed. */
  placeholder: COLORS.placeholder,
  /** What is not chosen, or can't be. */
  idle: '#9B9B9B',
} as const;

/**
 * Shades beside the palette: white, the grounds that cards lie on, and the colours of meaning. These are
 * deep enough for small words, on white and under white.
 */
export const SHADE = {
  white: '#FFFFFF',
  ground: '#F5F7FA',
  /** The ground of a page under the blue bar. */
  page: '#F6F6F6',
  /** The ink of a link to a document of the insurance. */
  document: '#008BFF',
  line: '#ECEEF2',
  /** The ground of what is chosen. */
  chosen: '#EEF5FF',
  /** Lies over what waits below a dialog, and under words on a picture. */
  dimmed: 'rgba(0, 0, 0, 0.45)',
  done: '#2E7D32',
  wrong: '#CC2F47',
  wrongGround: '#FDF1F3',
  waiting: '#AD5A00',
} as const;

export const SPACE = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const;

export const RADIUS = { small: 6, card: 12, round: 999 } as const;

export const TEXT = { tiny: 11, small: 13, body: 15, title: 17, figure: 22 } as const;

/** What lies white on the ground of a page, with the one shadow that there is. */
export const CARD = {
  borderRadius: RADIUS.card,
  backgroundColor: SHADE.white,
  boxShadow: '0 1px 2px rgba(31, 39, 51, 0.04), 0 4px 16px rgba(31, 39, 51, 0.06)',
} as const;

/** The least height and width of anything that is pressed. */
export const TOUCH = 44;
