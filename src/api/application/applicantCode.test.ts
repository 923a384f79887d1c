import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { postMerchantSettleCaptchaGet } from './applicantCode';

const simulator = useSimulator();
const path = PATHS.settleCaptchaGet;

test.each([
  ['with an HTTP 405 and a page', { status: 405, text: '<html>Method Not Allowed</html>' }, true],
  ['in words', { answer: { code: 1, msg: 'Request method POST Not Allowed' } }, true],
  ['for another reason', { answer: { code: 1, msg: '发送太频繁，请稍后重试' } }, false],
])('a code refused %s', async (_, refusal, isAskedByGet) => {
  simulator.next({ path, ...refusal });
  const answer = await postMerchantSettleCaptchaGet(' 13900139000 ');
  expect(answer.success).toBe(isAskedByGet);
  expect(simulator.log.map(({ method }) => method)).toEqual(
    isAskedByGet ? ['POST', 'GET'] : ['POST'],
  );
});
