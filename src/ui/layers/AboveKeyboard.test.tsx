import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Platform } from 'react-native';
import { AboveKeyboard } from './AboveKeyboard';

test('a sheet makes way for the keyboard, and comes down all the way once that has gone', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  render(<AboveKeyboard testID="ground" />);
  const ground = () => screen.getByTestId('ground');
  const room = () => ground().props.style.paddingBottom;
  const tell = (event: string, height: number, screenY: number) =>
    act(async () => void DeviceEventEmitter.emit(event, { endCoordinates: { height, screenY } }));
  const layout = { x: 0, y: 0, width: 360, height: 800 };
  await act(
    async () => void fireEvent(ground(), 'layout', { nativeEvent: { layout }, persist() {} }),
  );

  // The phone's own bars are 30 high above, and 48 below.
  await tell('keyboardDidShow', 276, 476);
  expect(room()).toBe(324);
  await tell('keyboardDidHide', 0, 722);
  expect(room()).toBe(0);
  await tell('keyboardDidShow', 276, 476);
  expect(room()).toBe(324);
});
