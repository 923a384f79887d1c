import { Pressable, StyleSheet, Text, View } from 'react-native';
import { SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SHOP_DECORATION } from './shopDecorationPalette';

interface DecChoiceProps {
  question: string;
  isYes: boolean;
  onChoose: (isYes: boolean) => void;
}

const ANSWERS = [
  [true, '是'],
  [false, '否'],
] as const;

/** Yes or no, side by side. */
export function DecChoice({ question, isYes, onChoose }: DecChoiceProps) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={question} style={styles.answers}>
      {ANSWERS.map(([answer, label]) => {
        const isChosen = answer === isYes;
        return (
          <Pressable
            key={label}
            accessibilityRole="radio"
            accessibilityLabel={label}
            accessibilityState={{ checked: isChosen }}
            onPress={() => onChoose(answer)}
            style={[styles.answer, isChosen && styles.chosen]}
          >
            <Text style={[styles.label, isChosen && styles.chosenLabel]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  answers: { flexDirection: 'row', gap: SPACE.m },
  answer: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: SHOP_DECORATION.divider,
  },
  chosen: { borderColor: SHOP_DECORATION.primary, backgroundColor: SHOP_DECORATION.tipBg },
  label: { color: SHOP_DECORATION.text, fontSize: TEXT.body },
  chosenLabel: { color: SHOP_DECORATION.primary, fontWeight: '700' },
});
