import { useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { useActing } from '../../records/underWay';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { CheckMark } from './CheckMark';
import { choosePicture } from './choosePicture';
import { pictureOn } from './dishChanges';
import type { MenuReader } from './menuReader';
import { PictureSheet } from './PictureSheet';
import { alternativesOf, categoryMark, noteOf, pictureStateOf, priceText } from './recognisedDish';

interface DishRowProps {
  reader: MenuReader;
  dish: MenuRecognitionItem;
  onEdit: () => void;
}

/** A dish as it was read, with what the merchant should look at. */
export function DishRow({ reader, dish, onEdit }: DishRowProps) {
  const name = dish.gdName?.trim() || '未命名';
  const isChosen = dish.selected === 1;
  const isChanging = useActing(pictureOn(dish.id)) !== undefined;
  const picture = pictureStateOf(dish);
  const category = categoryMark(dish);
  const note = noteOf(dish);
  const [isChoosing, setIsChoosing] = useState(false);
  const changePicture = () => choosePicture(reader, dish, () => setIsChoosing(true));

  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={name}
        accessibilityState={{ checked: isChosen }}
        onPress={() => reader.toggle(dish)}
        style={styles.check}
      >
        <CheckMark isChecked={isChosen} />
      </Pressable>
      {picture === 'needImage' ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`上传补图 ${name}`}
          disabled={isChanging}
          onPress={changePicture}
          style={[styles.picture, styles.missing]}
        >
          {isChanging ? (
            <ActivityIndicator color={COLORS.primary} />
          ) : (
            <>
              <Text style={styles.plus}>+</Text>
              <Text style={styles.missingText}>待补图</Text>
            </>
          )}
        </Pressable>
      ) : (
        <View style={styles.picture}>
          <Image source={{ uri: dish.thumbnail }} style={StyleSheet.absoluteFill} />
          <Text style={[styles.badge, picture === 'alternatives' && styles.open]}>
            {picture === 'matched' ? '库里已匹配' : `${alternativesOf(dish).length} 张备选`}
          </Text>
        </View>
      )}
      <View style={styles.main}>
        <Text style={styles.name}>{name}</Text>
        <View style={styles.facts}>
          <Text style={styles.price}>{priceText(dish)}</Text>
          <Text style={[styles.category, !category.isSure && styles.unsure]}>{category.text}</Text>
        </View>
        {!!note && <Text style={styles.note}>{note}</Text>}
      </View>
      <View>
        <TextLink
          label="编辑"
          accessibilityLabel={`编辑 ${name}`}
          color={INK.secondary}
          onPress={onEdit}
        />
        {picture !== 'matched' && (
          <TextLink
            label={picture === 'needImage' ? '上传图片' : '更换图片'}
            accessibilityLabel={`${picture === 'needImage' ? '上传图片' : '更换图片'} ${name}`}
            disabled={isChanging}
            onPress={changePicture}
          />
        )}
      </View>
      {isChoosing && (
        <PictureSheet reader={reader} dish={dish} onClose={() => setIsChoosing(false)} />
      )}
    </View>
  );
}

const PICTURE = 72;

const styles = StyleSheet.create({
  card: {
    ...CARD,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingRight: SPACE.s,
  },
  check: {
    width: TOUCH,
    minHeight: PICTURE + 24,
    marginRight: -SPACE.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: {
    width: PICTURE,
    height: PICTURE,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  missing: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: SHADE.waiting,
  },
  plus: { color: SHADE.waiting, fontSize: TEXT.figure, lineHeight: 26 },
  missingText: { color: SHADE.waiting, fontSize: TEXT.tiny },
  badge: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 2,
    backgroundColor: SHADE.done,
    color: SHADE.white,
    fontSize: TEXT.tiny,
    textAlign: 'center',
  },
  open: { backgroundColor: SHADE.waiting },
  main: { flex: 1, gap: SPACE.xs, paddingVertical: SPACE.s },
  name: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.s },
  price: { color: COLORS.primary, fontSize: TEXT.body, fontWeight: '700' },
  category: {
    flexShrink: 1,
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.chosen,
    color: INK.link,
    fontSize: TEXT.tiny,
    lineHeight: 20,
  },
  unsure: { backgroundColor: 'rgba(245, 154, 35, 0.12)', color: '#B26A0B' },
  note: { color: INK.secondary, fontSize: TEXT.tiny },
});
