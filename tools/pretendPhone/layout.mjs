/** Lays out what is drawn with the phone's own layout engine. Only the size of words is a guess. */
import Yoga, {
  Align,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout';

export const WINDOW = { width: 360, height: 800 };
const NORMAL_TEXT = 14;

const config = Yoga.Config.create();
config.setErrata(Errata.All);

/**
 * The place of everything in the window, by tag, each with the frame around it. `scrolled` tells how far each
 * scroll view is scrolled.
 */
export function layOut(drawn, scrolled) {
  const frames = new Map();
  const window = Yoga.Node.create(config);
  const boxes = drawn.map(boxOf);
  for (const { box } of boxes) window.insertChild(box, window.getChildCount());
  window.calculateLayout(WINDOW.width, WINDOW.height);
  for (const each of boxes) read(each, { x: 0, y: 0 });
  window.freeRecursive();
  return frames;

  function read({ node, box, inner }, from, outer) {
    const { left, top, width, height } = box.getComputedLayout();
    const origin = isLayer(node) ? { x: 0, y: 0 } : from;
    const frame = { node, outer, left, top, width, height };
    Object.assign(frame, { x: origin.x + left, y: origin.y + top });
    frames.set(node.tag, frame);
    const by = scrolled.get(node.tag) ?? { x: 0, y: 0 };
    for (const each of inner) read(each, { x: frame.x - by.x, y: frame.y - by.y }, frame);
  }
}

/** A dialog or sheet: it has a window of its own. */
export const isLayer = ({ viewName }) => viewName === 'RCTModalHostView';

function boxOf(node) {
  const { viewName, props, children } = node;
  const box = Yoga.Node.create(config);
  const style = isLayer(node) ? { position: 'absolute', ...WINDOW } : props;
  for (const [name, value] of Object.entries(style)) {
    if (value != null) SETTERS[name]?.(box, value);
  }
  const sizeOf = SIZES[viewName];
  if (sizeOf) {
    box.setMeasureFunc((width, mode) =>
      sizeOf(node, mode === MeasureMode.Undefined ? Number.POSITIVE_INFINITY : width),
    );
    return { node, box, inner: [] };
  }
  const inner = children.filter((child) => child.viewName !== 'RCTRawText').map(boxOf);
  for (const each of inner) box.insertChild(each.box, box.getChildCount());
  return { node, box, inner };
}

const SIZES = {
  RCTText: sizeOfText,
  AndroidTextInput: ({ props }, room) => ({
    width: Math.min(room, 100),
    height: 1.45 * (props.fontSize ?? NORMAL_TEXT),
  }),
  AndroidProgressBar: () => ({ width: 20, height: 20 }),
  AndroidSwitch: () => ({ width: 51, height: 27 }),
};

/** Chinese letters are as wide as high, the others about half as wide. */
function sizeOfText(node, room) {
  const { fontSize, lineHeight = 1.45 * fontSize, text } = wordsOf(node);
  const widths = text
    .split('\n')
    .map((line) => [...line].reduce((sum, letter) => sum + (letter > '\u2e00' ? 1 : 0.55), 0))
    .map((letters) => letters * fontSize);
  const lines = widths.reduce((sum, width) => sum + Math.max(1, Math.ceil(width / room)), 0);
  return {
    width: Math.min(Math.max(...widths), room),
    height: lineHeight * Math.min(lines, node.props.numberOfLines || lines),
  };
}

/** All words of a text, in the size of its first ones. */
function wordsOf({ props, children }) {
  const parts = children.map(wordsOf);
  return {
    fontSize: props.fontSize ?? parts[0]?.fontSize ?? NORMAL_TEXT,
    lineHeight: props.lineHeight ?? parts[0]?.lineHeight,
    text: props.text ?? parts.map(({ text }) => text).join(''),
  };
}

/** What each style says to the engine. */
const SETTERS = {
  flexDirection: named('setFlexDirection', FlexDirection),
  justifyContent: named('setJustifyContent', Justify),
  alignItems: named('setAlignItems', Align),
  alignSelf: named('setAlignSelf', Align),
  alignContent: named('setAlignContent', Align),
  flexWrap: named('setFlexWrap', { ...Wrap, Nowrap: Wrap.NoWrap }),
  display: named('setDisplay', Display),
  position: named('setPositionType', PositionType),
  overflow: named('setOverflow', Overflow),
  aspectRatio: (box, value) => box.setAspectRatio(Number(value)),
  gap: (box, value) => box.setGap(Gutter.All, value),
  rowGap: (box, value) => box.setGap(Gutter.Row, value),
  columnGap: (box, value) => box.setGap(Gutter.Column, value),
  inset: (box, value) => box.setPosition(Edge.All, value),
  margin: (box, value) => box.setMargin(Edge.All, value),
  padding: (box, value) => box.setPadding(Edge.All, value),
  borderWidth: (box, value) => box.setBorder(Edge.All, value),
};
for (const name of [
  ...['flex', 'flexGrow', 'flexShrink', 'flexBasis', 'width', 'height'],
  ...['minWidth', 'minHeight', 'maxWidth', 'maxHeight'],
]) {
  SETTERS[name] = (box, value) => box[`set${capital(name)}`](value);
}
const SIDES = ['Left', 'Top', 'Right', 'Bottom', 'Start', 'End'];
for (const side of SIDES) {
  SETTERS[side.toLowerCase()] = (box, value) => box.setPosition(Edge[side], value);
  SETTERS[`border${side}Width`] = (box, value) => box.setBorder(Edge[side], value);
}
for (const side of ['Horizontal', 'Vertical', ...SIDES]) {
  SETTERS[`margin${side}`] = (box, value) => box.setMargin(Edge[side], value);
  SETTERS[`padding${side}`] = (box, value) => box.setPadding(Edge[side], value);
}

/** 'flex-start' is FlexStart to the engine. */
function named(setter, names) {
  return (box, word) => box[setter](names[word.split('-').map(capital).join('')]);
}

function capital(word) {
  return word[0].toUpperCase() + word.slice(1);
}
