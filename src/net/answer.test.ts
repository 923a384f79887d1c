import {
  failure,
  isApiJsonBusinessSuccess,
  isWholeAnswer,
  judgeBody,
  judgeBodyWithBigInt,
  judgePlainJson,
  noAnswer,
  parseHttpJsonBody,
  wasSeen,
} from './answer';

test.each([
  ['refuses to tell: one may try again', failure('系统繁忙'), false],
  ['has no answer: one has to look again', noAnswer('网络异常，请重试'), undefined],
])('a look that %s', (_, look, seen) => {
  expect(wasSeen(look, () => true)).toBe(seen);
});

test.each([
  [{ code: ' success ' }, true],
  [{ code: 'ok' }, true],
  [{ code: 200 }, false],
  [{ status: 0 }, true],
  [{ status: 0, flag: 0 }, false],
  [{ status: '0', flag: 'x' }, true],
  [{ code: 0, flag: '' }, true],
  [{ code: 0, flag: null }, true],
  [{ flag: true }, true],
  [{ flag: false, success: true }, false],
  [{ flag: ' 1 ' }, true],
  [{ success: 'true' }, false],
  [{ result: 'true' }, true],
  [{}, false],
])('the answer %j succeeds: %s', (answer, success) => {
  expect(isApiJsonBusinessSuccess(answer)).toBe(success);
});

test.each([
  [' \n', '服务器返回空内容'],
  ['\ufeff <html>', '服务器返回异常，请稍后重试'],
  ['{"code":', '数据解析失败，请稍后重试'],
  ['null', '数据格式异常，请稍后重试'],
  ['3', '数据格式异常，请稍后重试'],
])('the body %j is no answer', (body, message) => {
  expect(parseHttpJsonBody(body)).toEqual({ ok: false, message });
});

test.each([
  ['{"data":0,"code":0}', 0],
  ['{"data":null,"value":5,"code":0}', 5],
  ['{"data":[],"code":0}', []],
])('the payload of %s', (body, data) => {
  const result = judgeBody(body);
  expect(result).toEqual({ success: true, data });
  expect(isWholeAnswer(result.data)).toBe(false);
});

test('an answer without data is its own payload, and known as such', () => {
  const { data } = judgeBody('{"code":0,"data":null}');
  expect(data).toEqual({ code: 0, data: null });
  expect(isWholeAnswer(data)).toBe(true);
});

test.each([
  ['{"code":1,"msg":"","message":"x"}', '', 'x'],
  ['{"code":1,"msg":12}', '12', '12'],
  ['{"code":1,"messege":"y","data":{}}', 'y', 'y'],
  ['{"code":1}', '请求失败', '请求失败'],
  ['{"code":1,"msg":{"a":1}}', '请求失败', '请求失败'],
  ['[]', '请求失败', '请求失败'],
])('the message of %s', (body, message, messageWithBigInt) => {
  expect(judgeBody(body)).toEqual({ success: false, message });
  expect(judgeBodyWithBigInt(body)).toEqual({ success: false, message: messageWithBigInt });
});

test('long ids survive, and other numbers stay numbers unless the reader asks for texts', () => {
  const body = '{"code":0,"data":{"id":9007199254740993,"amount":0.30000000000000004}}';
  const id = '9007199254740993';
  expect(judgeBody(body).data).toEqual({ id, amount: 0.30000000000000004 });
  expect(judgePlainJson(body).data).toEqual({ id, amount: 0.30000000000000004 });
  expect(judgeBodyWithBigInt(body).data).toEqual({ id, amount: '0.30000000000000004' });
});
