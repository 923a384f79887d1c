import { act, render } from '@testing-library/react-native';
import { AccessibilityInfo, Text } from 'react-native';
import { createWholeList } from '../../records/wholeList';
import { Place } from '../Place';
import { RowList } from './RowList';

test('whoever cannot see new rows hears of them as they come, and not again where the list is opened anew', async () => {
  jest.useFakeTimers();
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  let data = ['面'];
  const rows = createWholeList({
    load: async () => ({ success: true, data }),
    keyOf: (row) => row,
    isShared: true,
  });
  const open = async () => {
    const { unmount } = render(
      <Place shown>
        <RowList
          name="订单"
          rows={rows}
          renderRow={(row) => <Text>{row}</Text>}
          newRows="个新订单"
          empty={{ title: '暂无订单', subtitle: '' }}
        />
      </Place>,
    );
    await act(() => jest.advanceTimersByTimeAsync(1000));
    return unmount;
  };
  await rows.loadFromTop();
  const close = await open();
  data = ['汤', '饭', '面'];
  await act(rows.reload);
  close();
  await open();
  jest.useRealTimers();
  expect(announce.mock.calls).toEqual([['2 个新订单']]);
});
