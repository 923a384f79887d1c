import { type ApiResult, failure, noAnswer } from '../net/answer';
import { changesSince } from '../util/changesSince';
import { saveOver } from './saveOver';

const OPENED = { fee: '3', least: '15' };
const lost = noAnswer('网络异常，请重试');
const refused = failure('系统繁忙');

test.each<[string, Partial<typeof OPENED>, ApiResult, ApiResult, ApiResult]>([
  ['is not sent while nobody knows what stands there', { fee: '4' }, lost, refused, lost],
  [
    'is refused, although what was sent stands there',
    {},
    { success: true, data: OPENED },
    refused,
    refused,
  ],
])('a form %s', async (_, typed, read, sent, told) => {
  const send = jest.fn(async () => sent as typeof refused);
  const answer = await saveOver({
    read: async () => read as ApiResult<typeof OPENED>,
    changes: changesSince(OPENED),
    typed: { ...OPENED, ...typed },
    send,
  });
  expect(answer).toEqual(told);
  expect(send).toHaveBeenCalledTimes(read.success ? 1 : 0);
});
