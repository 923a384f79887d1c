import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { BalancedText } from '../../ui/BalancedText';
import { BlueBar } from '../../ui/BlueBar';
import { INK, SHADE, SPACE, TOUCH } from '../../ui/palette';
import { useNotify } from '../NotifyProvider';
import { KeyPad, LEAST_PAD } from './KeyPad';
import { LEAST_BUTTON, NotifyButton } from './NotifyButton';

/** Type the number on the ticket, press the big button: the customer comes. */
export function NotifyPage({ onShowToday }: { onShowToday: () => void }) {
  const notify = useNotify();
  if (!notify) return null;
  const { takeCode, setTakeCode } = notify;
  return (
    <View style={styles.page}>
      <BlueBar style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          通知取餐
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="今日订单"
          accessibilityHint="查看今日订单列表"
          onPress={onShowToday}
          style={styles.today}
        >
          <Text style={styles.todayText}>今日订单</Text>
        </Pressable>
      </BlueBar>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.top}>
          <ShortNumber value={takeCode} />
          <View
            accessible
            accessibilityLabel="请输入订单编号（#后面的号码），即可给对应订单的用户发送短信通知用户取餐"
            style={styles.hintPlace}
          >
            <View style={styles.hint}>
              <Text
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.65}
                style={styles.hintTitle}
              >
                请输入订单编号（#后面的号码）
              </Text>
              <BalancedText style={styles.hintText}>
                即可给对应订单的用户发送短信通知用户取餐
              </BalancedText>
            </View>
          </View>
        </View>
        <KeyPad
          onDigit={(digit) => setTakeCode((typed) => typed + digit)}
          onDelete={() => setTakeCode((typed) => typed.slice(0, -1))}
        />
        <NotifyButton layout="docked" />
      </ScrollView>
    </View>
  );
}

const NUMBER_SIZE = 50;
const LEAST_NUMBER = 60;

function ShortNumber({ value }: { value: string }) {
  const { width } = useWindowDimensions();
  // A digit is a little more than half as wide as it is high.
  const fontSize = Math.min(NUMBER_SIZE, (width - 2 * SPACE.l) / (0.6 * value.length || 1));
  return (
    <View
      accessible
      accessibilityLabel={value ? `订单短号，${value}` : '订单短号'}
      accessibilityHint="使用下方数字键盘输入井号后的号码"
      accessibilityLiveRegion="polite"
      style={styles.number}
    >
      <View style={styles.numberPlace}>
        <Text
          numberOfLines={1}
          allowFontScaling={false}
          style={[styles.numberText, { fontSize }, !value && styles.placeholder]}
        >
          {value || '请输入单号'}
        </Text>
      </View>
      <View style={styles.underline} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.white },
  /** Fills the room, and scrolls where a third of the screen has less than it needs. */
  content: { height: '100%', minHeight: LEAST_NUMBER + LEAST_PAD + LEAST_BUTTON },
  header: { paddingHorizontal: SPACE.m },
  title: { color: SHADE.white, fontSize: 18, fontWeight: '600' },
  today: { height: TOUCH, justifyContent: 'center' },
  todayText: { color: SHADE.white, fontSize: 20 },
  top: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: LEAST_NUMBER,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  number: { height: 100, flexShrink: 1, minHeight: LEAST_NUMBER, alignItems: 'center' },
  numberPlace: { flex: 1, justifyContent: 'center' },
  numberText: { color: INK.text, fontWeight: '600' },
  placeholder: { color: '#C7C7CC', fontWeight: '400' },
  underline: { width: 255, height: 1, backgroundColor: '#D2D2D2' },
  /** In half a window the number needs the room. */
  hintPlace: { flexShrink: 100, overflow: 'hidden' },
  hint: {
    alignItems: 'center',
    gap: SPACE.xs,
    paddingTop: 18,
    paddingBottom: 14,
    paddingHorizontal: SPACE.m,
  },
  hintTitle: { color: INK.text, fontSize: 18, fontWeight: '500' },
  hintText: { color: '#9F9F9F', fontSize: 14, fontWeight: '600', textAlign: 'center' },
});
