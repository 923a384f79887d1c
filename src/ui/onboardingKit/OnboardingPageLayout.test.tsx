import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput } from 'react-native';
import * as keyboard from '../../platform/keyboard';
import { OnboardingPageLayout, type OnboardingPageLayoutProps } from './OnboardingPageLayout';
import { RoundedInput } from './RoundedInput';

jest.mock('../../platform/keyboard');

const { addKeyboardShownListener, addKeyboardHiddenListener, measureFocusedInput } =
  jest.mocked(keyboard);
const shown = new Set<(frame: keyboard.KeyboardFrame) => void>();

beforeEach(() => {
  shown.clear();
  addKeyboardShownListener.mockImplementation((listener) => {
    shown.add(listener);
    return { remove: () => shown.delete(listener) };
  });
  addKeyboardHiddenListener.mockReturnValue({ remove() {} });
});

function showKeyboard(): void {
  for (const tell of shown) tell({ height: 300, top: 500 });
}

test.each<[string, Partial<OnboardingPageLayoutProps>, number]>([
  ['a docked footer', { footer: <Text>保存</Text>, scrollBottomExtra: 24 }, 176 + 12 + 24],
  ['no footer', {}, 16],
])('with %s the last field clears what lies over it', (_, page, room) => {
  render(<OnboardingPageLayout navTitle="主体信息" onBack={jest.fn()} scroll {...page} />);
  const { contentContainerStyle } = screen.UNSAFE_getByType(ScrollView).props;
  expect(StyleSheet.flatten(contentContainerStyle).paddingBottom).toBe(room);
});

test('a field behind the keyboard comes out', async () => {
  const field = createRef<TextInput>();
  render(
    <OnboardingPageLayout navTitle="主体信息" onBack={jest.fn()} scroll>
      <RoundedInput ref={field} />
    </OnboardingPageLayout>,
  );
  expect(field.current).toBeTruthy();
  const scrollTo = jest.spyOn(screen.UNSAFE_getByType(ScrollView).instance, 'scrollTo');
  measureFocusedInput.mockImplementation((measured) => measured({ top: 700, height: 48 }));

  act(showKeyboard);
  await waitFor(() => expect(scrollTo).toHaveBeenCalledWith({ y: 276, animated: true }));
});
