import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { WebPage } from '../../platform/WebPage';
import type { WebPageHandle } from '../../platform/webPageProps';
import { Button } from '../../ui/Button';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { LEAFLET_MAP_HOST_BASE } from './leafletMapHtml';
import {
  type MapPageCalls,
  type MapPageMessage,
  mapPageCall,
  readMapPageMessage,
} from './mapMessages';

const MEASURED_AFTER_MS = [0, 280, 900];

type Telling = 'setMapCenter' | 'setFencePoints';

interface MapPageProps<Name extends Telling> {
  /** What the map shows, for who listens to it. */
  accessibilityLabel: string;
  html: string;
  /** The call that tells the page what it shows. */
  tell: Name;
  /** What it is told: once it is ready, and whenever this is another object. */
  value: MapPageCalls[Name][0];
  onMessage: (message: MapPageMessage) => void;
  /** Only for a page without scripts from outside: they would know the place of the phone, too. */
  canLocate?: boolean;
  /** For other calls, which `mapPageCall` writes. */
  ref?: Ref<Pick<WebPageHandle, 'run'>>;
}

/** A map that fills its place. When no piece of it comes it says so, and can be tried again. */
export function MapPage<Name extends Telling>({
  accessibilityLabel,
  html,
  tell,
  value,
  onMessage,
  canLocate,
  ref,
}: MapPageProps<Name>) {
  const page = useRef<WebPageHandle>(null);
  const [visit, setVisit] = useState({ attempt: 1, isReady: false, progress: 'loading' });
  useImperativeHandle(ref, () => ({ run: (script) => page.current?.run(script) }), []);

  const { attempt, isReady, progress } = visit;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page of another attempt knows nothing yet
  useEffect(() => {
    if (isReady) page.current?.run(mapPageCall(tell, ...([value] as MapPageCalls[Name])));
  }, [attempt, isReady, tell, value]);

  /** Sometimes the page is there before its view, and would stay grey. */
  function measure() {
    for (const delay of MEASURED_AFTER_MS) {
      setTimeout(() => page.current?.run(mapPageCall('measureMap')), delay);
    }
  }

  function hear(message: MapPageMessage) {
    if (message.type === 'ready') setVisit((now) => ({ ...now, isReady: true }));
    if (message.type === 'tiles_ok') setVisit((now) => ({ ...now, progress: 'shown' }));
    if (message.type === 'tile_error' || message.type === 'error') {
      setVisit((now) => ({ ...now, progress: 'failed' }));
    }
    onMessage(message);
  }

  return (
    <View onLayout={measure} style={styles.place}>
      <WebPage
        key={attempt}
        ref={page}
        accessibilityLabel={accessibilityLabel}
        source={{ html, baseUrl: LEAFLET_MAP_HOST_BASE }}
        canLocate={canLocate}
        onLoadEnd={measure}
        onMessage={(text) => {
          const message = readMapPageMessage(text);
          if (message) hear(message);
        }}
      />
      {progress === 'loading' && (
        <View style={[styles.note, styles.untouchable]}>
          <ActivityIndicator size="small" color={COLORS.primary} />
          <Text style={styles.text}>地图加载中…</Text>
        </View>
      )}
      {progress === 'failed' && (
        <View accessibilityLiveRegion="polite" style={styles.note}>
          <Text style={styles.text}>地图加载失败</Text>
          <Button
            look="soft"
            size="small"
            label="重新加载"
            accessibilityLabel="重新加载地图"
            onPress={() => setVisit({ attempt: attempt + 1, isReady: false, progress: 'loading' })}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, backgroundColor: '#E8E4DC' },
  note: {
    position: 'absolute',
    top: SPACE.m,
    alignSelf: 'center',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.white,
    boxShadow: '0 2px 8px rgba(31, 39, 51, 0.2)',
  },
  untouchable: { pointerEvents: 'none' },
  text: { color: INK.text, fontSize: TEXT.small },
});
