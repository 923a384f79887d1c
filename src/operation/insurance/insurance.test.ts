import { waitFor } from '@testing-library/react-native';
import { insuranceOf } from '../../../simulator/insurance/insurance';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { openPdf } from '../../platform/documentViewer';
import { account } from '../../shop/account';
import { registerInAppWebViewPresenter } from '../../ui/webPages/webPages';
import { isInsured } from './certificate';
import { descriptionHtmlToText } from './descriptionHtmlToText';
import { formatInsuredTime } from './formatInsuredTime';
import { createInsurance } from './insurance';

jest.mock('../../platform/documentViewer', () => ({ openPdf: jest.fn() }));

const simulator = useSimulator();
const tips = useTips();
const isHere = () => true;
const UPLOAD = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));

beforeEach(async () => {
  jest.resetAllMocks();
  await logInAs('13800138000');
});

const isOn = () => isInsured(account.store.getState().data);

async function opened() {
  const insurance = createInsurance();
  await insurance.description.load();
  return insurance;
}

test('the insurance is switched off, and on again with what the licence says', async () => {
  const insurance = await opened();
  expect(isOn()).toBe(true);
  expect(insurance.description.store.getState().data?.items[0]?.specialTitle).toBe('保障中');

  simulator.next({ path: PATHS.zsdOpen, cut: true });
  insurance.close();
  await tips.press('确认关闭');
  expect(isOn()).toBe(true);
  insurance.close();
  await tips.press('确认关闭');
  await waitFor(() =>
    expect(insurance.description.store.getState().data?.items[0]?.title).toBe('什么是准时达'),
  );
  expect(isOn()).toBe(false);

  const { certificate } = insurance;
  const onOpened = jest.fn();
  await certificate.submit(onOpened);
  expect(tips().at(-1)).toBe('请选择证件照片');
  await certificate.load();
  expect(certificate.store.getState().number).toBe('92420111MA4KX7QW2E');
  await Promise.all([certificate.submit(onOpened), certificate.submit(onOpened)]);
  expect(tips().filter((message) => message === '您已开通准时达服务')).toHaveLength(1);
  await tips.press('知道了');
  expect(onOpened).toHaveBeenCalledTimes(1);
  expect(insuranceOf(simulator.world.at())).toEqual({
    isOn: true,
    certificate: '92420111MA4KX7QW2E',
  });
});

test('nobody agrees to pay the premium before they were asked', async () => {
  const { certificate } = await opened();
  insuranceOf(simulator.world.at()).isOn = false;
  simulator.next({ path: PATHS.zsdGetConfig, cut: true, times: 2 });
  await certificate.load();
  await certificate.submit(jest.fn());
  await certificate.submit(jest.fn());
  expect(tips()).toEqual(['网络异常，请重试', '请选择顾客是否承担保费']);
  expect(insuranceOf(simulator.world.at()).isOn).toBe(false);

  certificate.choosePremium('1');
  await certificate.submit(jest.fn());
  expect(insuranceOf(simulator.world.at())).toMatchObject({ isOn: true });
  const sent = simulator.log.find(({ path }) => path === PATHS.zsdOpen);
  expect(sent?.data).toMatchObject({ insurance_status: '1' });
});

test('an insurance whose answer was lost shows as it is', async () => {
  const insurance = await opened();
  simulator.next({ path: PATHS.zsdOpen, lost: true });
  insurance.close();
  await tips.press('确认关闭');
  expect([isOn(), tips().at(-1)]).toEqual([false, '您已关闭准时达服务']);

  await insurance.certificate.load();
  simulator.next({ path: PATHS.zsdOpen, lost: true });
  await insurance.certificate.submit(jest.fn());
  expect(tips().at(-1)).toBe('您已开通准时达服务');
  await waitFor(() => expect(isOn()).toBe(true));
});

