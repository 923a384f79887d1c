import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  isFaceidBusinessCallbackNavigation,
  resolveFaceidCallbackFetchUrl,
  shouldTreatFaceidLoadedUrlAsDone,
  verifyFaceidCallbackRedirect,
} from './faceAddresses';
import { getFaceidGatewayCallback, parseFaceidStartForH5 } from './faceCheck';

const simulator = useSimulator();
const CALLBACK = 'https://shop.example/pub/commercial/faceidCallback';
const PROVIDER = 'https://faceid.example.com/api/web/login';
const signed = { faceId: 'f', appId: 'a', sign: 's', nonce: 'n', userId: 'u', orderNo: '7' };

test.each([
  ['at the top', { h5_url: PROVIDER, orderNo: '7', url: CALLBACK }, PROVIDER],
  ['as a text inside', { result: JSON.stringify({ h5Url: PROVIDER, order_no: 7 }) }, PROVIDER],
  ['beside a blank', { h5Url: PROVIDER, result: { h5Url: ' ', orderNo: '7' } }, PROVIDER],
  ['beside the record', { page: PROVIDER, result: { orderNo: '7' } }, PROVIDER],
  ['under another name', { page: PROVIDER, orderNo: '7', back: CALLBACK }, PROVIDER],
  [
    'in parts',
    { ...signed, url: CALLBACK },
    `${PROVIDER}?appId=a&version=1.0.0&nonce=n&orderNo=7&faceId=f&url=${encodeURIComponent(CALLBACK)}&userId=u&sign=s&from=App`,
  ],
  ['not at all', { orderNo: '7', back: CALLBACK }, undefined],
])('the service names the page of the provider %s', (_, payload, h5Url) => {
  expect(parseFaceidStartForH5(payload)).toMatchObject({ h5Url, orderNo: '7' });
});

test.each([
  [`${CALLBACK}?code=1`, true],
  ['https://elsewhere.example/faceidCallback/', true],
  [`${PROVIDER}/faceidCallback`, false],
  [`${PROVIDER}?url=${CALLBACK}`, false],
  ['about:blank', false],
  ['https://named.example/done/?a=1', true],
])('%s leads to the callback: %s', (address, isCallback) => {
  expect(isFaceidBusinessCallbackNavigation(address, 'https://named.example/done')).toBe(
    isCallback,
  );
});

test.each([
  ['https://named.example/face/done?x=1', true],
  ['https://faceid.example.com/face/done', false],
  ['https://named.example/face/done?code=3', false],
  ['https://page.example/#/result?code=0', true],
  ['https://page.example/#/camera', false],
  ['no address', false],
])('%s ends the check: %s', (address, isDone) => {
  expect(shouldTreatFaceidLoadedUrlAsDone(address, '/face/done/')).toBe(isDone);
});

test.each([
  [`${CALLBACK}?code=0`, `${CALLBACK}?code=0&orderNo=7`],
  [
    'http://shop.example/faceidCallback?order_no=7',
    'https://shop.example/faceidCallback?order_no=7',
  ],
  [
    'http://localhost:8080/faceidCallback?orderNo=7',
    'http://localhost:8080/faceidCallback?orderNo=7',
  ],
  ['http://notlocalhost/faceidCallback?orderNo=7', 'https://notlocalhost/faceidCallback?orderNo=7'],
  [
    'https://page.example/end?faceidResult=success&liveness=9',
    `${CALLBACK}?faceidResult=success&liveness=9&code=0&orderNo=7`,
  ],
])('after %s the service is told at %s', (ended, told) => {
  expect(resolveFaceidCallbackFetchUrl(ended, CALLBACK, '7')).toBe(told);
});

test.each([
  [`${CALLBACK}?code=0&orderNo=7`, undefined],
  [`${CALLBACK}?code=2`, '人脸核身未通过（code=2）'],
  [`${CALLBACK}?orderNo=8`, '订单号与本次核身不一致'],
  ['https://elsewhere.example/faceidCallback?code=0', '回调地址无效'],
  ['javascript:alert(1)', '回调地址无效'],
  [undefined, '回调地址无效'],
])('the callback %s has the fault %s', (address, fault) => {
  expect(verifyFaceidCallbackRedirect(address, '7', CALLBACK)).toBe(fault);
});

test.each([
  [{ text: '<html>好</html>' }, undefined],
  [{ answer: { code: 0 } }, undefined],
  [{ answer: { code: 500, msg: '订单已过期' } }, '订单已过期'],
  [{ answer: [] }, '人脸核验回调未成功'],
  [{ status: 404, text: '' }, '人脸核验回调失败（HTTP 404）'],
])('a callback that answers %j fails with %s', async (answer, message) => {
  simulator.next({ path: PATHS.faceidCallback, ...answer });
  const url = `http://localhost:8080/services/user_merchant${PATHS.faceidCallback}?code=0`;
  expect((await getFaceidGatewayCallback(url)).message).toBe(message);
});
