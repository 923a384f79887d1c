/*
 * Builds each symbol as a list of shapes in the 24 by 24 field of ShapeDrawing. Later shapes are
 * painted over earlier ones, so a gap must follow what it cuts and come before what should stay
 * whole, as with the core of the sun. The table is filled while the module loads and calls the
 * helpers below it, which works because function declarations are hoisted; as const arrows they
 * would throw.
 */
import type { Shape } from './ShapeDrawing';

/**
 * The symbols of the shop types, drawn by hand: not every phone and browser has letters for them,
 * and those that do pay no heed to the colour.
 */
export const SHOP_SYMBOLS = {
  '☀': [
    ...[0, 45, 90, 135].map((turn) => ({ ...box(11, 0, 2, 24, 1), ...turned(turn) })),
    { ...disc(12, 12, 15), isGap: true },
    disc(12, 12, 10),
  ],
  '⊕': [{ ...disc(12, 12, 20), borderWidth: 2 }, box(11, 6, 2, 12, 1), box(6, 11, 12, 2, 1)],
  '🍜': [
    { ...box(2, 12, 20, 9), borderBottomLeftRadius: 9, borderBottomRightRadius: 9 },
    box(8, 20, 8, 2),
    box(5, 4, 1.6, 6, 0.8),
    box(8.6, 3, 1.6, 7, 0.8),
    { ...box(14, 0, 1.6, 13, 0.8), ...turned(24) },
    { ...box(17.5, 0, 1.6, 13, 0.8), ...turned(24) },
  ],
  '🧋': [
    { ...box(13, 0, 2, 8, 1), ...turned(14) },
    box(4, 6, 16, 2.5, 1.2),
    { ...box(6, 9.5, 12, 13), borderBottomLeftRadius: 4, borderBottomRightRadius: 4 },
    ...[disc(9, 19.5, 2.4), disc(12, 17.5, 2.4), disc(15, 19.5, 2.4), disc(9, 15.5, 2.4)].map(
      (pearl) => ({ ...pearl, isGap: true }),
    ),
  ],
  '🔥': [flame(14, 15), { ...flame(17, 6.5), isGap: true }],
  '🍰': [
    disc(12, 4, 4.5),
    box(3, 7, 18, 4.5, 2),
    box(3, 12.5, 18, 3),
    { ...box(3, 16.5, 18, 5), borderBottomLeftRadius: 2, borderBottomRightRadius: 2 },
  ],
  '✨': [...star(10, 13, 14), ...star(19.5, 5, 6)],
  '🌍': [
    { ...disc(12, 12, 20), borderWidth: 2 },
    { ...disc(12, 12, 20), borderWidth: 2, transform: [{ scaleX: 0.45 }] },
    box(3, 11, 18, 2),
  ],
  '📦': [
    box(2, 4, 20, 5, 1.5),
    { ...box(3.5, 10, 17, 11), borderBottomLeftRadius: 2, borderBottomRightRadius: 2 },
    { ...box(9, 12, 6, 2, 1), isGap: true },
  ],
} satisfies Record<string, readonly Shape[]>;

export type ShopSymbol = keyof typeof SHOP_SYMBOLS;

function box(left: number, top: number, width: number, height: number, borderRadius = 0): Shape {
  return { left, top, width, height, borderRadius };
}

/**
 * Takes the centre and turns it into a corner: disc(12, 12, 20) starts at 2, 2 and has a radius of
 * 10.
 */
function disc(x: number, y: number, size: number): Shape {
  return box(x - size / 2, y - size / 2, size, size, size / 2);
}

/**
 * Turns about the shape's own centre. Spread over a shape it replaces an earlier transform and
 * does not add to it.
 */
function turned(degrees: number): Shape {
  return { transform: [{ rotate: `${degrees}deg` }] };
}

/** A disc with one corner left, which points upwards. */
function flame(y: number, size: number): Shape {
  // The last entry acts first: the turn brings the square corner from the top left to the top,
  // then the stretch makes the upright flame taller. The other way round it would come out
  // slanted.
  const transform: Shape['transform'] = [{ scaleY: 1.15 }, { rotate: '45deg' }];
  return { ...disc(12, y, size), borderTopLeftRadius: 0, transform };
}

/** Two slim diamonds across each other. */
function star(x: number, y: number, size: number): Shape[] {
  // Turned by 45 degrees the square stands on a corner, and the squeeze to 0.35 then makes it
  // slim: one copy upright, the other lying.
  const square = box(x - size / 2, y - size / 2, size, size, size / 12);
  return [
    { ...square, transform: [{ scaleX: 0.35 }, { rotate: '45deg' }] },
    { ...square, transform: [{ scaleY: 0.35 }, { rotate: '45deg' }] },
  ];
}
