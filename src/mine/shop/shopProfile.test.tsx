import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { shopList } from '../../api/shop/shopProfile';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import { account } from '../../shop/account';
import { enterShop } from '../../shop/enterShop';
import { ShopTextPage } from './ShopTextPage';
import { saveShopAvatar } from './shopAvatar';
import { regionTextOf } from './shopPlace';
import { normalizeShopFieldValue, type ShopTextField, saveShopText } from './shopTexts';

const simulator = useSimulator();
const tips = useTips();
const isHere = () => true;

async function logIn(mobile: string) {
  await logInAs(mobile);
  shopChanged.emit();
  await account.load();
}

test('a new name is saved, closes its page and stands in the account at once', async () => {
  await logIn('13800138000');
  const onBack = jest.fn();
  render(<ShopTextPage field="shopName" onBack={onBack} isHere={isHere} />);
  fireEvent.changeText(screen.getByLabelText('店铺名称'), '  老陈家　\t麻辣烫 ');
  simulator.next({ path: PATHS.changeShopMessege, answer: { code: 1, msg: '店名审核中' } });
  press('保存店铺名称');
  await waitFor(() => expect(tips()).toEqual(['店名审核中']));
  expect(onBack).not.toHaveBeenCalled();

  press('保存店铺名称');
  await waitFor(() => expect(onBack).toHaveBeenCalledTimes(1));
  expect(tips()).toContain('店铺名称保存成功');
  expect(account.store.getState().data?.shop_name).toBe('老陈家 麻辣烫');
  expect(simulator.world.at().shop.name).toBe('老陈家 麻辣烫');
});

test('who opens a text again while it is being saved finds the new one there', async () => {
  await logIn('13800138000');
  simulator.next({ path: PATHS.changeShopMessege, delay: 50 });
  const saving = saveShopText('shopName', '老陈家', jest.fn());
  render(<ShopTextPage field="shopName" onBack={jest.fn()} isHere={isHere} />);
  await act(() => saving);
  expect(screen.getByLabelText('店铺名称')).toHaveDisplayValue('老陈家');
});

test('a text shows what another phone saved, and sends nothing that nobody touched', async () => {
  await logIn('13800138000');
  simulator.world.at().shop.name = '老陈家';
  const onBack = jest.fn();
  render(<ShopTextPage field="shopName" onBack={onBack} isHere={isHere} />);
  await waitFor(() => expect(screen.getByLabelText('店铺名称')).toHaveDisplayValue('老陈家'));
  press('保存店铺名称');
  expect(onBack).toHaveBeenCalled();
  expect(simulator.log.some(({ path }) => path === PATHS.changeShopMessege)).toBe(false);
});

test('who types over a text that another phone has just changed reads of it once', async () => {
  await logIn('13800138000');
  simulator.world.at().shop.name = '老陈家';
  const view = render(
    <ShopTextPage field="shopName" onBack={() => view.unmount()} isHere={isHere} />,
  );
  fireEvent.changeText(screen.getByLabelText('店铺名称'), ' 小陈家');
  await waitFor(() => expect(tips()).toEqual([expect.stringContaining('店铺名称刚在别处改过')]));
  expect(screen.getByLabelText('店铺名称')).toHaveDisplayValue(' 小陈家');
  await act(async () => press('保存店铺名称'));
  await waitFor(() => expect(tips().slice(1)).toEqual(['店铺名称保存成功']));
});

test('nobody puts a sentence onto an old text while another phone writes a new one, unless they know', async () => {
  await logIn('13800138000');
  const view = render(
    <ShopTextPage field="shopName" onBack={() => view.unmount()} isHere={isHere} />,
  );
  await waitFor(() => expect(account.store.getState().isLoading).toBe(false));
  fireEvent.changeText(screen.getByLabelText('店铺名称'), '旧名！');
  const { shop } = simulator.world.at();
  shop.name = '老陈家';
  await act(async () => press('保存店铺名称'));
  await waitFor(() => expect(tips()).toEqual([expect.stringContaining('「老陈家」')]));
  expect(shop.name).toBe('老陈家');
  await act(async () => press('保存店铺名称'));
  await waitFor(() => expect(shop.name).toBe('旧名！'));
});

test('who has left a text when it turns out that another phone has changed it hears that it was not saved', async () => {
  await logIn('13800138000');
  simulator.world.at().shop.name = '老陈家';
  await saveShopText('shopName', '小陈家', jest.fn());
  expect(tips()).toEqual(['店铺名称刚在别处改过：「老陈家」，您填写的没有保存']);
  expect(simulator.world.at().shop.name).toBe('老陈家');
});

