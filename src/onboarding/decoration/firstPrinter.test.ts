import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { clearAuth } from '../../session/session';
import { createFirstPrinter } from './firstPrinter';
import { savePage } from './saving';

const simulator = useSimulator();
const tips = useTips();

beforeEach(() => logInAs('13800138000'));

const tell = (printer: object) =>
  simulator.next({ path: PATHS.settleDecorateInfo, answer: { flag: 1, data: { printer } } });

async function opened(printer?: object) {
  if (printer) tell(printer);
  const settings = createFirstPrinter('13800138000');
  await settings.load();
  return { ...settings, form: () => settings.store.getState().data?.form };
}

test.each<[printer: object | undefined, form: object]>([
  [undefined, { brandId: '2', machineNo: '922503187', remarkLimit: '40', limitRemark: true }],
  [{ sn: '316' }, { brandId: '1', copies: '1', machineNo: '' }],
  [
    { brand_id: 9, brand_name: '旧机型', sn: '316', remark_length: '0' },
    { brandId: '9', brand: '旧机型', copies: '1', machineNo: '316', limitRemark: false },
  ],
])('the printer %j is there when the page opens', async (printer, form) => {
  expect((await opened(printer)).form()).toMatchObject(form);
});

test('a printer that was not loaded is not replaced', async () => {
  simulator.next({ path: PATHS.settleDecorateInfo, cut: true });
  const { form, save } = await opened();
  expect(form()).toBeUndefined();
  expect(await save()).toBe(false);
  expect(simulator.world.at().shop.printer).toMatchObject({ machineNo: '922503187' });
});

test('a model is asked for what it needs, under its own names', async () => {
  const printer = { brand_id: '2', remark_length: '5' };
  const { change, save } = await opened(printer);
  await save();
  change({ machineNo: '1' });
  await save();
  change({ secret: 'k' });
  await save();
  expect(tips()).toEqual(['请输入终端编号', '请输入终端密钥', '字数限制至少为 8']);
  change({ limitRemark: false });
  // As the page does: what the save reads must not wait for the page.
  tell(printer);
  let isSaved = false;
  await savePage(async () => {
    isSaved = await save();
  });
  expect(isSaved).toBe(true);
});

test('who has no shop yet hears that nothing was saved', async () => {
  await clearAuth();
  const settings = createFirstPrinter('');
  await settings.load();
  settings.change({ machineNo: '316' });
  expect(await settings.save()).toBe(false);
  expect(tips()).toEqual(['请先登录']);
});
