import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { logInAs, useSimulator } from '../../test/simulator';
import { normalizeGoodsListItemFromApi } from '../api/goods/goods';
import { PATHS } from '../net/paths';
import { AlertHost } from '../ui/layers/AlertHost';
import { NameDialog } from './NameDialog';
import { StockDialog } from './StockDialog';

const simulator = useSimulator();
const onClose = jest.fn();
const onChanged = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  return logInAs('13800138000');
});

const goodsOf = (...skuList: object[]) =>
  normalizeGoodsListItemFromApi({ gdCode: 1, gdName: '米饭', skuList });

function openStock(row: object) {
  const [sku = {}] = goodsOf({ skuCode: '1068231000000000101', ...row }).skuList;
  render(
    <>
      <StockDialog label="米饭" sku={sku} onClose={onClose} onChanged={onChanged} />
      <AlertHost />
    </>,
  );
}

async function confirm(answer: object = { code: 0 }) {
  simulator.next({ path: PATHS.changeGoodsStatus, answer });
  await act(async () => press('确定'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  return simulator.log.at(-1)?.data?.goodsList;
}

const typeStock = (text: string) => fireEvent.changeText(screen.getByLabelText('库存数量'), text);

test('a stock is typed, held within its bounds and sent with every digit of the code', async () => {
  openStock({ stock: 3 });
  typeStock('1234567');
  fireEvent(screen.getByLabelText('库存数量'), 'blur');
  expect(screen.getByDisplayValue('99999')).toBeTruthy();
  expect(button('增加库存')).toBeDisabled();
  typeStock('');
  // A 0 that comes by itself would be composed into the next number.
  expect(screen.getByLabelText('库存数量')).toHaveDisplayValue('');
  expect(button('减少库存')).toBeDisabled();
  typeStock('012');
  press('增加库存');
  expect(await confirm()).toEqual([
    { skuCode: '1068231000000000101', limited: '1', saleableStock: '13' },
  ]);
  expect(onChanged).toHaveBeenLastCalledWith({ limited: 1, stock: 13 });
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a stock that is no number stands as it was typed, and is not sent', async () => {
  openStock({ stock: 3 });
  typeStock('12.');
  expect(screen.getByDisplayValue('12.')).toBeTruthy();
  typeStock('12.5');
  press('确定');
  expect(screen.getByText('库存必须为0～99999间整数')).toBeTruthy();
  press('知道了');
  expect(simulator.log).toHaveLength(0);
  typeStock('1,000');
  expect(await confirm()).toMatchObject([{ saleableStock: '1000' }]);
});

test('a refused stock stays in the dialog', async () => {
  openStock({ stock: 120_000 });
  fireEvent.press(screen.getByRole('radio', { name: '自定义库存' }));
  press('确定');
  expect(simulator.log).toHaveLength(0);
  press('知道了');
  fireEvent.press(screen.getByRole('radio', { name: '不限库存' }));
  expect(screen.queryByLabelText('库存数量')).toBeNull();
  expect(await confirm({ code: 1, msg: '商品已锁定' })).toMatchObject([{ limited: '0' }]);
  expect(screen.getByText('商品已锁定')).toBeTruthy();
  expect(onClose).not.toHaveBeenCalled();
  // Nobody knows whether an earlier answer was lost.
  expect(onChanged.mock.calls).toEqual([[{}], [{}]]);
});

test('a dish is renamed by the first specification that has a code', async () => {
  const goods = goodsOf({ specification: '小份' }, { skuCode: '7' });
  render(<NameDialog goods={goods} onClose={onClose} onChanged={onChanged} />);
  const type = (text: string) => fireEvent.changeText(screen.getByLabelText('商品名称'), text);
  type('  ');
  press('确定');
  expect(simulator.log).toHaveLength(0);
  type(' 大米饭 ');
  expect(await confirm()).toEqual([{ skuCode: '7', name: '大米饭' }]);
});

test('a stock follows what is changed elsewhere until it is touched, and is not sent before', () => {
  const sku = (stock: number) => goodsOf({ skuCode: '7', stock }).skuList[0] ?? {};
  const dialog = (stock: number) => (
    <StockDialog label="米饭" sku={sku(stock)} onClose={onClose} onChanged={onChanged} />
  );
  const { rerender } = render(dialog(30));
  rerender(dialog(2));
  expect(screen.getByDisplayValue('2')).toBeTruthy();
  press('确定');
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(simulator.log).toHaveLength(0);
  typeStock('5');
  rerender(dialog(1));
  expect(screen.getByDisplayValue('5')).toBeTruthy();
});
