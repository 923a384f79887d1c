/*
 * Offers four kinds of promotion as tiles and opens the intro of the one that is pressed. 满减 is
 * the kind that needs the service's permission before its intro; the other three open at once. The
 * model's store of questions tells which kind is being asked about, and that makes the 满减 tile
 * busy until the answer is there.
 */
import {
  ActivityIndicator,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { BalancedText } from '../../ui/BalancedText';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import type { Way } from '../../ui/pages';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import type { ActivityPage, MyActivities } from './myActivities';

interface NewActivityProps {
  activities: MyActivities;
  way: Way<ActivityPage>;
}

/** Where a promotion begins: its kind is chosen. */
export function NewActivity({ activities, way }: NewActivityProps) {
  const { asking } = useStore(activities.questions.store);
  // There is no branch for a refusal, because `mayBegin` tells the merchant itself. It also
  // answers false, without a word, to a merchant who has left `way` while the question was open,
  // so the intro does not open over another page.
  async function openReduce() {
    if (await activities.mayBegin('4', way)) way.open({ name: 'reduceIntro' });
  }
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          创建店铺活动
        </Text>
        <Text style={styles.hint}>选择活动类型，按步骤完成配置即可生效</Text>
      </View>
      <View style={styles.row}>
        <Entry
          title="店铺满减"
          subtitle="商家必设活动"
          picture="qiv_manjian_icon"
          isBusy={asking === '4'}
          onPress={openReduce}
        />
        <Entry
          title="店内领券"
          subtitle="提高近点下单率"
          picture="qiv_quan_icon"
          onPress={() => way.open({ name: 'couponIntro' })}
        />
      </View>
      <View style={styles.row}>
        <Entry
          title="限时促销"
          subtitle="促进新老顾客下单"
          picture="icon_timeAct"
          onPress={() => way.open({ name: 'timeIntro' })}
        />
        <Entry
          title="多人拼团"
          subtitle="提高销量"
          picture="icon_timeAct"
          onPress={() => way.open({ name: 'groupIntro' })}
        />
      </View>
      <Text style={styles.hint}>
        限时促销、拼团需在表单中选择商品与规格，并确认参与规则；提交前请阅读并勾选《商家自营销协议》。
      </Text>
    </ScrollView>
  );
}

/**
 * `picture` has to be a key of the image map, so a misspelt name does not compile. `isBusy` may be
 * left out by tiles that open without asking.
 */
interface EntryProps {
  title: string;
  subtitle: string;
  picture: ImageKey;
  isBusy?: boolean;
  onPress: () => void;
}

/**
 * A busy tile can't be pressed, so a second tap does not ask again. The spinner takes the style of
 * the picture, 48 by 48 with the same margin, so the tile keeps its size and the texts stay where
 * they are.
 */
function Entry({ title, subtitle, picture, isBusy = false, onPress }: EntryProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}，${subtitle}`}
      accessibilityState={{ busy: isBusy }}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [styles.entry, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator color={COLORS.primary} style={styles.picture} />
      ) : (
        <Image source={imageSourceMap[picture]} style={styles.picture} />
      )}
      <Text style={styles.name}>{title}</Text>
      <BalancedText style={styles.hint}>{subtitle}</BalancedText>
    </Pressable>
  );
}

/**
 * `flex: 1` on `entry` shares a row equally between its two tiles, whatever the length of their
 * texts.
 */
const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  head: { gap: SPACE.xs, paddingVertical: SPACE.s },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  hint: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  row: { flexDirection: 'row', gap: SPACE.m },
  entry: { ...CARD, flex: 1, padding: SPACE.l, gap: SPACE.xs },
  pressed: { opacity: 0.7 },
  picture: { width: 48, height: 48, marginBottom: SPACE.s },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
});
