import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { safeAsyncHandler } from '../../ui/handlers';
import { COLORS, SHADE } from '../../ui/palette';
import { useNotify } from '../NotifyProvider';

export const NOTIFY_BTN_HEIGHT = 100;
export const LEAST_BUTTON = 56;

interface NotifyButtonProps {
  /** Over the lower edge of the area around it, or in the flow of the page. */
  layout?: 'overlay' | 'docked';
}

/** The big button: tells the customer behind the typed number to come for the meal. */
export function NotifyButton({ layout = 'overlay' }: NotifyButtonProps) {
  const notify = useNotify();
  if (!notify?.showNotifyButton) return null;
  const { takeCode, notifyLoading, notifyTakeFood } = notify;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spokenLabel(takeCode.trim(), notifyLoading)}
      accessibilityHint={notifyLoading ? '正在提交，请稍候' : '向用户发送取餐短信通知'}
      aria-busy={notifyLoading}
      disabled={notifyLoading}
      onPress={safeAsyncHandler(notifyTakeFood)}
      style={({ pressed }) => [
        styles.button,
        layout === 'overlay' && styles.overlay,
        pressed && styles.pressed,
      ]}
    >
      {notifyLoading ? (
        <ActivityIndicator size="small" color={SHADE.white} />
      ) : (
        <Text style={styles.title}>通知取餐</Text>
      )}
    </Pressable>
  );
}

function spokenLabel(takeCode: string, isLoading: boolean): string {
  if (isLoading) return '通知取餐，提交中';
  return takeCode ? `通知取餐，将使用订单短号 ${takeCode}` : '通知取餐';
}

const styles = StyleSheet.create({
  button: {
    width: '100%',
    height: NOTIFY_BTN_HEIGHT,
    flexShrink: 1,
    minHeight: LEAST_BUTTON,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.primary,
  },
  overlay: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  pressed: { backgroundColor: COLORS.primaryAlt },
  title: { color: SHADE.white, fontSize: 40, fontWeight: '500' },
});
