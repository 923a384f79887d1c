import { useRef, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  type View,
} from 'react-native';
import { imageSourceMap } from '../../ui/images';
import { DimmedLayer } from '../../ui/layers/DimmedLayer';
import { CARD, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { PickerOption } from './orderQueryFilter';
import { SelectButton } from './SelectButton';

interface OptionSelectProps {
  /** What is chosen now, as shown. */
  text: string;
  accessibilityLabel: string;
  options: PickerOption[];
  selected: string;
  onSelect: (option: PickerOption) => void;
}

/** Where the value stands in the window. */
interface Anchor {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A button that drops a list of options down from it. */
export function OptionSelect({
  text,
  accessibilityLabel,
  options,
  selected,
  onSelect,
}: OptionSelectProps) {
  const button = useRef<View>(null);
  const [anchor, setAnchor] = useState<Anchor>();
  return (
    <>
      <SelectButton
        ref={button}
        text={text}
        accessibilityLabel={accessibilityLabel}
        isOpen={anchor !== undefined}
        onPress={() =>
          // `measureInWindow` is off by the status bar on a phone.
          button.current?.measure((_x, _y, width, height, x, y) =>
            setAnchor({ x, y, width, height }),
          )
        }
      />
      {anchor && (
        <OptionMenu
          anchor={anchor}
          accessibilityLabel={accessibilityLabel}
          options={options}
          selected={selected}
          onSelect={(option) => {
            setAnchor(undefined);
            onSelect(option);
          }}
          onClose={() => setAnchor(undefined)}
        />
      )}
    </>
  );
}

interface OptionMenuProps extends Omit<OptionSelectProps, 'text'> {
  anchor: Anchor;
  onClose: () => void;
}

function OptionMenu({
  accessibilityLabel,
  anchor,
  options,
  selected,
  onSelect,
  onClose,
}: OptionMenuProps) {
  const { width: windowWidth, fontScale } = useWindowDimensions();
  const longest = Math.max(...options.map(({ label }) => label.length));
  const width = clamp(longest * 16 * fontScale + 50, 125, 190);
  const left = clamp(anchor.x + anchor.width - width, 15, windowWidth - width - 15);
  const top = anchor.y + anchor.height + 4;
  const tip = clamp(anchor.x + anchor.width / 2 - 7.5, left + 8, left + width - 22);

  return (
    <DimmedLayer name={accessibilityLabel} dimming={0.3} onClose={onClose}>
      <Image
        source={imageSourceMap.mineshop_topImage}
        style={[styles.tip, { left: tip, top: top - 8 }]}
      />
      <ScrollView persistentScrollbar style={[styles.menu, { left, top, width }]}>
        {options.map((option) => {
          const isSelected = option.value === selected;
          return (
            <Pressable
              key={option.value}
              accessibilityRole="button"
              accessibilityLabel={option.label}
              accessibilityState={{ selected: isSelected }}
              onPress={() => onSelect(option)}
              style={({ pressed }) => [styles.option, pressed && styles.pressed]}
            >
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
                {option.label}
              </Text>
              <Image
                source={imageSourceMap.icon_choose}
                style={[styles.check, !isSelected && styles.hidden]}
              />
            </Pressable>
          );
        })}
      </ScrollView>
    </DimmedLayer>
  );
}

function clamp(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(value, max));
}

const styles = StyleSheet.create({
  tip: { position: 'absolute', width: 15, height: 8 },
  menu: { ...CARD, position: 'absolute', maxHeight: 245, borderRadius: RADIUS.small },
  option: {
    height: 49,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACE.m,
    gap: SPACE.xs,
  },
  pressed: { backgroundColor: SHADE.ground },
  label: { flex: 1, color: INK.text, fontSize: TEXT.body },
  selectedLabel: { color: INK.link },
  check: { width: 16, height: 16 },
  hidden: { opacity: 0 },
});
