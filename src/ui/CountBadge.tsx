import { StyleSheet, Text, View } from 'react-native';
import { RADIUS, SHADE, TEXT } from './palette';

/** How much is unread, white on red. Nothing is drawn where nothing is. */
export function CountBadge({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <View style={styles.badge}>
      <Text accessibilityLabel={`${count}条未读`} style={styles.count}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    minHeight: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.wrong,
  },
  count: { color: SHADE.white, fontSize: TEXT.tiny, fontWeight: '700' },
});
