import { type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import {
  useAndroidKeyboardScrollInset,
  useScrollFocusedInputAboveKeyboard,
  useScrollOffsetRef,
} from './keyboardHelpers';

interface FormScrollViewProps extends Omit<ScrollViewProps, 'onScroll'> {
  /** For who scrolls to a field that needs attention. */
  ref?: Ref<ScrollView | null>;
}

/**
 * A page of fields. The phone's keyboard lies over the page, so the page scrolls until the field
 * that is typed into, and whatever follows it, is clear of the keyboard.
 */
export function FormScrollView({ ref, children, ...rest }: FormScrollViewProps) {
  const scrollViewRef = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => scrollViewRef.current);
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
