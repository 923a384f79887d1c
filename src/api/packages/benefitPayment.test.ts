import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { deepExtractBenefitPayUrl, fetchBenefitCashierOpenUrl } from './benefitCashier';
import {
  buildBenefitOrderH5PayUrl,
  parseBenefitPayOrderScreenModel,
  parseBenefitPayResultFromPaidApi,
} from './benefitPayment';
import { benefitOrderBeforePayment } from './benefits';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('an order is found below what is wrapped around it, and one way to pay is chosen', () => {
  const order = { order_id: 9, amount: 1, payway_list: [{ paywayId: 3, selected: 'true' }, null] };
  expect(parseBenefitPayOrderScreenModel({ data: { value: { result: order } } })).toMatchObject({
    orderId: '9',
    amount: '1',
    dateLineOfPayment: '',
    paywayList: [
      { payway_id: '3', selected: true },
      { payway_id: '', selected: false },
    ],
  });
  expect(parseBenefitPayOrderScreenModel({ paywayList: [] })).toBeNull();
});

test('what WeChat needs is read under either name', () => {
  const payment = { prepay_id: 'p', package: 'x', nonceStr: 'n', timeStamp: 5 };
  expect(parseBenefitPayResultFromPaidApi({ data: payment })).toEqual({
    sign: '',
    partnerId: '',
    xpackage: 'x',
    prepayId: 'p',
    rndStr: 'n',
    timeStamp: '5',
    tn: '',
  });
});

test("an order's id never leads to another path", async () => {
  await benefitOrderBeforePayment(' 1/../../paid?x=1 ');
  const { path } = simulator.log.at(-1) ?? {};
  expect(path).toBe(`${PATHS.benefitOrderBeforePayment}/1%2F..%2F..%2Fpaid%3Fx%3D1`);
  const calls = simulator.log.length;
  expect(await benefitOrderBeforePayment('..')).toMatchObject({ message: '订单号无效' });
  expect(simulator.log).toHaveLength(calls);
  expect(buildBenefitOrderH5PayUrl(' 12 34 ')).toMatch(
    /order_oc\/merchant\/order\/h5pay\?order_id=12%2034$/,
  );
});

test.each([
  [{ payUrl: 'http://', data: { url: ' //pay.example/1 ' } }, 'https://pay.example/1'],
  [{ url: 'weixin://pay', qr_code: 'HTTPS://pay.example/2' }, 'HTTPS://pay.example/2'],
  [{ data: [{ url: 'https://pay.example/3' }] }, undefined],
])('the cashier in %j is at %s', (answer, url) => {
  expect(deepExtractBenefitPayUrl(answer)).toBe(url);
});

test('a cashier is asked for with the chosen way to pay', async () => {
  const order = { orderId: 9, paywayList: [{ payway_id: 3 }, { payway_id: 5, selected: true }] };
  simulator.next({
    path: `${PATHS.benefitOrderBeforePayment}/8`,
    answer: { flag: 1, data: order },
  });
  const cashier = { mweb_url: 'https://pay.example/4' };
  simulator.next({ path: PATHS.benefitOrderPaid, answer: { flag: 1, data: cashier } });
  expect(await fetchBenefitCashierOpenUrl(8)).toEqual({ url: 'https://pay.example/4' });
  expect(simulator.log.at(-1)?.data).toMatchObject({ order_id: '9', payType: '5' });
});