test('a text that still waits when another shop is entered never becomes that of the other shop', async () => {
  await logIn('13800138000');
  simulator.next({ path: PATHS.accountInfo, delay: 60 });
  const saving = saveShopText('shopName', '小陈家', jest.fn());
  await setShopId('1068232');
  shopChanged.emit();
  await saving;
  await allAnswered();
  expect(simulator.log.some(({ path }) => path === PATHS.changeShopMessege)).toBe(false);
});

test('a text that was saved unheard is not taken for that of another phone', async () => {
  await logIn('13800138000');
  render(<ShopTextPage field="announcement" onBack={jest.fn()} isHere={isHere} />);
  await waitFor(() => expect(account.store.getState().isLoading).toBe(false));
  fireEvent.changeText(screen.getByLabelText('店铺公告'), '今天休息\n');
  simulator.next({ path: PATHS.changeShopMessege, lost: true });
  simulator.next({ path: PATHS.accountInfo });
  simulator.next({ path: PATHS.accountInfo, cut: true });
  await act(async () => press('保存店铺公告'));
  await waitFor(() => expect(account.store.getState().data?.announcement).toBe('今天休息'));
  expect(tips()).toEqual([expect.stringContaining('暂时无法确认是否成功')]);
});

test.each<[ShopTextField, string, string]>([
  ['announcement', '  ', '店铺公告不能为空'],
  ['servicePhone', 'abc', '客服电话不能为空'],
  ['servicePhone', '12-34', '请输入正确客服电话'],
])('%s "%s" is not sent', async (field, typed, fault) => {
  await logIn('13800138001');
  render(<ShopTextPage field={field} onBack={jest.fn()} isHere={isHere} />);
  fireEvent.changeText(screen.getByDisplayValue(/./), typed);
  press(/^保存/);
  await act(allAnswered);
  expect(tips()).toEqual([fault]);
});

test('two phones that nobody touched stay two, and never become one endless number', async () => {
  await logIn('13800138000');
  const phones = '027-87541234、13800138000';
  simulator.world.at().shop.serviceTel = phones;
  await account.load();
  await saveShopText('servicePhone', phones, jest.fn());
  expect(simulator.world.at().shop.serviceTel).toBe(phones);

  const fault = '请输入正确客服电话';
  for (const typed of [`${phones}1`, '87541234 13800138000', '87541234或87541235']) {
    await saveShopText('servicePhone', typed, jest.fn());
  }
  expect(tips()).toEqual(['客服电话保存成功', fault, fault, fault]);
});

test.each([
  ['010 - - 888转1', '010-888-1'],
  ['（027）87541234', '02787541234'],
  ['+86 138-0013-8000', '138-0013-8000'],
])('the phone "%s" is called as "%s"', (typed, phone) => {
  expect(normalizeShopFieldValue('servicePhone', typed)).toBe(phone);
});

test('a picture that is still on its way when another shop is entered is saved for its own', async () => {
  await logIn('13800138000');
  const { data: [, other] = [] } = await shopList();
  simulator.next({ path: '/img/upload/', delay: 200 });
  const saved = saveShopAvatar('file:///shop.jpg');
  if (other) await enterShop(other);
  expect(await saved).toBe(true);
  const [own, entered] = simulator.world.shops;
  expect([own?.picture, entered?.picture]).toEqual([expect.any(String), undefined]);
});

test('a picture is not told as failed because its answer was lost', async () => {
  await logIn('13800138000');
  simulator.next({ path: PATHS.changeShopMessege, lost: true });
  expect(await saveShopAvatar('file:///shop.jpg')).toBe(true);
  expect(tips()).toEqual([]);
  expect(account.store.getState().data?.pic).toBe(simulator.world.at().shop.picture);
});

test('a campus shop keeps its picture until the new one was reviewed', async () => {
  await logIn('13800138001');
  const before = account.store.getState().data?.pic;
  await saveShopAvatar('file:///shop.jpg');
  await waitFor(() =>
    expect(account.store.getState().data).toMatchObject({
      pic: before,
      avatar_cert: { audit_status: '0', avatar_url: expect.stringMatching(/^http/) },
    }),
  );
  expect(tips()).toHaveLength(1);
});

test.each([
  [{}, '-'],
  [{ province: '湖北省', city: ' ', district_name: '洪山区' }, '湖北省 洪山区'],
  [{ address: '3 号窗口' }, '3 号窗口'],
])('a shop at %j is in "%s"', (place, text) => {
  expect(regionTextOf(place as Parameters<typeof regionTextOf>[0])).toBe(text);
});
