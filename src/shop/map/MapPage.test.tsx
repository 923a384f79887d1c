import { act, render, screen } from '@testing-library/react-native';
import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import { press } from '../../../test/buttons';
import { MapPage } from './MapPage';
import type { MapPageMessage } from './mapMessages';

const mockRun = jest.fn();
jest.mock('react-native-webview', () => ({
  get WebView() {
    return mockWebView;
  },
}));

function mockWebView({ ref, ...page }: { ref: Ref<object> }) {
  useImperativeHandle(ref, () => ({ injectJavaScript: mockRun }));
  return <View testID="page" {...page} />;
}

const post = (message: MapPageMessage) =>
  act(() =>
    screen.getByTestId('page').props.onMessage({ nativeEvent: { data: JSON.stringify(message) } }),
  );

test('a map without pieces is tried again, and the new page learns what the app knows', () => {
  const corner = { latitude: 30.5, longitude: 114.4 };
  const map = (value: (typeof corner)[]) => (
    <MapPage
      accessibilityLabel="地图"
      html="<p>"
      tell="setFencePoints"
      value={value}
      onMessage={jest.fn()}
    />
  );
  const { rerender } = render(map([]));
  expect(mockRun).not.toHaveBeenCalled();
  post({ type: 'ready' });
  rerender(map([corner]));
  expect(mockRun.mock.calls.map(([script]) => script)).toEqual([
    expect.stringContaining('setFencePoints([])'),
    expect.stringContaining('setFencePoints([{"latitude":30.5,"longitude":114.4}])'),
  ]);

  mockRun.mockClear();
  post({ type: 'tile_error', message: 'all_tile_layers_failed' });
  press('重新加载地图');
  expect(mockRun).not.toHaveBeenCalled();
  post({ type: 'ready' });
  expect(mockRun).toHaveBeenCalledTimes(1);
  post({ type: 'tiles_ok', source: 'osm' });
  expect(screen.queryByText(/地图/)).toBeNull();
});

test('a map is measured anew whenever its place may have another size', () => {
  jest.useFakeTimers();
  render(
    <MapPage
      accessibilityLabel="地图"
      html="<p>"
      tell="setFencePoints"
      value={[]}
      onMessage={jest.fn()}
    />,
  );
  mockRun.mockClear();
  screen.getByTestId('page').props.onLoadEnd();
  jest.advanceTimersByTime(900);
  expect(mockRun.mock.calls).toHaveLength(3);
  expect(mockRun.mock.lastCall).toEqual([expect.stringContaining('measureMap()')]);
  jest.useRealTimers();
});
