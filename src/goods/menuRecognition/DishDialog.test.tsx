import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { deskOf } from '../../../test/deskOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { DishDialog } from './DishDialog';
import { createMenuReader } from './menuReader';

const simulator = useSimulator();

test('a name that is still on its way when the dish is opened again stays with a new price', async () => {
  await logInAs('13800138000');
  const reader = createMenuReader({ onBatchListed: jest.fn(), onClose: jest.fn() });
  const dish = { id: '7', gdName: '牛肉西', salePrice: 16 };
  reader.store.setState({ job: { recognitionNo: '1', items: [dish] } });
  const open = () =>
    render(<DishDialog desk={deskOf()} reader={reader} dish={dish} onClose={jest.fn()} />);
  const saved = { path: PATHS.menuRecognitionItemModify, answer: { code: 0, data: {} } };

  const first = open();
  fireEvent.changeText(screen.getByLabelText('名称'), '牛肉面');
  simulator.next({ ...saved, delay: 30 });
  await act(async () => press('保存'));
  first.unmount();

  open();
  fireEvent.changeText(screen.getByLabelText('价格'), '１8');
  await screen.findByDisplayValue('牛肉面');
  simulator.next(saved);
  await act(async () => press('保存'));
  const sent = simulator.log.filter(({ path }) => path.endsWith(PATHS.menuRecognitionItemModify));
  expect(sent.map(({ data }) => [data?.gdName, data?.salePrice])).toEqual([
    ['牛肉面', undefined],
    [undefined, '18'],
  ]);
});