test('a number that was typed outlives the readings of photos', async () => {
  const { certificate } = await opened();
  simulator.next({
    path: PATHS.idIdentify,
    delay: 60,
    answer: { code: 0, data: { creditCode: 'A' } },
    times: 2,
  });
  const loading = certificate.load();
  await waitFor(() => expect(certificate.photo.store.getState().url).not.toBe(''));
  certificate.change({ number: 'TYPED' });
  await loading;
  expect(certificate.store.getState().number).toBe('TYPED');

  const adding = certificate.photo.add('file:///licence.jpg');
  await waitFor(() => expect(simulator.log.at(-1)?.path).toBe(PATHS.idIdentify));
  certificate.change({ number: 'CORRECTED' });
  await adding;
  expect(certificate.store.getState().number).toBe('CORRECTED');
  const { url } = certificate.photo.store.getState();
  await certificate.load();
  expect(certificate.photo.store.getState().url).toBe(url);
  expect(certificate.store.getState().number).toBe('CORRECTED');
});

test('a policy opens in the viewer of the phone or, without one, in a page', async () => {
  const { documents, orders } = await opened();
  const page = jest.fn();
  registerInAppWebViewPresenter(page);
  await orders.reload();
  const [first, second] = orders.store.getState().items;
  const code = first?.orderCode;
  await documents.openPolicy(code, isHere);
  expect(openPdf).toHaveBeenCalledWith(expect.stringMatching(/^JVBER/), '电子保单');
  expect(page).not.toHaveBeenCalled();

  jest.mocked(openPdf).mockRejectedValue(new Error('No viewer'));
  await documents.openPolicy(code, isHere);
  await waitFor(() => expect(page).toHaveBeenCalledTimes(1));

  // One need not wait for a policy that hangs before one looks at another.
  simulator.next({ path: PATHS.zsdOrderPDF, delay: 60 });
  const hanging = documents.openPolicy(code, isHere);
  await documents.openPolicy(second?.orderCode, isHere);
  await hanging;
  await waitFor(() => expect(page).toHaveBeenCalledTimes(2));
});

test('what is no document is not shown as one, nor is any to who has left', async () => {
  const { documents } = await opened();
  const data = 'https://example.com/h5/theme/v1/h5/protocol/businessTerms.html';
  simulator.next({ path: PATHS.zsdAllowPDF, answer: { flag: 1, data } });
  await documents.openAuthorization(isHere);
  expect(tips()).toEqual(['不是有效的 PDF 文件']);

  await documents.openAuthorization(() => false);
  expect(openPdf).not.toHaveBeenCalled();
});

test.each([
  ['订单<BR />赔付<br>', '订单\n赔付'],
  ['<p>一</p><p></p><div></div><p>二</p>', '一\n\n二'],
  ['&amp;lt;1&nbsp;元', '<1 元'],
  [undefined, ''],
])('%j reads as %j', (html, text) => {
  expect(descriptionHtmlToText(html)).toBe(text);
});

test.each([
  [String(new Date(2027, 0, 5, 8, 3, 9).getTime()), '2027-01-05 08:03:09'],
  [String(new Date(2027, 0, 5, 8, 3, 9).getTime() / 1000), '2027-01-05 08:03:09'],
  ['昨天 12:00', '昨天 12:00'],
  ['9e99', '9e99'],
  ['', '-'],
])('insured at %s is shown as %s', (inputDate, text) => {
  expect(formatInsuredTime(inputDate)).toBe(text);
});

test('a photo that is still being uploaded, or failed to be, keeps nobody from being insured', async () => {
  const { certificate } = await opened();
  insuranceOf(simulator.world.at()).isOn = false;
  await certificate.load();
  simulator.next({ path: UPLOAD, cut: true });
  await certificate.photo.add('file:///licence.jpg');
  await certificate.submit(jest.fn());
  expect(tips().at(-1)).toBe('您已开通准时达服务');
});

test('each entry brings the licence as it is by now', async () => {
  const { certificate } = await opened();
  simulator.next({ path: PATHS.idIdentify, cut: true });
  await certificate.load();
  expect(certificate.store.getState().number).toBe('');
  await certificate.load();
  expect(certificate.store.getState().number).toBe('92420111MA4KX7QW2E');
  simulator.next({ path: PATHS.idIdentify, answer: { code: 0, data: { creditCode: 'RENEWED' } } });
  await certificate.load();
  expect(certificate.store.getState().number).toBe('RENEWED');
});
