import { useEffect, useRef } from 'react';
import { Keyboard, ScrollView, type ScrollViewProps, View, type ViewStyle } from 'react-native';
import { holdIfMoved } from '../layers/tappedPlace';
import {
  useAndroidKeyboardScrollInset,
  useScrollFocusedInputAboveKeyboard,
  useScrollOffsetRef,
} from './keyboardHelpers';

interface FormScrollViewProps
  extends Omit<ScrollViewProps, 'onScroll' | 'onContentSizeChange' | 'keyboardDismissMode'> {
  /** A finger that drags the page puts the keyboard away. */
  dragHidesKeyboard?: boolean;
  /** The page closes once it is saved: a card number that is corrected meanwhile would be lost with it. */
  isSaving?: boolean;
}

/**
 * A page of fields. The phone's keyboard lies over the page, so the page scrolls until the field
 * that is typed into, and whatever follows it, is clear of the keyboard.
 */
export function FormScrollView({
  dragHidesKeyboard = false,
  isSaving = false,
  contentContainerStyle,
  children,
  ...rest
}: FormScrollViewProps) {
  const scrollViewRef = useRef<ScrollView>(null);
  const { scrollYRef, onScroll } = useScrollOffsetRef();
  const keyboardHeight = useAndroidKeyboardScrollInset();
  useScrollFocusedInputAboveKeyboard(scrollViewRef, scrollYRef, true);
  useEffect(() => {
    if (isSaving) Keyboard.dismiss();
  }, [isSaving]);

  /** Once something comes or goes, what stands below it moves, and a second tap would hit another row. */
  const fieldsHeight = useRef(0);
  function noteHeight(_width: number, height: number): void {
    const before = fieldsHeight.current;
    fieldsHeight.current = Math.round(height - keyboardHeight);
    if (fieldsHeight.current !== before) holdIfMoved();
  }

  return (
    <ScrollView
      {...rest}
      ref={scrollViewRef}
      contentContainerStyle={[contentContainerStyle, isSaving && HELD]}
      keyboardShouldPersistTaps="handled"
      // Not `keyboardDismissMode`: a browser takes any scrolling for a drag, even that to the field.
      onScrollBeginDrag={dragHidesKeyboard ? () => Keyboard.dismiss() : undefined}
      onScroll={onScroll}
      onContentSizeChange={noteHeight}
    >
      {children}
      <View style={{ height: keyboardHeight }} />
    </ScrollView>
  );
}

/** What can't be changed while it is being saved. */
export const HELD: ViewStyle = { pointerEvents: 'none', opacity: 0.6 };
