import { account } from '../../shop/account';
import { operationAccount } from '../operationAccount';
import { parseOperationAdDataJson } from './operationAdData';
import { operationToolsOf } from './operationTools';
import { dayTitleOf, settlementDayOf } from './salesDay';

const TODAY = new Date(2027, 4, 1, 12);

test.each([
  ['20270501', '05月01日', '今天', '2027-05-01'],
  ['2027-05-01', '05月01日', '今天', '2027-05-01'],
  ['20270430', '04月30日', '', '2027-04-30'],
  ['4月30日', '4月30日', '', '4月30日'],
  ['430', '', '', '430'],
  [undefined, '', '', '2027-05-01'],
])('the day %s is written %s %s, and its settlement is that of %s', (date, day, label, opened) => {
  expect(dayTitleOf(date, TODAY)).toEqual({ day, label });
  expect(settlementDayOf({ date } as never, TODAY)).toBe(opened);
});

test('each kind of shop finds its own tools in their places', () => {
  const toolsOf = (isChain: boolean, isPromotionHidden: boolean) =>
    operationToolsOf({ hasTableCodes: isChain, hasPickupScreen: isChain }, isPromotionHidden).map(
      ({ name }) => name,
    );
  const chain = toolsOf(true, true);
  expect(chain).not.toContain('店铺推广');
  expect(chain.join()).toContain('订单核销,扫码点餐');
  expect(chain.join()).toContain('取餐大屏,一键推广');
  const stall = toolsOf(false, false);
  expect(stall).toContain('店铺推广');
  expect(stall).not.toContain('扫码点餐');
  expect(stall).not.toContain('取餐大屏');
});

test('a code with a blank before it opens no table codes', () => {
  account.set({ business_code: '10005' });
  expect(operationAccount.getState().hasTableCodes).toBe(true);
  account.set({ business_code: ' 10005' });
  expect(operationAccount.getState().hasTableCodes).toBe(false);
});

test.each([
  ['{"url":"https://a","title":5}', { url: 'https://a', title: '5' }],
  ['{"url":null}', {}],
  ['7', {}],
  ['not json', {}],
  [undefined, {}],
])('the banner data %j leads to %j', (data, target) => {
  expect(parseOperationAdDataJson(data)).toEqual(target);
});
