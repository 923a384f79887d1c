import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { menuOf } from '../../../simulator/goods/menu';
import { press } from '../../../test/buttons';
import { deskOf } from '../../../test/deskOf';
import { logInAs, useSimulator } from '../../../test/simulator';
import { GoodsPages } from '../../goods/GoodsPages';
import type { GoodsPage } from '../../goods/goodsDesk';
import { AlertHost } from '../../ui/layers/AlertHost';
import { IosStyleActionSheetHost } from '../../ui/layers/IosStyleActionSheetHost';
import { PANEL_GOODS_FORM } from './panelGoodsForm';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const menu = () => menuOf(simulator.world.at());
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

async function open(page: GoodsPage) {
  const desk = deskOf();
  await desk.menu.loadFromTop();
  desk.pages.open(page);
  render(
    <>
      <GoodsPages desk={desk} form={PANEL_GOODS_FORM} />
      <IosStyleActionSheetHost />
      <AlertHost />
    </>,
  );
}

async function publish(tip?: string) {
  await act(async () => press('发布商品'));
  if (!tip) return;
  expect(screen.getByText(tip)).toBeTruthy();
  press('知道了');
}

test('a dish with one price is written on the form itself, which says what is missing', async () => {
  await open({ name: 'goodsAdd' });
  await publish('请选择商品分类');
  press('商品分类，请选择');
  expect(screen.getByText('请选择商品分类')).toBeTruthy();
  press('小吃');
  await waitFor(() => screen.getByLabelText('商品分类，小吃'));
  await publish('请输入商品名称');
  type('商品名称', '卤蛋');
  await publish('请上传商品图片');
  await act(async () => press('推荐商品图片'));
  fireEvent.press(await screen.findByLabelText('选择推荐图 蛋炒饭'));
  await publish('请输入有效售价');
  type('商品售价', '2.5');
  await publish();
  await waitFor(() => expect(menu().dishes.at(-1)).toMatchObject({ name: '卤蛋' }));
  expect(menu().dishes.at(-1)?.sizes).toMatchObject([{ price: 250, isUnlimited: true }]);
});

test('a dish with a nameless size takes a new description', async () => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  if (dish?.sizes[1]) dish.sizes[1].name = '';
  await open({ name: 'goodsEdit', gdCode: String(dish?.code) });
  await waitFor(() => screen.getByText('售价：¥16.80'));
  type('商品描述', '每日现炒');
  await publish();
  await waitFor(() => expect(dish?.detail).toBe('每日现炒'));
  expect(dish?.sizes.map(({ name }) => name)).toEqual(['小份', '默认']);
});

test('a dish with sizes shows them, and their editor changes them', async () => {
  const dish = menu().dishes.find(({ sizes }) => sizes.length > 1);
  await open({ name: 'goodsEdit', gdCode: String(dish?.code) });
  await waitFor(() => screen.getByText('售价：¥16.80'));
  press('编辑规格');
  press('删除规格 2');
  type('规格 1 商品售价', '');
  press('保存');
  press('知道了');
  type('规格 1 商品售价', '18');
  press('保存');
  expect(screen.getByText('售价：¥18')).toBeTruthy();
  await publish();
  await waitFor(() => expect(dish?.sizes).toMatchObject([{ name: '小份', price: 1800 }]));
  expect(dish?.choices).toHaveLength(2);
});
