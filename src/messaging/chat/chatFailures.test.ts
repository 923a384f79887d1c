import { kitFailure } from './chatFailures';

test.each([
  [{ code: 20009 }, '发送失败'],
  [{ code: 20009, message: 'denied' }, '发送失败(20009)'],
  [{ code: 2805 }, '网络异常，请检查网络后重试'],
])('the refusal %j is told as "%s"', (refusal, told) => {
  expect(kitFailure(refusal, '发送失败').message).toBe(told);
});
