/*
 * Checks the phone's page view through its handle: a PDF reports an error instead of loading, and
 * a touch can be taken once while it is fresh.
 */
import { fireEvent, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { WebPage } from './WebPage';
import type { WebPageHandle } from './webPageProps';

// The plain string stands in as an element type, by which the test below finds the view.
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

test('a PDF, which the phone would show as a white page, fails at every attempt', () => {
  const page = createRef<WebPageHandle>();
  const onError = jest.fn();
  render(
    <WebPage
      ref={page}
      source={{ uri: 'data:application/pdf;base64,JVBERi0=' }}
      onError={onError}
    />,
  );
  expect(onError).toHaveBeenCalledTimes(1);
  page.current?.reload();
  expect(onError).toHaveBeenCalledTimes(2);
});

test('a press on the page counts once, and not for long', () => {
  // The fake clock also drives `Date.now()`, by which a press is aged.
  jest.useFakeTimers();
  const page = createRef<WebPageHandle>();
  const { UNSAFE_getByType } = render(<WebPage ref={page} source={{ uri: 'https://a.b' }} />);
  const press = () => fireEvent(UNSAFE_getByType('WebView' as never), 'touchStart');
  expect(page.current?.takePress()).toBe(false);
  press();
  expect([page.current?.takePress(), page.current?.takePress()]).toEqual([true, false]);
  press();
  // 5000 ms is well past the 2000 ms for which a press stays fresh.
  jest.advanceTimersByTime(5000);
  expect(page.current?.takePress()).toBe(false);
  jest.useRealTimers();
});
