import { type ReactNode, useRef } from 'react';
import { AppState, type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { watchPresses } from '../../platform/screenReader';
import { endWork, noteTouch } from '../../records/atWork';
import { SteadyView } from '../SteadyView';
import { FINGER, noteRelease, noteTap } from './lastTaps';
import { layer } from './layerOrder';
import { heldPlace, noteTapped, waitForRest } from './tappedPlace';

AppState.addEventListener('change', (state) => {
  if (state !== 'active') endWork();
});

/** Catches the held taps within all that it holds: once around the app, and within each modal layer. */
export function TapGuard({ children }: { children: ReactNode }) {
  const area = useRef<View>(null);
  const left = useRef(0);

  /** A wide browser window shows the app in its middle. */
  function measure(): void {
    area.current?.measureInWindow((x) => {
      left.current = x;
    });
  }

  /** Only watches: the tap goes on to whatever it is for. */
  function watchTap({ target, nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
    noteTap({ x: pageX - left.current, y: pageY });
    noteTapped(target);
    noteTouch();
    return false;
  }

  return (
    <View
      ref={area}
      onTouchEndCapture={noteRelease}
      onLayout={measure}
      onStartShouldSetResponderCapture={watchTap}
      {...watchPresses(noteTouch)}
      style={styles.area}
    >
      {children}
      <Catcher />
    </View>
  );
}

function Catcher() {
  const { held } = useStore(heldPlace);
  if (!held) return null;
  const place = { top: held.y - FINGER, left: held.x - FINGER };
  return <SteadyView onStartShouldSetResponder={catchTap} style={[styles.catcher, place]} />;
}

function catchTap(): true {
  waitForRest();
  return true;
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  catcher: {
    position: 'absolute',
    width: 2 * FINGER,
    height: 2 * FINGER,
    ...layer('tapCatcher'),
  },
});
