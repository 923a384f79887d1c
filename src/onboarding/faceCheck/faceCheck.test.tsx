import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { applicationsOf } from '../../../simulator/application/applications';
import { button, press } from '../../../test/buttons';
import { useSimulator } from '../../../test/simulator';
import type { SettleInfoDraft } from '../../api/application/application';
import { PATHS } from '../../net/paths';
import { WebPage } from '../../platform/WebPage';
import { AlertHost } from '../../ui/layers/AlertHost';
import { RealnameStep } from './RealnameStep';

jest.mock('../../platform/WebPage', () => ({ WebPage: jest.fn(() => null) }));
jest.mock('../../ui/permissions/permissionUsage', () => ({
  ensureCameraPermission: async () => true,
}));

const simulator = useSimulator();
const MOBILE = '13800138014';
const DRAFT = { cert_img_info: '{"id_name":"高远","id_num":"420111199001011234"}' };
const page = () => jest.mocked(WebPage).mock.lastCall?.[0];
const application = () => applicationsOf(simulator).find(({ mobile }) => mobile === MOBILE);

beforeEach(() => {
  jest.mocked(WebPage).mockClear();
});

async function opened(draft: SettleInfoDraft = DRAFT) {
  const onFaceVerified = jest.fn();
  render(
    <>
      <RealnameStep
        settleInfoDraft={draft}
        resolveMp={async () => MOBILE}
        onBack={jest.fn()}
        onFaceVerified={onFaceVerified}
      />
      <AlertHost />
    </>,
  );
  return onFaceVerified;
}

async function startCheck() {
  press('人脸认证');
  await waitFor(() => button('允许'));
  press('允许');
  await waitFor(() => expect(page()).toBeTruthy());
  const { source } = page() ?? {};
  return new URL(Object(source).uri);
}

/** The provider's page goes to the callback, as its button of that name does. */
async function endPage(entry: URL, code: string, callback = entry.searchParams.get('url') ?? '') {
  const end = new URL(callback);
  end.searchParams.set('code', code);
  await act(async () => expect(page()?.shouldOpen?.(end.href)).toBe(false));
}

async function readTip(text: string | RegExp) {
  await waitFor(() => screen.getByText(text));
  press('知道了');
}

test('an applicant is recognised and goes on', async () => {
  const onFaceVerified = await opened();
  screen.getByText('将核验实名：高远 4201****1234');
  press('人脸认证');
  await readTip('请勾选并同意入驻相关协议');
  fireEvent.press(screen.getByRole('checkbox'));
  await endPage(await startCheck(), '0');
  await waitFor(() => button('完成入驻'));
  expect(application()?.stage).toBe(5);
  press('完成入驻');
  expect(onFaceVerified).toHaveBeenCalledTimes(1);
});

test('a failed check is told and can be repeated; a lost answer needs no second look', async () => {
  await opened();
  fireEvent.press(screen.getByRole('checkbox'));
  await endPage(await startCheck(), '1');
  await readTip('人脸核身未通过（code=1）');

  simulator.next({ path: PATHS.faceidCallback, cut: true });
  await endPage(await startCheck(), '0');
  await readTip('网络异常，请重试');
  press('人脸认证');
  await waitFor(() => button('完成入驻'));
  const orders = simulator.log.filter(({ path }) => path === PATHS.faceidStart);
  expect(orders).toHaveLength(2);
});

test('who was recognised on another phone meanwhile goes on without a second check', async () => {
  await opened();
  fireEvent.press(screen.getByRole('checkbox'));
  Object.assign(application() ?? {}, { stage: 5 });
  simulator.next({ path: PATHS.faceidStart, answer: { flag: 0, msg: '已完成实名认证' } });
  press('人脸认证');
  await waitFor(() => button('完成入驻'));
  expect(page()).toBeUndefined();
});

test('no other host can end the check', async () => {
  await opened();
  fireEvent.press(screen.getByRole('checkbox'));
  await endPage(await startCheck(), '0', 'https://elsewhere.example/pub/commercial/faceidCallback');
  await readTip('回调地址无效');
  expect(simulator.log.at(-1)?.path).toBe(PATHS.faceidStart);
  button('人脸认证');
});

test.each([
  [{}, '请先完成第 3 步身份证信息'],
  [DRAFT, /^服务端未返回可打开的核身入口/],
])('without what is needed no page opens', async (draft, tip) => {
  await opened(draft);
  fireEvent.press(screen.getByRole('checkbox'));
  simulator.next({ path: PATHS.faceidStart, answer: { flag: 1, data: { orderNo: '1' } } });
  press('人脸认证');
  await readTip(tip);
  expect(page()).toBeUndefined();
});
