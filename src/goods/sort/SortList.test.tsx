import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { button, press } from '../../../test/buttons';
import { IosStyleActionSheetHost } from '../../ui/layers/IosStyleActionSheetHost';
import { SortList } from './SortList';

const ROW = 56;
const onMove = jest.fn<Promise<boolean>, [readonly string[], number, number]>();

function openList(rows: readonly string[]) {
  const list = (shown: readonly string[]) => (
    <>
      <SortList
        rows={shown}
        keyOf={(row) => row}
        nameOf={(row) => row}
        renderRow={(row, { handle }) => (
          <View>
            <Text testID="row">{row}</Text>
            {handle}
          </View>
        )}
        onMove={onMove}
        isLoading={false}
        onRefresh={async () => {}}
        empty={{ title: '', subtitle: '' }}
      />
      <IosStyleActionSheetHost />
    </>
  );
  const { rerender } = render(list(rows));
  for (const row of screen.getAllByTestId('row')) {
    fireEvent(row, 'layout', { nativeEvent: { layout: { height: ROW } } });
  }
  return { load: (next: readonly string[]) => rerender(list(next)) };
}

const order = () => screen.getAllByTestId('row').map(({ props }) => props.children);

async function drag(row: string, distance: number, meanwhile = () => {}) {
  // The finger reaches through the button to the view around it.
  let handle = button(`拖动排序 ${row}`).parent;
  while (handle && typeof handle.type !== 'string') handle = handle.parent;
  if (!handle) throw new Error('There is no handle.');
  const at = (pageY: number) => ({ nativeEvent: { pageY } });
  await act(async () => {
    fireEvent(handle, 'responderGrant', at(300));
    fireEvent(handle, 'responderMove', at(300 + distance));
  });
  meanwhile();
  await act(async () => fireEvent(handle, 'responderRelease', at(300 + distance)));
}

test('a dropped row stands in its new place at once, and goes back when that is refused', async () => {
  let answer = (_isDone: boolean) => {};
  onMove.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  const { load } = openList(['面', '饭', '汤']);
  await drag('面', ROW);
  expect(onMove).toHaveBeenCalledWith(['面', '饭', '汤'], 0, 1);
  expect(order()).toEqual(['饭', '面', '汤']);

  expect(button('拖动排序 汤')).toBeDisabled();
  await act(async () => answer(false));
  expect(order()).toEqual(['面', '饭', '汤']);

  await drag('汤', -2 * ROW);
  await act(async () => answer(true));
  expect(order()).toEqual(['汤', '面', '饭']);
  // Two moves before the service's new order is here.
  await drag('饭', -ROW);
  expect(onMove).toHaveBeenLastCalledWith(['汤', '面', '饭'], 2, 1);
  await act(async () => answer(true));
  load(['汤', '饭', '面']);
  expect(order()).toEqual(['汤', '饭', '面']);
});

test('a move that another phone has taken back does not come again', async () => {
  onMove.mockResolvedValue(true);
  const { load } = openList(['面', '饭', '汤']);
  await drag('汤', -2 * ROW);
  load(['汤', '面', '饭']);
  load(['面', '饭', '汤']);
  expect(order()).toEqual(['面', '饭', '汤']);
});

test('an order that comes while a row is dragged waits until the finger has let go', async () => {
  onMove.mockResolvedValue(false);
  const { load } = openList(['面', '饭', '汤']);
  await drag('面', ROW, () => load(['汤', '面', '饭']));
  expect(onMove).toHaveBeenLastCalledWith(['面', '饭', '汤'], 0, 1);
  expect(order()).toEqual(['汤', '面', '饭']);
});

test('a press on the handle offers the places, for whoever cannot drag', async () => {
  onMove.mockResolvedValue(true);
  openList(['面', '饭', '汤']);
  await drag('面', 2);
  expect(screen.queryByRole('button', { name: '上移一位' })).toBeNull();
  press('移到最后');
  await act(() => new Promise((resolve) => setTimeout(resolve, 150)));
  expect(order()).toEqual(['饭', '汤', '面']);
});
