import { Pressable, StyleSheet, Text, View } from 'react-native';
import { INK, LOGIN_BLUE, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import { type LegalLinks, LegalText } from './LegalText';

interface AgreementRowProps extends LegalLinks {
  agreed: boolean;
  onToggle: () => void;
}

export function AgreementRow({ agreed, onToggle, ...links }: AgreementRowProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel="我已阅读并同意《禾嘉乐用户服务协议》和《禾嘉乐店宜通隐私政策》"
      accessibilityState={{ checked: agreed }}
      onPress={onToggle}
      style={styles.row}
    >
      <View style={[styles.box, agreed && styles.ticked]}>
        {agreed && <Text style={styles.tick}>✓</Text>}
      </View>
      <LegalText {...links} before="我已阅读并同意" style={styles.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: TOUCH,
    marginBottom: SPACE.s,
    paddingVertical: SPACE.s,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: SPACE.s,
  },
  box: {
    width: 18,
    height: 18,
    marginTop: 1,
    borderWidth: 1.5,
    borderRadius: 4,
    borderColor: '#A3ABB8',
    backgroundColor: SHADE.white,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: LOGIN_BLUE, backgroundColor: LOGIN_BLUE },
  tick: { fontSize: 12, lineHeight: 15, fontWeight: '700', color: SHADE.white },
  text: { flex: 1, fontSize: TEXT.small, lineHeight: 20, color: INK.secondary },
});
