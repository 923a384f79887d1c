import { Image, StyleSheet, TextInput, View } from 'react-native';
import { imageSourceMap } from '../images';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../palette';

interface SearchFieldProps {
  label: string;
  placeholder: string;
  value: string;
  onChangeText: (text: string) => void;
  /** The search key of the keyboard was pressed. */
  onSubmitEditing?: () => void;
  /** Takes the cursor as it appears: whoever opens it wants to type. */
  autoFocus?: boolean;
}

export function SearchField({ label, autoFocus = true, ...input }: SearchFieldProps) {
  return (
    <View accessibilityRole="search" style={styles.field}>
      <Image source={imageSourceMap.icon_search} style={styles.icon} />
      <TextInput
        {...input}
        autoFocus={autoFocus}
        accessibilityLabel={label}
        placeholderTextColor="#B0B0B0"
        returnKeyType="search"
        submitBehavior="submit"
        style={styles.input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    height: TOUCH - SPACE.s,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACE.m,
    borderRadius: 18,
    backgroundColor: SHADE.ground,
  },
  icon: { width: 16, height: 16 },
  input: {
    flex: 1,
    height: '100%',
    marginLeft: SPACE.s,
    paddingVertical: 0,
    fontSize: TEXT.body,
    color: INK.text,
  },
});
