/*
 * Shows the shop types as a group of radio tiles. It holds no selection itself: isSelected comes
 * with the options, and a press hands the option's choice back to the caller, whose new options
 * then move the mark. The symbols are drawn from shapes, so they can take the tile's colour.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { SPACE, TEXT } from '../../ui/palette';
import type { ShopTypeChoice, ShopTypeOption } from './guideModel';
import { ShapeDrawing } from './ShapeDrawing';
import { SHOP_SYMBOLS } from './shopSymbols';

interface ShopTypeGridProps {
  options: readonly ShopTypeOption[];
  /**
   * Gets the choice just as shopTypeOptionsOf made it, with a templateKey or a selectedType, so
   * the grid need not know whose types it shows.
   */
  onChoose: (choice: ShopTypeChoice) => void;
}

/**
 * The key is the id and not the type's number, because two of the platform's types may share a
 * number; both tiles are then marked. The ground given to ShapeDrawing must equal the icon's
 * background, since gaps are painted in that colour and not really cut out.
 */
export function ShopTypeGrid({ options, onChoose }: ShopTypeGridProps) {
  return (
    <View accessibilityRole="radiogroup" style={styles.grid}>
      {options.map(({ id, label, icon, iconBg, iconColor, isSelected, choice }) => (
        <Pressable
          key={id}
          accessibilityRole="radio"
          accessibilityState={{ checked: isSelected }}
          accessibilityLabel={`${label}，${isSelected ? '已选中' : '未选中'}`}
          onPress={() => onChoose(choice)}
          style={[styles.tile, isSelected && styles.selected]}
        >
          <View style={[styles.icon, { backgroundColor: iconBg }]}>
            <ShapeDrawing shapes={SHOP_SYMBOLS[icon]} size={20} color={iconColor} ground={iconBg} />
          </View>
          <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * A selected tile has 9 of padding and 2 of border against 10 and 1, which is 11 both ways, so its
 * content does not jump. The maxWidth keeps one or two tiles in a last row from growing across it.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
  tile: {
    // On a narrow phone three of them and the gaps take more than there is.
    flexGrow: 1,
    flexBasis: '30%',
    maxWidth: '31.5%',
    minHeight: 72,
    paddingVertical: 10,
    paddingHorizontal: SPACE.xs,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: ONBOARDING.radiusM,
    borderWidth: 1,
    borderColor: '#E8E8E8',
    backgroundColor: ONBOARDING.card,
  },
  selected: {
    paddingVertical: 9,
    borderWidth: 2,
    borderColor: ONBOARDING.primary,
    backgroundColor: '#E8F0FF',
  },
  icon: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
  },
  label: { fontSize: TEXT.small, color: ONBOARDING.text },
  selectedLabel: { fontWeight: '700', color: ONBOARDING.primary },
});
