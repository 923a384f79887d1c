import type { Simulator } from '../simulator/app';
import { menuOf } from '../simulator/goods/menu';
import type { Order } from '../simulator/orders/order';
import { expect, test } from './merchant';

test('a dish is written by hand, ordered at its prices, and keeps all but a new price', async ({
  merchant,
  page,
  simulator,
}) => {
  const fill = (label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text);
  const addOption = async (group: string, name: string, price?: string) => {
    await merchant.press(`${group} 添加选项`);
    const dialog = page.getByRole('alert');
    // Its first field has the focus at once.
    await page.keyboard.type(name);
    if (price) await dialog.getByLabel('商品售价').fill(price);
    await dialog.getByRole('button', { name: '保存' }).click();
    await expect(dialog).toBeHidden();
  };

  await merchant.arrive();
  await merchant.tab('店铺运营').click();
  await merchant.press('商品管理');
  await merchant.press('新建商品');
  await merchant.press('商品分类，请选择');
  await merchant.press('小吃');
  await fill('商品名称', '牛肉面');
  await merchant.press('选择推荐图 牛肉面');

  await merchant.press('+添加多规格属性');
  await fill('规格 1 规格名称', '小碗');
  await fill('规格 1 商品售价', '12');
  await merchant.press('添加规格');
  await fill('规格 2 规格名称', '大碗');
  await fill('规格 2 商品售价', '15.5');
  await merchant.press('添加属性');
  await fill('属性1 属性名称', '辣度');
  await addOption('属性1', '不辣');
  await addOption('属性1', '微辣');
  await merchant.press('添加加料');
  await fill('加料组1 加料组名称', '加料');
  await addOption('加料组1', '煎蛋', '2');
  await merchant.press('保存');
  await merchant.press('发布商品');
  await expect(page.getByRole('button', { name: '发布商品' })).toBeHidden();

  const { dishes } = menuOf(simulator.world.at());
  const dish = dishes.at(-1);
  expect(dish).toMatchObject({
    name: '牛肉面',
    sizes: [{ price: 1200 }, { price: 1550 }],
    choices: [{ name: '辣度' }, { name: '加料', options: [{ name: '煎蛋', price: 200 }] }],
  });

  const written = structuredClone(dish);
  await page.getByRole('tab', { name: '小吃' }).click();
  await merchant.press('商品 牛肉面 编辑商品');
  await merchant.press('编辑规格');
  await fill('规格 2 商品售价', '16');
  await merchant.press('保存');
  await merchant.press('发布商品');
  await expect(page.getByRole('button', { name: '发布商品' })).toBeHidden();
  expect(dish).toEqual({
    ...written,
    sizes: [written?.sizes[0], { ...written?.sizes[1], price: 1600 }],
  });

  const order = orderOf('牛肉面', simulator);
  await merchant.press('返回店铺运营');
  await merchant.tab('订单列表').click();
  await merchant.press(`订单 ${order.id} 商品详情`);
  const line = /^牛肉面（(小碗）.*售价 12|大碗）.*售价 16)\.00 元$/;
  await expect(page.getByLabel(line)).toBeVisible();
});

/** Customers come until one takes the dish away, at its full price. */
function orderOf(dish: string, simulator: Simulator): Order {
  for (;;) {
    const [order] = simulator.orderBook().arrive(1);
    const isTakeout = order && order.kind !== 3 && !order.deals?.length;
    if (isTakeout && order.goods.some(({ name }) => name.startsWith(dish))) return order;
  }
}
