import { Pressable, StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../ui/BalancedText';
import { safeAsyncHandler } from '../ui/handlers';
import { CARD, INK, LOGIN_BLUE, RADIUS, SHADE, SPACE, TEXT } from '../ui/palette';

interface RegisterCardsProps {
  onOpenShop: () => unknown;
  onOpenServiceProvider: () => unknown;
}

/** The two ways in for who has no account. */
export function RegisterCards({ onOpenShop, onOpenServiceProvider }: RegisterCardsProps) {
  return (
    <View style={styles.section}>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.question}>还没有账号？</Text>
        <View style={styles.line} />
      </View>
      <RegisterCard
        sign="店"
        colour={LOGIN_BLUE}
        badges={['商家 / 个体', '推荐']}
        title="我要开店"
        line="个体 / 小商户 · 3 分钟上线"
        accessibilityLabel="我要开店，个体小商户，推荐"
        onPress={onOpenShop}
      />
      <RegisterCard
        sign="服"
        colour="#0E9F8E"
        badges={['服务商']}
        title="我要成为服务商"
        line="企业主体 · 代运营 / 招商"
        accessibilityLabel="我要成为服务商，进入服务商入驻"
        onPress={onOpenServiceProvider}
      />
    </View>
  );
}

interface RegisterCardProps {
  sign: string;
  colour: string;
  badges: string[];
  title: string;
  line: string;
  accessibilityLabel: string;
  onPress: () => unknown;
}

function RegisterCard(props: RegisterCardProps) {
  const { sign, colour, badges, title, line, accessibilityLabel, onPress } = props;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={[styles.sign, { backgroundColor: colour }]}>
        <Text style={styles.signText}>{sign}</Text>
      </View>
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Text style={styles.title}>{title}</Text>
          {badges.map((badge) => (
            <Text key={badge} style={[styles.badge, badge === '推荐' && styles.recommended]}>
              {badge}
            </Text>
          ))}
        </View>
        <BalancedText style={styles.cardLine}>{line}</BalancedText>
      </View>
      <Text style={[styles.arrow, { color: colour }]}>→</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: SPACE.xl, gap: SPACE.m },
  divider: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: '#C9CFDA' },
  question: { fontSize: TEXT.small, color: INK.secondary },
  card: { ...CARD, padding: SPACE.l, flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  pressed: { opacity: 0.7 },
  sign: {
    width: TEXT.figure * 2,
    height: TEXT.figure * 2,
    borderRadius: RADIUS.card,
    alignItems: 'center',
    justifyContent: 'center',
  },
  signText: { fontSize: TEXT.figure, fontWeight: '700', color: SHADE.white },
  texts: { flex: 1, gap: SPACE.xs },
  titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.s },
  title: { fontSize: TEXT.body, fontWeight: '700', color: INK.text },
  badge: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    fontSize: TEXT.tiny,
    color: INK.secondary,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  recommended: { color: SHADE.white, backgroundColor: '#FF7A1A' },
  cardLine: { fontSize: TEXT.small, color: INK.secondary },
  arrow: { fontSize: TEXT.title, fontWeight: '700' },
});
