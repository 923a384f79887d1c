import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '../../ui/Button';
import { imageSourceMap } from '../../ui/images';
import { CARD, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { Review } from './review';

interface ReviewCardProps {
  review: Review;
  /** This review is being answered just now. */
  isReplying: boolean;
  /** Some review is: one at a time. */
  isBlocked: boolean;
  onReply: (review: Review) => void;
}

export function ReviewCard({ review, isReplying, isBlocked, onReply }: ReviewCardProps) {
  const { name, date, text, photo, pictures, liked, disliked, reply } = review;
  return (
    <View style={styles.card}>
      <View accessible accessibilityLabel={spokenReview(review)} style={styles.content}>
        <View style={styles.head}>
          <Image
            source={photo ? { uri: photo } : imageSourceMap.defUserIcon}
            style={styles.photo}
          />
          <View style={styles.who}>
            <View style={styles.line}>
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              <Text style={styles.faint}>{date}</Text>
            </View>
            <Stars count={review.stars} />
          </View>
        </View>
        <Text style={styles.text}>{text}</Text>
        {pictures.length > 0 && (
          <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.pictures}>
            {pictures.map((uri, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: The same picture may come twice.
              <Image key={index} source={{ uri }} style={styles.picture} />
            ))}
          </ScrollView>
        )}
        {!!liked && <Dishes icon="icon_good_default" names={liked} />}
        {!!disliked && <Dishes icon="icon_bad_defult" names={disliked} />}
        {!!reply && <Text style={styles.reply}>{`商家回复：${reply}`}</Text>}
      </View>
      {!review.isAnswered && !!review.id && (
        <Button
          look="outlined"
          size="small"
          label="回复"
          accessibilityLabel={`回复用户 ${name} 的评价`}
          busy={isReplying}
          disabled={isBlocked && !isReplying}
          onPress={() => onReply(review)}
          style={styles.button}
        />
      )}
    </View>
  );
}

function spokenReview({ name, stars, date, text, isAnswered }: Review): string {
  const said = text.length > 120 ? `${text.slice(0, 120)}…` : text;
  return `用户 ${name}，${stars} 星${date && `，${date}`}。${said}${isAnswered ? '。商家已回复' : ''}`;
}

function Stars({ count }: { count: number }) {
  return (
    <View style={styles.stars}>
      <Text style={styles.faint}>评分</Text>
      {[1, 2, 3, 4, 5].map((star) => (
        <Image
          key={star}
          source={imageSourceMap.pingjiaStart}
          style={[styles.star, star > count && styles.dim]}
        />
      ))}
    </View>
  );
}

interface DishesProps {
  icon: 'icon_good_default' | 'icon_bad_defult';
  names: string;
}

function Dishes({ icon, names }: DishesProps) {
  return (
    <View style={styles.dishes}>
      <Image source={imageSourceMap[icon]} style={styles.dishIcon} />
      <Text numberOfLines={3} style={styles.dishNames}>
        {names}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.m },
  content: { gap: SPACE.s },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  photo: { width: 40, height: 40, borderRadius: 20 },
  who: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  name: { flex: 1, fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  faint: { fontSize: TEXT.small, color: INK.secondary },
  stars: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  star: { width: 14, height: 14 },
  dim: { opacity: 0.3 },
  text: { fontSize: TEXT.body, lineHeight: 22, color: INK.text },
  pictures: { flexGrow: 0 },
  picture: { width: 64, height: 64, marginRight: SPACE.s, borderRadius: RADIUS.small },
  dishes: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  dishIcon: { width: 16, height: 16 },
  dishNames: { flex: 1, fontSize: TEXT.small, color: INK.secondary },
  reply: {
    padding: SPACE.s,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    fontSize: TEXT.small,
    lineHeight: 20,
    color: INK.secondary,
  },
  button: { alignSelf: 'flex-end' },
});
