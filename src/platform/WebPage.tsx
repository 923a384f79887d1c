import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import type { WebPageProps } from './webPageProps';

/** The phone's own page view, which shows everything but a PDF. */
export function WebPage({ ref, ...page }: WebPageProps) {
  const isPdf = 'uri' in page.source && page.source.uri.startsWith('data:application/pdf');
  return isPdf ? <MissingPdf ref={ref} onError={page.onError} /> : <Page ref={ref} {...page} />;
}

/** Fails at once: the page view would stay white and say nothing. */
function MissingPdf({ ref, onError }: Pick<WebPageProps, 'ref' | 'onError'>) {
  const fail = () => onError?.({ code: 0, description: '请在浏览器中打开此 PDF 文件' });
  const failAtOnce = useEffectEvent(fail);
  useEffect(() => failAtOnce(), []);
  useImperativeHandle(ref, () => ({ reload: fail, run: () => {}, takePress: () => false }));
  return null;
}

/** From the touch of a slow finger until the page has said what was pressed. */
const PRESS_MS = 2000;

function Page({
  source,
  accessibilityLabel,
  scriptBeforeLoad,
  scriptAfterLoad,
  shouldOpen,
  canLocate = false,
  onMessage,
  onLoadStart,
  onLoadEnd,
  onLocation,
  onProgress,
  onHttpError,
  onError,
  isInset = false,
  ref,
}: WebPageProps) {
  const view = useRef<WebView>(null);
  const pressedAt = useRef(0);
  useImperativeHandle(
    ref,
    () => ({
      reload: () => view.current?.reload(),
      // The phone complains about a script that ends with anything else.
      run: (script) => view.current?.injectJavaScript(`${script};true;`),
      takePress() {
        const isFresh = Date.now() - pressedAt.current < PRESS_MS;
        pressedAt.current = 0;
        return isFresh;
      },
    }),
    [],
  );
  return (
    <WebView
      ref={view}
      source={source}
      accessibilityLabel={accessibilityLabel}
      style={[styles.page, isInset && styles.inset]}
      injectedJavaScriptBeforeContentLoaded={scriptBeforeLoad}
      injectedJavaScript={scriptAfterLoad}
      onShouldStartLoadWithRequest={({ url }) => shouldOpen?.(url) ?? true}
      onTouchStart={() => {
        pressedAt.current = Date.now();
      }}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      onLoadStart={onLoadStart}
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={({ url, loading }) => {
        if (!loading) onLocation?.(url);
      }}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onHttpError={({ nativeEvent }) => onHttpError?.(nativeEvent.statusCode)}
      onError={({ nativeEvent: { code, description, url } }) =>
        onError?.({ code, description, url })
      }
      geolocationEnabled={canLocate}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      domStorageEnabled
      sharedCookiesEnabled
      thirdPartyCookiesEnabled
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      scalesPageToFit={!isInset}
      setBuiltInZoomControls={!isInset}
      setDisplayZoomControls={false}
      mixedContentMode="compatibility"
      scrollEnabled={!isInset}
      // The phone limits the height of a hardware layer, and a long text is higher.
      androidLayerType={isInset ? 'none' : 'hardware'}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#FFF' },
  inset: { backgroundColor: 'transparent' },
});
