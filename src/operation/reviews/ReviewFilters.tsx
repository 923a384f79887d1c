import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { CheckOption } from '../../ui/forms/CheckOption';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import type { Reviews } from './reviews';

const SCORES = [
  { level: 0, name: '全部', count: 'totalNum' },
  { level: 1, name: '好评', count: 'praiseNum' },
  { level: 2, name: '中评', count: 'middleNum' },
  { level: 3, name: '差评', count: 'badNum' },
] as const;

const REPLIES = [
  { isReply: undefined, name: '全部' },
  { isReply: 0, name: '未回复' },
  { isReply: 1, name: '已回复' },
] as const;

const HINT = '仅在「全部」评价标签下生效';

/** Which of all reviews are shown. */
export function ReviewFilters({ model }: { model: Reviews }) {
  const { scoreLevel, isReply, onlyWithText } = useStore(model.store);
  const { data: counts } = useStore(model.counts.store);
  return (
    <View style={styles.filters}>
      <View style={styles.row}>
        {SCORES.map(({ level, name, count }) => (
          <Choice
            key={level}
            label={counts ? `${name} ${counts[count] || 0}` : name}
            isChosen={level === scoreLevel}
            look={SCORE_LOOK}
            onChoose={() => model.filter({ scoreLevel: level })}
          />
        ))}
      </View>
      <CheckOption
        label="只看有内容的评价"
        isChecked={onlyWithText}
        onChange={(isChecked) => model.filter({ onlyWithText: isChecked })}
      />
      <View style={styles.row}>
        <Text style={styles.text}>回复：</Text>
        {REPLIES.map(({ name, isReply: value }) => (
          <Choice
            key={name}
            label={name}
            spoken={`回复筛选 ${name}`}
            isChosen={value === isReply}
            look={REPLY_LOOK}
            onChoose={() => model.filter({ isReply: value })}
          />
        ))}
      </View>
    </View>
  );
}

interface ChoiceProps {
  label: string;
  spoken?: string;
  isChosen: boolean;
  look: { ground: string; chosenGround: string; chosenInk: string };
  onChoose: () => void;
}

function Choice({ label, spoken = label, isChosen, look, onChoose }: ChoiceProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken}
      accessibilityHint={HINT}
      accessibilityState={{ selected: isChosen }}
      onPress={onChoose}
      style={styles.choice}
    >
      <View style={[styles.face, { backgroundColor: isChosen ? look.chosenGround : look.ground }]}>
        <Text style={[styles.text, isChosen && { color: look.chosenInk }]}>{label}</Text>
      </View>
    </Pressable>
  );
}

const SCORE_LOOK = {
  ground: SHADE.wrongGround,
  chosenGround: COLORS.primaryAlt,
  chosenInk: SHADE.white,
};
const REPLY_LOOK = {
  ground: SHADE.ground,
  chosenGround: SHADE.chosen,
  chosenInk: COLORS.primary,
};

const styles = StyleSheet.create({
  filters: { paddingHorizontal: SPACE.m, backgroundColor: SHADE.white },
  row: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: SPACE.s },
  text: { fontSize: TEXT.small, color: INK.text },
  choice: { minWidth: TOUCH, minHeight: TOUCH, justifyContent: 'center' },
  face: {
    minHeight: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.round,
  },
});
