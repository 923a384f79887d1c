import { act, render, screen } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../test/simulator';
import { shopChanged } from '../session/appEvents';
import { setShopId } from '../session/session';
import { AppRoot } from './AppRoot';
import { openMerchantSchemeUrl } from './merchantScheme';

const simulator = useSimulator();

// The code of a page is read when it is first opened.
const findPage = (name: string) => screen.findByRole('header', { name }, { timeout: 5_000 });

async function openShell() {
  await logInAs('13800138000');
  render(
    <AppRoot isCovered={false} onLogout={jest.fn()} onReopenStoreOpeningProgress={jest.fn()} />,
  );
}

test('another shop begins with its own orders, whatever was open', async () => {
  await openShell();
  act(() => void openMerchantSchemeUrl('qivmerchant://operation/estimate'));
  expect(await findPage('用户评价')).toBeTruthy();

  await setShopId(1068232);
  simulator.log.length = 0;
  act(() => shopChanged.emit());
  expect(screen.queryByRole('header', { name: '用户评价' })).toBeNull();
  expect(await screen.findByText('订单列表')).toBeTruthy();
  const shops = simulator.log.map(({ data }) => data.supplierId).filter(Boolean);
  expect(new Set(shops)).toEqual(new Set(['1068232']));
});
