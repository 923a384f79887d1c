import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import type { WebPageProps } from './webPageProps';

export function WebPage({
  source,
  scriptBeforeLoad,
  scriptAfterLoad,
  shouldOpen,
  onMessage,
  onLoadStart,
  onLoadEnd,
  onProgress,
  onHttpError,
  onError,
  ref,
}: WebPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ reload: () => view.current?.reload() }), []);
  return (
    <WebView
      ref={view}
      source={source}
      style={styles.page}
      injectedJavaScriptBeforeContentLoaded={scriptBeforeLoad}
      injectedJavaScript={scriptAfterLoad}
      onShouldStartLoadWithRequest={({ url }) => shouldOpen?.(url) ?? true}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      onLoadStart={onLoadStart}
      onLoadEnd={onLoadEnd}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onHttpError={({ nativeEvent }) => onHttpError?.(nativeEvent.statusCode)}
      onError={({ nativeEvent: { code, description } }) => onError?.({ code, description })}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      domStorageEnabled
      sharedCookiesEnabled
      thirdPartyCookiesEnabled
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      scalesPageToFit
      setBuiltInZoomControls
      setDisplayZoomControls={false}
      mixedContentMode="compatibility"
      androidLayerType="hardware"
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#FFF' },
});
