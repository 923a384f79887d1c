import { act, render, screen } from '@testing-library/react-native';
import { ScrollView, TextInput } from 'react-native';
import * as keyboard from '../../platform/keyboard';
import { FormScrollView } from './FormScrollView';

jest.mock('../../platform/keyboard');

const { addKeyboardShownListener, addKeyboardHiddenListener, measureFocusedInput } =
  jest.mocked(keyboard);

test('a field at the end of a form comes out from behind the keyboard', () => {
  jest.useFakeTimers();
  const shown: Parameters<typeof addKeyboardShownListener>[0][] = [];
  addKeyboardShownListener.mockImplementation((listener) => {
    shown.push(listener);
    return { remove() {} };
  });
  addKeyboardHiddenListener.mockReturnValue({ remove() {} });
  measureFocusedInput.mockImplementation((measured) => measured({ top: 700, height: 44 }));
  render(
    <FormScrollView>
      <TextInput />
    </FormScrollView>,
  );
  const scrollTo = jest.spyOn(screen.UNSAFE_getByType(ScrollView).instance, 'scrollTo');

  act(() => {
    for (const tell of shown) tell({ height: 300, top: 500 });
  });
  act(() => jest.runAllTimers());
  expect(screen.toJSON()).toMatchObject({
    children: [{ children: [{ type: 'TextInput' }, { props: { style: { height: 300 } } }] }],
  });
  expect(scrollTo).toHaveBeenCalledWith({ y: 272, animated: true });
});
