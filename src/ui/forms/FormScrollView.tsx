import { type Ref, useImperativeHandle, useRef } from 'react';
import { Keyboard, ScrollView, type ScrollViewProps, View } from 'react-native';
import {
  useAndroidKeyboardScrollInset,
  useScrollFocusedInputAboveKeyboard,
  useScrollOffsetRef,
} from './keyboardHelpers';

interface FormScrollViewProps extends Omit<ScrollViewProps, 'onScroll' | 'keyboardDismissMode'> {
  /** For who scrolls to a field that needs attention. */
  ref?: Ref<ScrollView | null>;
  /** A finger that drags the page puts the keyboard away. */
  dragHidesKeyboard?: boolean;
}

/**
 * A page of fields. The phone's keyboard lies over the page, so the page scrolls until the field
 * that is typed into, and whatever follows it, is clear of the keyboard.
 */
export function FormScrollView({
  ref,
  dragHidesKeyboard = false,
  children,
  ...rest
}: FormScrollViewProps) {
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
      // Not `keyboardDismissMode`: a browser takes any scrolling for a drag, even that to the field.
      onScrollBeginDrag={dragHidesKeyboard ? () => Keyboard.dismiss() : undefined}
      onScroll={onScroll}
    >
      {children}
      <View style={{ height: keyboardHeight }} />
    </ScrollView>
  );
}
