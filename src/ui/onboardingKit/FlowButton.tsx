import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { Button } from '../Button';
import { SHADE, TEXT } from '../palette';
import { ONBOARDING } from './onboardingPalette';

export interface FlowButtonProps {
  title: string;
  onPress: () => unknown;
  variant?: 'primary' | 'outline';
  disabled?: boolean;
  /** Shows a spinner before the title and takes no press: what was pressed is being worked on. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  trailingArrow?: boolean;
}

/** The button of the onboarding pages: square-cornered, as their fields and cards are. */
export function FlowButton({
  title,
  variant = 'primary',
  style,
  trailingArrow = false,
  ...button
}: FlowButtonProps) {
  const color = variant === 'primary' ? SHADE.white : ONBOARDING.primary;
  return (
    <Button
      {...button}
      label={title}
      look="text"
      color={color}
      style={[styles.button, styles[variant], style]}
      labelStyle={styles.label}
    >
      {trailingArrow && <Text style={[styles.arrow, { color }]}>→</Text>}
    </Button>
  );
}

const styles = StyleSheet.create({
  button: { height: 50, borderRadius: ONBOARDING.radiusM },
  primary: { backgroundColor: ONBOARDING.primary },
  outline: {
    backgroundColor: ONBOARDING.card,
    borderWidth: 1.5,
    borderColor: ONBOARDING.primary,
  },
  label: { fontSize: 16 },
  arrow: { flexShrink: 0, fontSize: TEXT.title },
});
