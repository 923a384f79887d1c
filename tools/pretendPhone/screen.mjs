/** The screen of the pretended phone: where everything stands, how far it is scrolled, and the keyboard. */
import { isLayer, layOut, WINDOW } from './layout.mjs';
import { createRenderer, reachable } from './renderer.mjs';

/** The status bar, and a navigation bar of three buttons. */
export const BARS = { top: 30, right: 0, bottom: 48, left: 0 };
const KEYBOARD = 276;

const isSideways = ({ viewName }) => viewName === 'AndroidHorizontalScrollView';
export const isScrollView = (node) => node.viewName === 'RCTScrollView' || isSideways(node);

export function createScreen({ own, emit }) {
  const renderer = createRenderer(own, outdate);
  const { dispatch } = renderer;
  const offsets = new Map();
  const told = new Map();
  const known = new Set();
  let frames = new Map();
  let isOutdated = false;
  let commands = [];
  /** The field with the focus, which it keeps when the keyboard is put away by its own key. */
  let focused;
  let isKeyboardUp = false;
  let isKeyboardTold = false;
  let responder;

  Object.assign(renderer.binding, {
    dispatchCommand(node, command, [x, y] = []) {
      if (command === 'scrollTo') scroll(node, { x, y });
      if (command === 'focus') soon(() => openKeyboard(node));
      if (command === 'blur') soon(() => focused?.tag === node.tag && leaveField());
    },
    setIsJSResponder(node, isResponder) {
      if (isResponder) responder = node;
    },
  });

  const screen = {
    binding: renderer.binding,
    dispatch,
    /** Counts whatever is drawn or scrolled. */
    changes: 0,
    visible,
    measures: {
      measureInWindow: (node, tell) => tell(...placeBelowBar(node)),
      measure(node, tell) {
        const [x, y, width, height] = placeOf(node);
        tell(0, 0, width, height, x, y);
      },
      getBoundingClientRect: (node) => own(placeBelowBar(node)),
    },
    touch,
    pressBack,
    openKeyboard,
    closeKeyboard,
    focused: () => focused,
    isKeyboardUp: () => isKeyboardUp,
    scrollToEnds,
    canBeReached,
    isInSight,
    isLayerOpen: () => visible().some(isLayer),
  };
  return screen;

  function placeOf(node) {
    const { x, y, width, height } = frames.get(node?.tag) ?? NOWHERE;
    return [x, y, width, height];
  }

  /** Some places a phone counts from the lower edge of its status bar, except in a dialog. */
  function placeBelowBar(node) {
    const [x, y, ...size] = placeOf(node);
    const isInDialog = upwards(frames.get(node?.tag)).some((frame) => isLayer(frame.node));
    return [x, isInDialog ? y : y - BARS.top, ...size];
  }

  /** As on a phone, before what is drawn next is there. */
  function soon(command) {
    commands.push(command);
    outdate();
  }

  function outdate() {
    screen.changes += 1;
    if (!isOutdated) setTimeout(update);
    isOutdated = true;
  }

  /** Lays everything out anew, and tells the app what has moved. */
  function update() {
    isOutdated = false;
    const given = commands;
    commands = [];
    for (const command of given) command();
    frames = layOut(renderer.drawn(), offsets);
    for (const { node } of [...frames.values()]) {
      if (isScrollView(node) && offsets.has(node.tag)) scroll(node, offsets.get(node.tag));
    }
    noticeNew();
    if (isKeyboardUp !== isKeyboardTold) tellKeyboard();
    if (isKeyboardUp) keepInSight(focused);
    for (const { node, left: x, top: y, width, height } of frames.values()) {
      if (!node.props.onLayout) continue;
      const layout = { x, y, width, height };
      if (told.get(node.tag) === JSON.stringify(layout)) continue;
      told.set(node.tag, JSON.stringify(layout));
      dispatch(node, 'topLayout', { target: node.tag, layout });
    }
  }

  /** A dialog's window hides the keyboard of the page below, and a new field may want it. */
  function noticeNew() {
    if (focused && !frames.has(focused.tag)) leaveField();
    const isNew = ({ node }) => !known.has(node.tag) && known.add(node.tag);
    for (const { node } of [...frames.values()].filter(isNew)) {
      if (isLayer(node)) {
        closeKeyboard();
        dispatch(node, 'topShow', { target: node.tag });
      }
      if (node.props.autoFocus) openKeyboard(node);
    }
  }

  /** All of the newest dialog or sheet, or else of the page. */
  function visible() {
    const all = [...reachable(renderer.drawn())];
    const newest = all.filter(isLayer).sort((a, b) => b.tag - a.tag)[0];
    return newest ? [...reachable([newest])] : all;
  }

  /** How far a scroll view can be scrolled. */
  function endOf({ node, width, height }) {
    const content = frames.get(node.children[0]?.tag) ?? NOWHERE;
    return isSideways(node)
      ? { x: Math.max(0, content.width - width), y: 0 }
      : { x: 0, y: Math.max(0, content.height - height) };
  }

  function scroll(node, to) {
    const view = frames.get(node.tag);
    if (!view) return;
    const end = endOf(view);
    const contentOffset = {
      x: Math.min(Math.max(0, to.x), end.x),
      y: Math.min(Math.max(0, to.y), end.y),
    };
    const from = offsets.get(node.tag) ?? NOWHERE;
    if (from.x === contentOffset.x && from.y === contentOffset.y) return;
    offsets.set(node.tag, contentOffset);
    outdate();
    dispatch(view.node, 'topScroll', {
      target: node.tag,
      contentOffset,
      contentSize: { width: view.width + end.x, height: view.height + end.y },
      layoutMeasurement: { width: view.width, height: view.height },
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      zoomScale: 1,
    });
  }

  function scrollToEnds() {
    for (const view of visible().filter(isScrollView)) scroll(view, { x: 0, y: Infinity });
  }

  /** As a phone does it when a scroll view becomes smaller than what it shows. */
  function keepInSight(field) {
    const place = frames.get(field.tag);
    const view = upwards(place).find(({ node }) => isScrollView(node) && !isSideways(node));
    if (!view) return;
    const above = view.y - place.y;
    const below = place.y + place.height - (view.y + view.height);
    const { y } = offsets.get(view.node.tag) ?? NOWHERE;
    if (above > 0) scroll(view.node, { x: 0, y: y - above });
    else if (below > 0) scroll(view.node, { x: 0, y: y + below });
  }

  /** Answers who took the touch. One that is `withdrawn` presses nothing. */
  function touch(node, { withdrawn = false } = {}) {
    const { x, y, width, height } = frames.get(node.tag) ?? NOWHERE;
    const [locationX, locationY] = [width / 2, height / 2];
    const place = { locationX, locationY, pageX: x + locationX, pageY: y + locationY };
    const finger = { target: node.tag, identifier: 0, timestamp: Date.now(), ...place };
    const touched = { ...finger, changedTouches: [finger] };
    responder = undefined;
    dispatch(node, 'topTouchStart', { ...touched, touches: [finger] });
    dispatch(node, withdrawn ? 'topTouchCancel' : 'topTouchEnd', { ...touched, touches: [] });
    return responder;
  }

  function pressBack() {
    const [top] = visible();
    if (isKeyboardUp) closeKeyboard();
    else if (top && isLayer(top)) dispatch(top, 'topRequestClose', {});
    else emit('hardwareBackPress');
  }

  function openKeyboard(field) {
    if (focused?.tag !== field.tag) {
      leaveField();
      focused = field;
      dispatch(field, 'topFocus', { target: field.tag });
    }
    isKeyboardUp = true;
    outdate();
  }

  /** As its own key or the back key does: the field keeps the focus. */
  function closeKeyboard() {
    isKeyboardUp = false;
    outdate();
  }

  function leaveField() {
    const field = focused;
    focused = undefined;
    closeKeyboard();
    if (field) dispatch(field, 'topBlur', { target: field.tag });
  }

  /** Only what has changed: where one field follows another, the keyboard stays and tells nothing. */
  function tellKeyboard() {
    isKeyboardTold = isKeyboardUp;
    const height = isKeyboardUp ? KEYBOARD : 0;
    // Once it is hidden, a phone tells how high the free part of its screen is, in place of where that ends.
    const screenY = isKeyboardUp ? floor() : floor() - BARS.top;
    const endCoordinates = { height, screenY, screenX: 0, width: WINDOW.width };
    const event = isKeyboardUp ? 'keyboardDidShow' : 'keyboardDidHide';
    emit(event, own({ endCoordinates, duration: 0, easing: 'keyboard' }));
    outdate();
  }

  /** Down to here one sees what is drawn. */
  function floor() {
    return WINDOW.height - BARS.bottom - (isKeyboardUp ? KEYBOARD : 0);
  }

  /** Whether its middle comes off the bars and the keyboard, however far one has to scroll. */
  function canBeReached(node) {
    const frame = frames.get(node.tag);
    if (!frame || isMoving(frame)) return true;
    let [highest, lowest] = [middleOf(frame), middleOf(frame)];
    for (const view of upwards(frame.outer).filter((outer) => isScrollView(outer.node))) {
      const { y } = offsets.get(view.node.tag) ?? NOWHERE;
      highest -= endOf(view).y - y;
      lowest += y;
    }
    return highest <= floor() && lowest >= BARS.top;
  }

  /** Whether one sees its middle as it stands. */
  function isInSight(node) {
    const frame = frames.get(node.tag);
    if (!frame || isMoving(frame)) return true;
    const middle = middleOf(frame);
    const isWithin = (top, bottom) => middle > top && middle < bottom;
    return (
      isWithin(BARS.top, floor()) &&
      upwards(frame.outer)
        .filter((outer) => isScrollView(outer.node) && !isSideways(outer.node))
        .every(({ y, height }) => isWithin(y, y + height))
    );
  }
}

const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };
const middleOf = ({ y, height }) => y + height / 2;

/** A frame and all around it. */
function upwards(frame) {
  return frame ? [frame, ...upwards(frame.outer)] : [];
}

/** An animation has it: only later its place is known. */
function isMoving(frame) {
  return upwards(frame).some(
    ({ node: { props } }) => props.transform?.length > 0 || props.opacity === 0,
  );
}
