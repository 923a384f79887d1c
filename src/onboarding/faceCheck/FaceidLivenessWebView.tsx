import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { WebPage } from '../../platform/WebPage';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { useAndroidKeyboardScrollInset } from '../../ui/forms/keyboardHelpers';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { wording } from '../../util/wording';
import { createFacePage, type FacePageOptions, REPORT_LOCATION } from './facePage';

interface FaceidLivenessWebViewProps extends FacePageOptions {
  onRequestClose: () => void;
}

/** The provider's page, on which the applicant looks into the camera. */
export function FaceidLivenessWebView({ onRequestClose, ...options }: FaceidLivenessWebViewProps) {
  const [page] = useState(() => createFacePage(options));
  const { isLoading, error } = useStore(page.store);
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useAndroidKeyboardScrollInset();
  useEffect(() => page.start(), [page]);

  return (
    <TabPage title={wording('人脸核验（增强版·权威库·H5）', '人脸核验')} onBack={onRequestClose}>
      <Text style={styles.explanation}>
        {wording(
          '使用腾讯云「增强版人脸核身（权威库）- 浮层 H5」移动端流程（控制台 RuleId + 实名核身鉴权 URL，与微信小程序/移动浏览器一致）。跳转网关回调页会在加载完成后再关闭，尽量保证 GET 落库发出；最终以服务端为准。',
          '请本人按页面提示完成核验，完成后页面会自动关闭。',
        )}
      </Text>
      <View style={[styles.page, { marginBottom: bottom + keyboardHeight }]}>
        {error ? (
          <View style={styles.failure}>
            <Text accessibilityLiveRegion="polite" style={styles.reason}>
              {error}
            </Text>
            <Button label="关闭并重试" onPress={onRequestClose} />
          </View>
        ) : (
          <WebPage
            source={{ uri: options.h5Url }}
            scriptAfterLoad={REPORT_LOCATION}
            shouldOpen={page.mayOpen}
            onLocation={page.see}
            onMessage={page.receive}
            onError={page.fail}
          />
        )}
        {isLoading && (
          <View style={styles.loading}>
            <EmptyStateView loading accessibilityLabel="加载核验页…" />
          </View>
        )}
      </View>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  explanation: {
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
    color: INK.secondary,
    fontSize: TEXT.tiny,
    lineHeight: 16,
  },
  page: { flex: 1, backgroundColor: SHADE.white },
  loading: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.white, pointerEvents: 'none' },
  failure: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.l,
    padding: SPACE.xxl,
  },
  reason: { color: INK.secondary, fontSize: TEXT.body, lineHeight: 22, textAlign: 'center' },
});
