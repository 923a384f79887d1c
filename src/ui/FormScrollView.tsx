import { useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import {
  useAndroidKeyboardScrollInset,
  useScrollFocusedInputAboveKeyboard,
  useScrollOffsetRef,
} from './keyboardHelpers';

/**
 * A page of fields. The phone's keyboard lies over the page, so the page scrolls until the field
 * that is typed into, and whatever follows it, is clear of the keyboard.
 */
export function FormScrollView({ children, ...rest }: Omit<ScrollViewProps, 'onScroll'>) {
  const scrollViewRef = useRef<ScrollView>(null);
  const { scrollYRef, onScroll } = useScrollOffsetRef();
  const keyboardHeight = useAndroidKeyboardScrollInset();
  useScrollFocusedInputAboveKeyboard(scrollViewRef, scrollYRef, true);
  return (
    <ScrollView
      {...rest}
      ref={scrollViewRef}
      keyboardShouldPersistTaps="handled"
      onScroll={onScroll}
    >
      {children}
      <View style={{ height: keyboardHeight }} />
    </ScrollView>
  );
}
