import { StyleSheet } from 'react-native';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';

export const TAG_COLORS = {
  dineIn: '#50A253',
  selfPickup: '#F2596C',
  delivery: '#658CB9',
} as const;

/** The look of an order card, shared by its pieces and by the smaller cards of booked orders. */
export const orderListItemCardStyles = StyleSheet.create({
  card: {
    ...CARD,
    marginHorizontal: SPACE.m,
    marginTop: SPACE.m,
    paddingHorizontal: SPACE.m,
    paddingBottom: SPACE.s,
  },

  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 2,
    paddingVertical: SPACE.s,
  },
  headBand: {
    marginHorizontal: -SPACE.m,
    paddingHorizontal: SPACE.m,
    borderTopLeftRadius: RADIUS.card,
    borderTopRightRadius: RADIUS.card,
    backgroundColor: '#FAFAFA',
  },
  tag: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: SPACE.xs,
    overflow: 'hidden',
    color: SHADE.white,
    // Called out at the counter: as easy to find as the sum.
    fontSize: 18,
    fontWeight: '700',
    lineHeight: 24,
  },
  orderNo: { width: '100%', color: INK.secondary, fontSize: TEXT.small },

  total: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.s,
    paddingTop: SPACE.s,
    paddingBottom: SPACE.xs,
  },
  sum: { flexShrink: 1, color: INK.text, fontSize: TEXT.body },
  price: { color: COLORS.primary, fontSize: TEXT.figure, fontWeight: '700' },
  fee: { color: INK.secondary, fontSize: TEXT.small },
  status: { color: COLORS.primary, fontSize: TEXT.body, fontWeight: '700' },

  line: { flexDirection: 'row', gap: SPACE.xs, paddingVertical: 2 },
  key: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 21 },
  value: { flex: 1, minWidth: 0, color: INK.text, fontSize: TEXT.body, lineHeight: 21 },
  strong: { fontWeight: '700' },
  blue: { color: COLORS.primary, fontWeight: '700' },
  wrong: { color: SHADE.wrong, fontWeight: '700' },
  overdue: {
    color: '#E65063',
    fontSize: TEXT.title,
    fontWeight: '700',
    lineHeight: 24,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },

  separator: { height: 1, marginTop: SPACE.s, backgroundColor: SHADE.line },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    marginTop: SPACE.xs,
    gap: SPACE.xs,
  },
  button: { height: TOUCH, justifyContent: 'center' },
  buttonShared: { flexGrow: 1, flexShrink: 1 },
  buttonText: {
    paddingHorizontal: 6,
    paddingVertical: SPACE.s,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
    fontSize: TEXT.small,
    fontWeight: '700',
    lineHeight: 20,
    textAlign: 'center',
  },
  /** On a small phone it still stands beside three buttons. */
  detail: {
    height: TOUCH,
    justifyContent: 'center',
    marginRight: -SPACE.xs,
    paddingLeft: SPACE.xs,
  },
  detailText: { color: INK.link, fontSize: TEXT.small, fontWeight: '600' },
  pressed: { opacity: 0.6 },
});
