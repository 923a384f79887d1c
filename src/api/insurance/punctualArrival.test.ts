/*
 * Checks how the insurance calls read values that come in several shapes: the address of a policy,
 * the picture of a licence and a yes or no.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { zsdGetConfig, zsdGetLicense, zsdOrderPdfUrl } from './punctualArrival';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

// The second answer is searched through two levels of `data`, past a blank url. Neither 5 nor a
// url of 5 is text, so both end in the failure.
test.each([
  [' https://a/1.pdf ', { success: true, url: 'https://a/1.pdf' }],
  [
    { data: { url: ' ', data: { pdfUrl: 'https://a/2.pdf' } } },
    { success: true, url: 'https://a/2.pdf' },
  ],
  [5, { success: false, message: '未获取到保单地址' }],
  [{ url: 5 }, { success: false, message: '未获取到保单地址' }],
])('a policy that comes as %j is %j', async (data, result) => {
  simulator.next({ path: PATHS.zsdOrderPDF, answer: { code: 0, data } });
  expect(await zsdOrderPdfUrl({ orderCode: '1' })).toEqual(result);
});

// Of a list only the first entry is read; an empty list gives a success without a licence.
test.each([
  [{ license: 'a.png' }, { license: 'a.png' }],
  [{ license: [{ license: 'b.png' }] }, { license: 'b.png' }],
  [{ license: [] }, {}],
])('a licence that comes as %j is %j', async (data, license) => {
  simulator.next({ path: PATHS.zsdGetLicense, answer: { code: 0, data } });
  expect((await zsdGetLicense()).data).toEqual(license);
});

test.each([
  ['0', false],
  [1, true],
  ['true', true],
])('whether the shop is asked who pays the premium, %j, is %p', async (is_show, isShown) => {
  simulator.next({ path: PATHS.zsdGetConfig, answer: { code: 0, data: { is_show } } });
  expect((await zsdGetConfig()).data?.is_show).toBe(isShown);
});
