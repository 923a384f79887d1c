import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';
import { deskOf } from '../../test/deskOf';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { normalizeGoodsListItemFromApi } from '../api/goods/goods';
import { PATHS } from '../net/paths';
import { AlertHost } from '../ui/layers/AlertHost';
import { NameDialog } from './NameDialog';
import { StockDialog } from './StockDialog';

const simulator = useSimulator();
const onClose = jest.fn();

beforeEach(() => {
  onClose.mockClear();
  return logInAs('13800138000');
});

/** A dish on the menu, as it was read last. Nobody answers what it is now. */
function dishOf(...skuList: object[]) {
  simulator.next({ path: PATHS.shopGoodListInfo, cut: true, times: 9 });
  const desk = deskOf();
  const know = (...skus: object[]) => {
    const goods = normalizeGoodsListItemFromApi({ gdCode: 1, gdName: '米饭', skuList: skus });
    act(() => desk.menu.store.setState({ items: [{ tagCode: '1', goodsList: [goods] }] }));
    return goods;
  };
  return { desk, know, goods: know(...skuList) };
}

function openStock(row: object) {
  const { desk, goods, know } = dishOf({ skuCode: '1068231000000000101', ...row });
  const [sku = {}] = goods.skuList;
  render(
    <>
      <StockDialog desk={desk} goods={goods} sku={sku} label="米饭" onClose={onClose} />
      <AlertHost />
    </>,
  );
  const shownStock = () => desk.menu.store.getState().items[0]?.goodsList[0]?.skuList[0]?.stock;
  return { know, shownStock };
}

const sent = () => simulator.log.filter(({ path }) => path.endsWith(PATHS.changeGoodsStatus));

async function confirm(answer: object = { code: 0 }) {
  simulator.next({ path: PATHS.changeGoodsStatus, answer });
  await act(async () => press('确定'));
  await act(allAnswered);
  return sent().at(-1)?.data?.goodsList;
}

const typeStock = (text: string) => fireEvent.changeText(screen.getByLabelText('库存数量'), text);

test('a stock is typed within its bounds, sent with every digit of the code, and shown', async () => {
  const { shownStock } = openStock({ stock: 3 });
  typeStock('99999');
  expect(button('增加库存')).toBeDisabled();
  typeStock('');
  expect(button('减少库存')).toBeDisabled();
  typeStock('012');
  press('增加库存');
  expect(await confirm()).toEqual([
    { skuCode: '1068231000000000101', limited: '1', saleableStock: '13' },
  ]);
  expect(shownStock()).toBe(13);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('only what stands there is sent: a stock that is none stays as it was typed', async () => {
  openStock({ stock: 3 });
  for (const text of ['12.5', '', '100000']) {
    typeStock(text);
    press('确定');
    expect(screen.getByText('库存必须为0～99999间整数')).toBeTruthy();
    press('知道了');
    expect(screen.getByLabelText('库存数量')).toHaveDisplayValue(text);
  }
  expect(sent()).toHaveLength(0);
  typeStock('1,000');
  expect(await confirm()).toMatchObject([{ saleableStock: '1000' }]);
});

test('a refused stock stays in the dialog', async () => {
  openStock({ stock: 120_000 });
  fireEvent.press(screen.getByRole('radio', { name: '自定义库存' }));
  press('确定');
  expect(sent()).toHaveLength(0);
  press('知道了');
  fireEvent.press(screen.getByRole('radio', { name: '不限库存' }));
  expect(screen.queryByLabelText('库存数量')).toBeNull();
  expect(await confirm({ code: 1, msg: '商品已锁定' })).toMatchObject([{ limited: '0' }]);
  expect(screen.getByText('商品已锁定')).toBeTruthy();
  expect(onClose).not.toHaveBeenCalled();
});

test('a dish is renamed by the first specification that has a code', async () => {
  const { desk, goods } = dishOf({ specification: '小份' }, { skuCode: '7' });
  render(<NameDialog desk={desk} goods={goods} onClose={onClose} />);
  const type = (text: string) => fireEvent.changeText(screen.getByLabelText('商品名称'), text);
  type('  ');
  press('确定');
  expect(sent()).toHaveLength(0);
  type(' 大米饭 ');
  expect(await confirm()).toEqual([{ skuCode: '7', name: '大米饭' }]);
});

test('a stock follows what is changed elsewhere until it is touched, and is not sent before', () => {
  const { know } = openStock({ skuCode: '7', stock: 30 });
  know({ skuCode: '7', stock: -1 });
  expect(screen.getByDisplayValue('0')).toBeTruthy();
  know({ skuCode: '7', stock: 2 });
  expect(screen.getByDisplayValue('2')).toBeTruthy();
  press('确定');
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(sent()).toHaveLength(0);
  typeStock('5');
  know({ skuCode: '7', stock: 1 });
  expect(screen.getByDisplayValue('5')).toBeTruthy();
});
