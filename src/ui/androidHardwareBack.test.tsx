import { render } from '@testing-library/react-native';
import { useAndroidHardwareBack } from './androidHardwareBack';
import { FullScreenPageLayer } from './layers/FullScreenPageLayer';

const mockListeners: (() => boolean)[] = [];
jest.mock('../platform/backKey', () => ({
  addBackKeyListener(listener: () => boolean) {
    mockListeners.push(listener);
    return { remove: () => mockListeners.splice(mockListeners.indexOf(listener), 1) };
  },
}));

const pressBack = () => [...mockListeners].reverse().some((listener) => listener());

let asked: string[] = [];
beforeEach(() => {
  asked = [];
});

function Screen({
  name,
  enabled = true,
  handles = true,
}: {
  name: string;
  enabled?: boolean;
  handles?: boolean;
}) {
  useAndroidHardwareBack(enabled, () => {
    asked.push(name);
    return handles;
  });
  return null;
}

test('the screen enabled last is asked first, and passes on what it does not handle', () => {
  const screens = (settings: object, shell = {}) => (
    <>
      <Screen name="shell" {...shell} />
      <Screen name="page" {...settings} />
    </>
  );
  const view = render(screens({}));
  expect(pressBack()).toBe(true);
  expect(asked).toEqual(['page']);

  asked = [];
  view.rerender(screens({ handles: false }));
  expect(pressBack()).toBe(true);
  expect(asked).toEqual(['page', 'shell']);

  asked = [];
  view.rerender(screens({}, { enabled: false }));
  view.rerender(screens({}, { enabled: true }));
  pressBack();
  expect(asked).toEqual(['shell']);

  view.unmount();
  expect(pressBack()).toBe(false);
});

test('the topmost layer takes the key before the screens, also after the page below drew anew', () => {
  const layers = (topIsOpen: boolean) => (
    <>
      <Screen name="shell" />
      <FullScreenPageLayer visible onRequestClose={() => asked.push('list')} />
      <FullScreenPageLayer visible={topIsOpen} onRequestClose={() => asked.push('detail')} />
    </>
  );
  const view = render(layers(true));
  view.rerender(layers(true));
  pressBack();
  view.rerender(layers(false));
  pressBack();
  expect(asked).toEqual(['detail', 'list']);
});
