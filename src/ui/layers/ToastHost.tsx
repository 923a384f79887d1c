import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fadeInAndOut } from '../../platform/fading';
import { announce } from '../../platform/screenReader';
import { TopLayer } from '../../platform/TopLayer';
import { SHADE, SPACE, TEXT } from '../palette';
import { registerToastPresenter } from '../toast';
import { layer } from './layerOrder';

const FADE = 180;
const STAY = 2000;
const FADING = fadeInAndOut(STAY + FADE, FADE);

/** The toast of a place that has none of its own: one at a time, over everything. */
export function ToastHost() {
  const [toast, setToast] = useState({ text: '', count: 0 });

  useEffect(
    () => registerToastPresenter((text) => setToast(({ count }) => ({ text, count: count + 1 }))),
    [],
  );
  useEffect(() => {
    if (!toast.text) return;
    announce(toast.text);
    const hiding = setTimeout(() => setToast({ ...toast, text: '' }), STAY + FADE);
    return () => clearTimeout(hiding);
  }, [toast]);

  if (!toast.text) return null;
  return (
    <TopLayer>
      <View key={toast.count} style={[styles.layer, FADING]}>
        <Text style={styles.box}>{toast.text}</Text>
      </View>
    </TopLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    ...layer('toast'),
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  box: {
    maxWidth: '80%',
    paddingVertical: SPACE.m,
    paddingHorizontal: 20,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.72)',
    color: SHADE.white,
    fontSize: TEXT.body,
    lineHeight: 22,
    textAlign: 'center',
  },
});
