/*
 * Runs the calls for automatic meals, managers and printers against a simulated service, logged in
 * afresh before each test.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { automealModify, detailDineInInfo } from '../orders/autoMeal';
import { managerContactInfo } from './businessManagers';
import { merchantPrinterList } from './printer';

const simulator = useSimulator();

beforeEach(() => logInAs('13800138000'));

test('meals for the hall count as made after as many minutes as were set', async () => {
  await automealModify('1', '15');
  expect((await detailDineInInfo()).data).toMatchObject({ is_auto_meal: '1', minutes: '15' });
});

test('a school has a manager, and a shop its printer', async () => {
  expect((await managerContactInfo('3307')).data).toMatchObject({ timUserId: 'm3001' });
  expect((await merchantPrinterList()).data).toEqual([{ id: '2', name: '飞印云打印' }]);
  // The first printer has nothing but a numeric `sn`, which becomes both its id and its name, as
  // text. The second has a name but nothing to identify it, so it is left out.
  const printers = [{ sn: 316500284917 }, { name: '无编号' }];
  simulator.next({ path: PATHS.printerList, answer: { code: 0, data: { printers } } });
  expect((await merchantPrinterList()).data).toEqual([
    { id: '316500284917', name: '316500284917' },
  ]);
});
