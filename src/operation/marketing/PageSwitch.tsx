/*
 * Draws two tabs that switch the panel between making a promotion and looking through the existing
 * ones. It holds no state of its own: `page` says which tab is selected, and a press goes to the
 * model, whose new `page` comes back as a prop.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import type { MyActivities, MyActivitiesState } from './myActivities';

interface PageSwitchProps {
  page: MyActivitiesState['page'];
  activities: MyActivities;
}

/** Stands in the blue bar: new promotions, or those that there are. */
export function PageSwitch({ page, activities }: PageSwitchProps) {
  return (
    <View accessibilityRole="tablist" style={styles.track}>
      <Side
        title="新建活动"
        hint="创建与管理新活动"
        isShown={page === 'create'}
        onPress={activities.showCreate}
      />
      <Side
        title="已创建的活动"
        hint="查看已创建的活动"
        isShown={page === 'list'}
        onPress={activities.showList}
      />
    </View>
  );
}

/**
 * `hint` is for screen readers and is not drawn.
 */
interface SideProps {
  title: string;
  hint: string;
  isShown: boolean;
  onPress: () => void;
}

/**
 * The pressable area is as high as `TOUCH`, while the visible pill inside it is 32 high, so the
 * pill's look can change without changing what a finger can hit.
 */
function Side({ title, hint, isShown, onPress }: SideProps) {
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={title}
      accessibilityHint={hint}
      accessibilityState={{ selected: isShown }}
      onPress={onPress}
      style={styles.side}
    >
      <View style={[styles.face, isShown && styles.shownFace]}>
        <Text numberOfLines={1} style={[styles.title, isShown && styles.shownTitle]}>
          {title}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * The unselected title is white with nothing behind it, so it needs a coloured bar to be readable.
 */
const styles = StyleSheet.create({
  track: { flexDirection: 'row', justifyContent: 'center' },
  side: { height: TOUCH, justifyContent: 'center' },
  face: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: SPACE.l,
    borderRadius: RADIUS.round,
  },
  shownFace: { backgroundColor: SHADE.white },
  title: { color: SHADE.white, fontSize: TEXT.body },
  shownTitle: { color: COLORS.primary, fontWeight: '600' },
});
