import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CleanInput, type CleanInputProps } from '../forms/CleanInput';
import { SPACE } from '../palette';
import { ONBOARDING } from './onboardingPalette';

interface RoundedInputProps extends CleanInputProps {
  containerStyle?: StyleProp<ViewStyle>;
}

export function RoundedInput({ style, containerStyle, ...input }: RoundedInputProps) {
  return (
    <View style={[styles.box, containerStyle]}>
      <CleanInput
        placeholderTextColor={ONBOARDING.textMuted}
        {...input}
        style={[styles.input, style]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    minHeight: 48,
    marginBottom: SPACE.m,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderRadius: ONBOARDING.radiusM,
    backgroundColor: ONBOARDING.bgInput,
  },
  input: { paddingVertical: SPACE.m, fontSize: 16, color: ONBOARDING.text },
});
