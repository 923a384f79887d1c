import { act, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet, Text } from 'react-native';
import * as keyboard from '../../platform/keyboard';
import { OnboardingPageLayout, type OnboardingPageLayoutProps } from './OnboardingPageLayout';

jest.mock('../../platform/keyboard');

const { addKeyboardShownListener, addKeyboardHiddenListener } = jest.mocked(keyboard);
let showKeyboard: (frame: keyboard.KeyboardFrame) => void;
let hideKeyboard: () => void;

beforeEach(() => {
  addKeyboardShownListener.mockImplementation((listener) => {
    showKeyboard = listener;
    return { remove() {} };
  });
  addKeyboardHiddenListener.mockImplementation((listener) => {
    hideKeyboard = listener;
    return { remove() {} };
  });
});

/** How far the last field can be scrolled above the lower edge. */
function roomBelow() {
  const content = screen.UNSAFE_getByType(ScrollView).props.contentContainerStyle;
  return StyleSheet.flatten(content).paddingBottom;
}

test.each<[string, Partial<OnboardingPageLayoutProps>, number]>([
  ['a docked footer', { footer: <Text>保存</Text>, scrollBottomExtra: 24 }, 176 + 12 + 24],
  ['no footer', {}, 16],
])('with %s the last field clears what lies over it', (_, page, room) => {
  render(<OnboardingPageLayout navTitle="主体信息" onBack={jest.fn()} scroll {...page} />);
  expect(roomBelow()).toBe(room);
  act(() => showKeyboard({ height: 300, top: 500 }));
  expect(roomBelow()).toBe(room + 300);
  act(() => hideKeyboard());
  expect(roomBelow()).toBe(room);
});
