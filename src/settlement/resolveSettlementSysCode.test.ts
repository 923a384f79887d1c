import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { setBusinessCode } from '../session/session';
import { resolveSettlementSysCode } from './resolveSettlementSysCode';

const simulator = useSimulator();

test('the code of the account wins, then the one given, then the stored one', async () => {
  await logInAs('13800138000');
  await setBusinessCode('10001');
  expect(await resolveSettlementSysCode('10006')).toBe('10005');

  await setBusinessCode('10001');
  simulator.next({ path: PATHS.accountInfo, cut: true, times: 2 });
  expect(await resolveSettlementSysCode(' 10006 ')).toBe('10006');
  expect(await resolveSettlementSysCode(' ')).toBe('10001');
});
