import { useEffect, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openAddress } from '../../platform/links';
import { WebPage } from '../../platform/WebPage';
import type { WebPageError, WebPageHandle, WebPageProps } from '../../platform/webPageProps';
import { getToken } from '../../session/session';
import { wording } from '../../util/wording';
import { Button } from '../Button';
import { EmptyStateView } from '../EmptyStateView';
import { useAndroidKeyboardScrollInset } from '../forms/keyboardHelpers';
import { imageSourceMap } from '../images';
import { FullScreenPageLayer } from '../layers/FullScreenPageLayer';
import { ManagedStatusBar } from '../ManagedStatusBar';
import { usePageTitle } from '../pageTitle';
import { INK, NAV_HEADER_BACKGROUND, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import {
  answerInAppWebMessage,
  openTelFromWebView,
  resolveInAppWebNavigation,
} from './webPageNavigation';
import { IN_APP_WEBVIEW_CLICK_BRIDGE_JS, IN_APP_WEBVIEW_ENABLE_ZOOM_JS } from './webPageScripts';
import { withoutLoginToken } from './withoutLoginToken';

/** The spinner gives way after this long, even when the page still loads. */
const LONGEST_SPIN = 12000;

interface InAppWebViewModalProps {
  visible: boolean;
  url: string;
  html?: string;
  htmlBaseUrl?: string;
  title?: string;
  pdfBase64?: string;
  pdfRemoteUrl?: string;
  onClose: () => void;
}

export function InAppWebViewModal({ visible, title, onClose, ...content }: InAppWebViewModalProps) {
  const page = readContent(content);
  return (
    <FullScreenPageLayer visible={visible && page !== null} name="webPage" onRequestClose={onClose}>
      <ManagedStatusBar barStyle="light-content" backgroundColor={NAV_HEADER_BACKGROUND} />
      <Header title={title?.trim() || '网页'} onBack={onClose} />
      {page && <Page {...page} key={page.key} />}
    </FullScreenPageLayer>
  );
}

function Header({ title, onBack }: { title: string; onBack: () => void }) {
  const insets = useSafeAreaInsets();
  const titleRef = usePageTitle();
  return (
    <View style={[styles.header, { paddingTop: insets.top }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="返回"
        onPress={onBack}
        style={styles.corner}
      >
        <Image
          source={imageSourceMap.app_icon_back}
          tintColor={SHADE.white}
          style={styles.backIcon}
        />
      </Pressable>
      <Text ref={titleRef} accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <View style={styles.corner} />
    </View>
  );
}

interface PageContent {
  /** Tells a new content from the same one. */
  key: string;
  source: WebPageProps['source'];
  /** What the system's browser can open when the page fails here. */
  externalUrl: string;
}

function Page({ source, externalUrl }: Omit<PageContent, 'key'>) {
  const page = useRef<WebPageHandle>(null);
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useAndroidKeyboardScrollInset();
  const [loading, setLoading] = useState(true);
  const [error, setError] = useState('');

  useEffect(() => {
    if (error) return;
    const timer = setTimeout(() => setLoading(false), LONGEST_SPIN);
    return () => clearTimeout(timer);
  }, [error]);

  const start = () => {
    setError('');
    setLoading(true);
  };
  const fail = (text: string) => {
    setLoading(false);
    setError(text);
  };

  const takePress = () => page.current?.takePress() ?? false;

  return (
    // A web page scrolls its fields into sight, but knows of no keyboard that lies over it.
    <View style={[styles.body, { paddingBottom: bottom + keyboardHeight }]}>
      <WebPage
        ref={page}
        source={source}
        scriptBeforeLoad={IN_APP_WEBVIEW_ENABLE_ZOOM_JS}
        scriptAfterLoad={`${IN_APP_WEBVIEW_ENABLE_ZOOM_JS}\n${IN_APP_WEBVIEW_CLICK_BRIDGE_JS}`}
        shouldOpen={(url) => {
          const { action, telUrl } = resolveInAppWebNavigation(url, takePress);
          if (telUrl) openTelFromWebView(telUrl, takePress);
          return action === 'allow';
        }}
        onMessage={(text) => answerInAppWebMessage(text, takePress)}
        onLoadStart={start}
        onLoadEnd={() => setLoading(false)}
        onProgress={(progress) => {
          if (progress >= 0.9) setLoading(false);
        }}
        onHttpError={(status) => fail(wording(`页面返回 HTTP ${status}`, NOT_LOADED))}
        onError={(failure) => fail(describeError(failure))}
      />
      {loading && !error && (
        <View style={styles.loading}>
          <EmptyStateView loading accessibilityLabel="网页加载中" />
        </View>
      )}
      {!!error && (
        <View style={styles.failure}>
          <Text accessibilityLiveRegion="polite" style={styles.failureText}>
            {error}
          </Text>
          <Button
            label="重试"
            accessibilityLabel="重试加载"
            onPress={() => {
              start();
              page.current?.reload();
            }}
          />
          {!!externalUrl && (
            <Button
              label="在浏览器中打开"
              accessibilityLabel="在系统浏览器中打开"
              look="outlined"
              onPress={async () => openAddress(withoutLoginToken(externalUrl, await getToken()))}
            />
          )}
        </View>
      )}
    </View>
  );
}

function readContent(
  content: Pick<
    InAppWebViewModalProps,
    'url' | 'html' | 'htmlBaseUrl' | 'pdfBase64' | 'pdfRemoteUrl'
  >,
): PageContent | null {
  const url = content.url.trim();
  const pdf = content.pdfBase64?.trim();
  if (pdf) {
    return {
      key: `pdf:${pdf.slice(0, 32)}`,
      source: { uri: `data:application/pdf;base64,${pdf}` },
      externalUrl: content.pdfRemoteUrl?.trim() ?? '',
    };
  }
  const html = content.html?.trim();
  if (html) {
    const baseUrl = content.htmlBaseUrl?.trim() ?? '';
    return { key: `html:${html.length}:${baseUrl}`, source: { html, baseUrl }, externalUrl: url };
  }
  return url ? { key: url, source: { uri: url }, externalUrl: url } : null;
}

function describeError({ code, description }: WebPageError): string {
  if (code === -1022 || /App Transport Security|secure connection/i.test(description)) {
    return wording(
      '无法加载：当前页面使用 http 或非 HTTPS，受系统安全策略限制。已放宽 ATS 后请重试；若仍失败，请改用 https 或在浏览器中打开。',
      '页面无法加载，请在浏览器中打开',
    );
  }
  const reason = description.trim();
  return wording(reason ? `无法加载页面\n${reason}` : `无法加载页面（错误码 ${code}）`, NOT_LOADED);
}

const NOT_LOADED = '页面无法加载，请检查网络后重试';

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', backgroundColor: NAV_HEADER_BACKGROUND },
  corner: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  backIcon: { width: 22, height: 22 },
  title: {
    flex: 1,
    color: SHADE.white,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'center',
  },
  body: { flex: 1, backgroundColor: SHADE.white },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  failure: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.l,
    padding: SPACE.xxl,
    backgroundColor: SHADE.white,
  },
  failureText: { fontSize: 14, lineHeight: 22, color: INK.secondary, textAlign: 'center' },
});
