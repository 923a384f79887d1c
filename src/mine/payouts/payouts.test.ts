import { payoutAccountOf } from '../../../simulator/payouts/payouts';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { account } from '../../shop/account';
import { aliPayout, createAliPayout } from './aliPayout';
import { payoutAccount, textOfPayoutAccount } from './payoutAccount';
import { createPayouts } from './payouts';

const simulator = useSimulator();
const tips = useTips();
const BOUND = 'zhouxiaomin@example.com';

beforeEach(async () => {
  account.clear();
  payoutAccount.clear();
  shopChanged.emit();
  await logInAs('13800138002');
});

test('a page of payouts that failed is asked for again, and none is left out', async () => {
  const payouts = createPayouts();
  const shown = () => payouts.store.getState().items.length;
  await payouts.loadFromTop();
  simulator.next({ path: PATHS.detailGrove, answer: { flag: 0, msg: '系统繁忙' } });
  await payouts.loadMore();
  expect([shown(), payouts.store.getState().failure?.message]).toEqual([20, '系统繁忙']);
  await payouts.retry();
  await payouts.loadMore();
  expect([shown(), payouts.store.getState().hasMore]).toEqual([45, false]);
});

test('nobody is asked to bind an account because it could not be loaded', async () => {
  const shown = async () => {
    await payoutAccount.load();
    return textOfPayoutAccount(payoutAccount.store.getState());
  };
  simulator.next({ path: PATHS.groveKeeperInfo, cut: true });
  expect(await shown()).toBe('加载失败');
  expect(await shown()).toBe(`${BOUND} 修改`);
  payoutAccountOf(simulator.world.at(1068402)).number = '';
  expect(await shown()).toBe('去绑定');
});

let leave = () => {};
afterEach(() => leave());

async function opened() {
  await Promise.all([account.load(), payoutAccount.load()]);
  const payout = createAliPayout();
  leave = payout.leave;
  payout.know(payoutAccount.store.getState().data?.pay_account);
  return payout;
}

test('another account takes the place of the bound one, also when the answer is lost', async () => {
  const { store, change, checkCode, save } = await opened();
  expect(store.getState()).toMatchObject({ isChange: true, oldAccount: BOUND });
  await checkCode.request();
  const onSaved = jest.fn();
  const typed = [
    { oldAccount: ' ' },
    { realName: '周晓敏' },
    { oldAccount: BOUND },
    { account: ' 13800138002 ' },
    { captcha: '123456' },
  ];
  simulator.next({ path: PATHS.groveKeeperModify, lost: true });
  for (const part of typed) {
    change(part);
    await save(onSaved);
  }
  expect(tips()).toEqual([
    '验证码已发送，请查收短信',
    '请填写真实姓名',
    '请填写旧支付宝账号',
    '请填写支付宝账号',
    '请填写验证码',
    '支付宝账号保存成功',
  ]);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(payoutAccountOf(simulator.world.at(1068402)).number).toBe('13800138002');
  expect(payoutAccount.store.getState().data?.pay_account).toBe('13800138002');
  // The next change begins without the spent code.
  expect(store.getState()).toMatchObject({ realName: '周晓敏', captcha: '' });
});

test('what is typed while an account is being bound is not taken for it', async () => {
  const { change, checkCode, save } = await opened();
  await checkCode.request();
  change({ realName: '周晓敏', account: 'new@example.com', captcha: '123456' });
  simulator.next({ path: PATHS.groveKeeperModify, lost: true });
  const saved = save(jest.fn());
  change({ account: 'new@example.com.cn' });
  await saved;
  expect(tips().at(-1)).toBe('支付宝账号保存成功');
  expect(payoutAccount.store.getState().data?.pay_account).toBe('new@example.com');
});

test('an account that stayed as it was is not told as changed', async () => {
  const { change, save } = await opened();
  change({ realName: '周晓敏', account: BOUND, captcha: '123456' });
  simulator.next({ path: PATHS.groveKeeperModify, cut: true });
  const onSaved = jest.fn();
  await save(onSaved);
  expect([tips().length, onSaved.mock.calls]).toEqual([1, []]);
  expect(tips()).toEqual([expect.stringContaining('无法确认')]);
});

test('a name that is corrected after a lost answer is sent', async () => {
  const { change, checkCode, save } = await opened();
  await checkCode.request();
  change({ realName: '周小敏', account: 'new@example.com', captcha: '123456' });
  simulator.next({ path: PATHS.groveKeeperModify, lost: true });
  simulator.next({ path: PATHS.groveKeeperInfo, cut: true });
  await save(jest.fn());
  change({ realName: '周晓敏' });
  await save(jest.fn());
  const sent = simulator.log.filter(({ path }) => path === PATHS.groveKeeperModify);
  expect(sent.map(({ data }) => data.name)).toEqual(['周小敏', '周晓敏']);
});

test('who has none yet can bind one, also after it did not arrive at first', async () => {
  payoutAccountOf(simulator.world.at(1068402)).number = undefined;
  const { change, checkCode, save } = await opened();
  payoutAccount.store.getState().goOn?.();
  await checkCode.request();
  change({ realName: '周晓敏', account: BOUND, captcha: '123456' });
  simulator.next({ path: PATHS.groveKeeperModify, cut: true });
  await save(jest.fn());
  await save(jest.fn());
  expect(tips().slice(1)).toEqual([expect.stringContaining('无法确认'), '支付宝账号保存成功']);
});

test('what was typed is there again after a look elsewhere, but for no other shop', () => {
  aliPayout.now.change({ realName: '周晓敏' });
  expect(aliPayout.now.store.getState().realName).toBe('周晓敏');
  shopChanged.emit();
  expect(aliPayout.now.store.getState().realName).toBe('');
});

test('payouts that are alike in all they say are all there', async () => {
  const paid = { scheduleBillCode: 'DK1', actualPayDate: '2026-12-30', billAmount: '20.00' };
  simulator.next({ path: PATHS.detailGrove, answer: { flag: 1, data: [paid, paid] } });
  const payouts = createPayouts();
  await payouts.loadFromTop();
  expect(payouts.store.getState().items).toHaveLength(2);
});

test('a first account is bound without an old one', async () => {
  payoutAccountOf(simulator.world.at(1068402)).number = '';
  const { store, change, save } = await opened();
  expect(store.getState().isChange).toBe(false);
  change({ realName: '周晓敏', account: 'a@example.com', captcha: '1' });
  await save(jest.fn());
  const sent = simulator.log.find(({ path }) => path === PATHS.groveKeeperModify);
  expect(sent?.data).toMatchObject({ account: 'a@example.com', captcha_type: '101' });
  expect(sent?.data).not.toHaveProperty('old_account');
  expect(tips()).toEqual(['请先获取验证码']);
});
