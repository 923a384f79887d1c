import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SteadyView } from '../SteadyView';
import { hasTappedElsewhere } from './lastTaps';
import { layer } from './layerOrder';

/** From the look at a button to the tap on it. */
const LOOK_TO_TAP_MS = 500;

/** A tap that was on its way to what has been covered lands within this time. Who reads is slower. */
const SURPRISE_MS = 300;

/**
 * Who types on, now here and now there, hasn't looked up yet: each tap that is caught waits for the next one.
 * The number of a meal has no more digits; who taps on after that, or in one place, means it.
 */
const MOST_CAUGHT = 4;

interface TapPauseProps {
  /** What stands where, or how often that has changed. */
  after?: unknown;
  /** For what has just appeared by itself. */
  atFirst?: boolean;
}

/**
 * Lies over buttons or rows that may move by themselves. When they did, taps go nowhere for a moment: they
 * were meant for what stood there before. It stands last in the view that holds them.
 */
export function TapPause({ after = '', atFirst = false }: TapPauseProps) {
  const [known, setKnown] = useState(atFirst ? undefined : after);
  const [caught, setCaught] = useState(0);
  useEffect(() => {
    const isRead = atFirst && caught === 0;
    const end = setTimeout(() => setKnown(after), isRead ? SURPRISE_MS : LOOK_TO_TAP_MS);
    return () => clearTimeout(end);
  }, [after, atFirst, caught]);

  function catchTap(): boolean {
    if (atFirst && hasTappedElsewhere()) setCaught((count) => Math.min(count + 1, MOST_CAUGHT));
    return atFirst;
  }

  return known === after ? null : (
    <SteadyView onStartShouldSetResponder={catchTap} style={styles.cover} />
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, ...layer('tapCatcher') },
});
