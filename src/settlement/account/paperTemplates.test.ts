import { useSimulator } from '../../../test/simulator';
import { openDocument } from '../../platform/documentViewer';
import { openAddress } from '../../platform/links';
import { showTip } from '../../ui/dialogs';
import { openKuaiqianOpenWillConfirmationV3 } from './paperTemplates';

jest.mock('../../platform/documentViewer', () => ({ openDocument: jest.fn() }));
jest.mock('../../platform/links', () => ({ openAddress: jest.fn() }));
jest.mock('../../ui/dialogs', () => ({ showTip: jest.fn() }));

const simulator = useSimulator();
const viewer = jest.mocked(openDocument);
const browser = jest.mocked(openAddress);
const refuse = () => Promise.reject(new Error('No app takes it'));

beforeEach(() => {
  jest.restoreAllMocks();
  jest.resetAllMocks();
});

test('a template opens in the viewer of the phone', async () => {
  expect(await openKuaiqianOpenWillConfirmationV3()).toBe(true);
  expect(viewer).toHaveBeenCalledWith({
    base64: expect.stringMatching(/^UEsDB/),
    fileName: '开户意愿确认函V3.doc',
    mime: 'application/msword',
  });
  expect(browser).not.toHaveBeenCalled();
});

test.each([
  ['the service has none', { status: 404 }, '模板下载失败（HTTP 404）'],
  ['it is too short to be one', {}, '模板文件无效，请稍后重试'],
])('when %s, the browser may try, and only then is it told', async (_, init, message) => {
  const failing = () =>
    jest.spyOn(simulator, 'fetch').mockResolvedValueOnce(new Response('x'.repeat(31), init));
  failing();
  expect(await openKuaiqianOpenWillConfirmationV3()).toBe(true);
  expect(showTip).not.toHaveBeenCalled();

  failing();
  browser.mockImplementationOnce(refuse);
  expect(await openKuaiqianOpenWillConfirmationV3()).toBe(false);
  expect(showTip).toHaveBeenCalledWith('提示', message);
});

test('a phone without a viewer for it leaves it to the browser', async () => {
  viewer.mockImplementationOnce(refuse);
  expect(await openKuaiqianOpenWillConfirmationV3()).toBe(true);
  expect(browser).toHaveBeenCalledTimes(1);
});
