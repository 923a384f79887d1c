import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { createWholeList } from '../../records/wholeList';
import { SearchSheet } from './SearchSheet';

test('rows that answer an earlier word never stand under another one', async () => {
  let keyword = '';
  const found = () => (keyword === 'ICBC' ? ['工商银行'] : ['洪山支行', '光谷支行']);
  const rows = createWholeList({
    load: async () => ({ success: true, data: found() }),
    keyOf: (row: string) => row,
  });
  await rows.loadFromTop();
  render(
    <SearchSheet
      title="选择支行"
      name="支行列表"
      rows={rows}
      labelOf={(row) => row}
      onSearch={(typed) => {
        keyword = typed;
        return rows.ask({ keepsRows: true });
      }}
      onPick={jest.fn()}
      onClose={jest.fn()}
    />,
  );
  const type = (typed: string) => fireEvent.changeText(screen.getByLabelText('关键词'), typed);
  type('光谷');
  expect(screen.queryByText('洪山支行')).toBeNull();
  expect(screen.getByText('光谷支行')).toBeTruthy();

  // What the service finds need not hold the word.
  type('ICBC');
  press('搜索');
  await waitFor(() => expect(screen.getByText('工商银行')).toBeTruthy());
});
