import { printerOf } from '../../../simulator/shops/printers';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import {
  type ActionSheetRequest,
  registerIosStyleActionSheetPresenter,
} from '../../ui/actionSheet';
import { createMinePrinter } from './minePrinter';

const simulator = useSimulator();
const tips = useTips();
const shopPrinter = (shopId?: number) => simulator.world.at(shopId).shop.printer;

let sheet: ActionSheetRequest | null = null;

beforeEach(async () => {
  registerIosStyleActionSheetPresenter((request) => (sheet = request));
  await logInAs('13800138000');
  // Nothing is remembered from another test.
  shopChanged.emit();
});

async function opened() {
  const printer = createMinePrinter();
  await printer.load();
  const choose = async (name: string) => {
    printer.chooseBrand();
    await sheet?.options.find(({ label }) => label === name)?.onPress?.();
  };
  return { ...printer, choose, form: () => printer.store.getState().data?.form };
}

test('the printer of the shop is there, and saved as it was changed', async () => {
  const { form, change, save } = await opened();
  expect(form()).toEqual({
    ...{ brandId: '2', brand: '飞印云打印', copies: '2', machineNo: '922503187' },
    ...{ secret: 'k7d2p9xa', remarkLimit: '40', limitRemark: true },
  });
  change({ copies: '123', limitRemark: false });
  expect(await save()).toBe(true);
  expect(tips()).toEqual(['保存成功']);
  expect(shopPrinter()).toMatchObject({ copies: 123, machineNo: '922503187' });
  expect(shopPrinter()?.remarkLength).toBeUndefined();
});

test('what was typed for a model comes back with it', async () => {
  const { form, change, choose } = await opened();
  change({ machineNo: '1' });
  await choose('佳联打印机');
  expect(form()).toMatchObject({ brandId: '1', copies: '', machineNo: '', secret: '' });
  await choose('飞印云打印');
  expect(form()).toMatchObject({ machineNo: '1', secret: 'k7d2p9xa', limitRemark: true });
});

test('who changes only the copies keeps the printer that another phone has put there meanwhile', async () => {
  const [here, there] = [await opened(), await opened()];
  await there.choose('易联云打印');
  there.change({ copies: '1', machineNo: '55667788', secret: 'newkey1' });
  await there.save();
  here.change({ copies: '3' });
  await here.save();
  const printer = { brandId: 3, machineNo: '55667788', machineKey: 'newkey1', copies: 3 };
  expect(shopPrinter()).toMatchObject(printer);
});

test('who corrects the number of a printer that another phone has replaced puts no old one back', async () => {
  const [here, there] = [await opened(), await opened()];
  await there.choose('易联云打印');
  there.change({ copies: '1', machineNo: '55667788', secret: 'newkey1' });
  await there.save();
  here.change({ secret: 'k7d2p9xb' });
  expect(await here.save()).toBe(false);
  expect(tips().at(-1)).toBe('打印机刚在别处改过，请返回后重新打开核对');
  expect(shopPrinter()).toMatchObject({ brandId: 3, machineKey: 'newkey1' });
});

test('a printer whose model is no longer offered stays the one in the shop', async () => {
  const brand_list = [{ brand_id: 1, brand_name: '佳联打印机' }];
  simulator.next({ path: PATHS.getConst, answer: { flag: 1, data: { brand_list } } });
  const { form, change, save } = await opened();
  expect(form()).toMatchObject({ brand: '飞印云打印', machineNo: '922503187' });
  change({ copies: '3' });
  await save();
  expect(shopPrinter()).toMatchObject({ brandId: 2, copies: 3, machineKey: 'k7d2p9xa' });
});

test('without a model nothing is saved', async () => {
  simulator.world.at().shop.printer = undefined;
  simulator.next({ path: PATHS.getConst, answer: { flag: 1, data: { brand_list: [] } } });
  const { change, save, chooseBrand } = await opened();
  change({ copies: '1', machineNo: '5', secret: 'k' });
  expect(await save()).toBe(false);
  chooseBrand();
  expect(tips()).toEqual(['请选择打印机型号', '暂无打印机型号，请稍后重试']);
  expect(shopPrinter()).toBeUndefined();
});

test('the printer of the shop before never stands in the form of the next', async () => {
  await opened();
  await setShopId('1068232');
  shopChanged.emit();
  simulator.next({ path: PATHS.accountInfo, cut: true });
  const { form, retry } = await opened();
  expect(form()).toBeUndefined();
  await retry();
  expect(form()).toMatchObject({ brandId: '1', machineNo: '316500284917' });
});

test('a test print tells what the printer said', async () => {
  const { test: print } = await opened();
  printerOf(simulator.world.at()).isOnline = false;
  await print();
  printerOf(simulator.world.at()).isOnline = true;
  simulator.next({ path: PATHS.orderTestStatus2, lost: true });
  await print();
  await print();
  expect(tips()).toEqual([
    '打印机离线，请检查电源和网络',
    '网络异常，可能已打印，请先查看打印机',
    '测试打印已发送，请检查打印机状态',
  ]);
});
