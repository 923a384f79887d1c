import { Component, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { wording } from '../util/wording';
import { Button } from './Button';
import { INK, SPACE, TEXT } from './palette';

interface AppErrorBoundaryState {
  hasError: boolean;
  error: Error | null;
}

/** Stands in for the screens when one of them fails to draw. */
export class AppErrorBoundary extends Component<{ children: ReactNode }, AppErrorBoundaryState> {
  override state: AppErrorBoundaryState = { hasError: false, error: null };

  static getDerivedStateFromError(error: Error): AppErrorBoundaryState {
    return { hasError: true, error };
  }

  private drawAgain = () => this.setState({ hasError: false, error: null });

  override render() {
    if (!this.state.hasError) return this.props.children;
    return (
      <View style={styles.page}>
        <Text accessibilityRole="header" style={styles.title}>
          页面出现异常
        </Text>
        <Text accessibilityLiveRegion="polite" numberOfLines={5} style={styles.message}>
          {wording(this.state.error?.message ?? '', '') || '请尝试重新加载'}
        </Text>
        <Button
          label="重新加载"
          accessibilityLabel="重新加载页面"
          accessibilityHint={wording(
            '清除错误并重新渲染，若仍失败请联系技术支持',
            '若仍失败，请联系客服',
          )}
          onPress={this.drawAgain}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACE.xxl,
    backgroundColor: '#F5F5F5',
  },
  title: { fontSize: TEXT.title, fontWeight: '700', color: INK.text },
  message: {
    marginTop: SPACE.s,
    marginBottom: SPACE.xl,
    fontSize: TEXT.body,
    lineHeight: 22,
    color: INK.secondary,
    textAlign: 'center',
  },
});
