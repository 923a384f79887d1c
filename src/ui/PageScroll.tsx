import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SPACE } from './palette';

/** The cards of a page without a foot. The last one scrolls clear of the phone's own bar. */
export function PageScroll({ contentContainerStyle, ...view }: ScrollViewProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      {...view}
      contentContainerStyle={[
        styles.cards,
        { paddingBottom: SPACE.l + bottom },
        contentContainerStyle,
      ]}
    />
  );
}

const styles = StyleSheet.create({ cards: { gap: SPACE.m, padding: SPACE.m } });
