import { fireEvent, render, screen } from '@testing-library/react-native';
import { CodeCamera } from './CodeCamera';

jest.mock('react-native-camera-kit/dist/specs/CameraNativeComponent', () => 'CKCamera');
jest.mock('react-native-camera-kit/dist/specs/NativeCameraKitModule', () => ({}));

test("the library's camera mounts with its defaults, hands over codes and tells when there is none", () => {
  const onRead = jest.fn();
  const onUnavailable = jest.fn();
  render(<CodeCamera onRead={onRead} onUnavailable={onUnavailable} />);
  const camera = screen.UNSAFE_getByType('CKCamera' as never);
  expect(camera.props).toMatchObject({
    zoom: -1,
    allowedBarcodeTypes: ['qr', 'ean-13', 'code-128'],
  });

  fireEvent(camera, 'readCode', { nativeEvent: { codeStringValue: '8821' } });
  expect(onRead).toHaveBeenCalledWith('8821');
  fireEvent(camera, 'error', { nativeEvent: { errorMessage: 'No camera' } });
  expect(onUnavailable).toHaveBeenCalled();
});
