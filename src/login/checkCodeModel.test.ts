import { createSlideCaptchas } from '../../simulator/accounts/slideCaptcha';
import type { SmsSendResult } from '../api/accounts/smsCheckcodes';
import { registerAlertPresenter } from '../ui/dialogs';
import { createCheckCodeModel } from './checkCodeModel';

const sendCode = jest.fn<Promise<SmsSendResult>, [object]>();
const onSent = jest.fn();
const showAlert = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  registerAlertPresenter(showAlert);
});

function start() {
  const model = createCheckCodeModel({ getMp: () => '13800138000', sendCode, onSent });
  return { model, state: model.store.getState, close: model.start() };
}

const settle = () => jest.advanceTimersByTimeAsync(0);
const picture = (verificationKey: string): SmsSendResult => ({
  success: false,
  message: '请输入图形验证码',
  needImageCaptcha: true,
  imageCaptcha: { verificationKey, imageUri: `data:image/png;base64,${verificationKey}` },
});
const slide: SmsSendResult = { success: false, needSlideCaptcha: true, graphTokenEnc: 'AAAA' };

test('another code may be asked for after a minute, wherever the merchant spent it', async () => {
  sendCode.mockResolvedValue({ success: true });
  const { model, state } = start();
  await Promise.all([model.request(), model.request()]);
  expect(sendCode).toHaveBeenCalledTimes(1);
  expect(state()).toMatchObject({ secondsLeft: 60, sending: false });

  // In another app, where the timers of this one stand still.
  jest.setSystemTime(Date.now() + 58_000);
  jest.advanceTimersByTime(1000);
  expect(state().secondsLeft).toBe(1);
  await model.request();
  expect(sendCode).toHaveBeenCalledTimes(1);

  jest.advanceTimersByTime(1000);
  await model.request();
  expect(sendCode).toHaveBeenCalledTimes(2);
});

test('one check takes the place of the other until the code is sent', async () => {
  const { model, state } = start();
  sendCode.mockResolvedValueOnce(slide);
  await model.request();
  expect(state()).toMatchObject({ slideShown: true, imageCaptcha: undefined });

  sendCode.mockResolvedValueOnce({ ...slide, ...picture('k1') });
  model.refreshImage();
  await settle();
  expect(state()).toMatchObject({ slideShown: false, imageCaptcha: { verificationKey: 'k1' } });

  sendCode.mockResolvedValueOnce(picture('k2'));
  model.refreshImage();
  await settle();
  model.answerImage('  ');
  sendCode.mockResolvedValueOnce({ success: true });
  model.answerImage(' 3827 ');
  await settle();
  expect(sendCode).toHaveBeenCalledTimes(4);
  expect(sendCode).toHaveBeenLastCalledWith({
    mp: '13800138000',
    verificationKey: 'k2',
    verificationValue: '3827',
  });
  expect(state()).toMatchObject({ slideShown: false, imageCaptcha: undefined, secondsLeft: 60 });
  expect(onSent).toHaveBeenCalledTimes(1);
  expect(showAlert).not.toHaveBeenCalled();
});

test('while the code of a passed slide is on its way no other is asked for', async () => {
  const { model, state } = start();
  sendCode.mockResolvedValueOnce({ ...slide, graphTokenEnc: createSlideCaptchas().ask() });
  await model.request();
  sendCode.mockReturnValueOnce(new Promise(() => {}));
  model.passSlide();
  model.closeSlide();
  expect(state()).toMatchObject({ slideShown: false, sending: true });
  await model.request();
  expect(sendCode).toHaveBeenCalledTimes(2);
});

test('an answer to the picture that is pressed twice goes out once', async () => {
  const { model } = start();
  sendCode.mockResolvedValueOnce(picture('k1'));
  await model.request();
  sendCode.mockReturnValueOnce(new Promise(() => {}));
  model.answerImage('3827');
  model.answerImage('3827');
  model.refreshImage();
  expect(sendCode).toHaveBeenCalledTimes(2);
});

test('a refusal is told and leaves the picture where it is', async () => {
  const { model, state } = start();
  sendCode.mockResolvedValueOnce(picture('k1'));
  await model.request();
  sendCode.mockResolvedValueOnce({ success: false, message: '' });
  model.answerImage('1111');
  await settle();
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({ message: '发送失败' }));
  expect(state().imageCaptcha?.verificationKey).toBe('k1');
});

test('a token that does not open sends nothing, and is neither shown nor logged', async () => {
  const outputs = (['log', 'info', 'warn', 'error', 'debug'] as const).map((level) =>
    jest.spyOn(console, level).mockReturnValue(undefined),
  );
  const { model } = start();
  sendCode.mockResolvedValueOnce(slide);
  await model.request();
  model.passSlide();
  await settle();
  expect(sendCode).toHaveBeenCalledTimes(1);
  expect(showAlert.mock.calls).toEqual([
    [expect.objectContaining({ title: '提示', message: '验证失败，请重试' })],
  ]);
  for (const output of outputs) expect(output).not.toHaveBeenCalled();
});

test('an answer that comes after the screen closed changes nothing', async () => {
  const { model, state, close } = start();
  sendCode.mockResolvedValue({ success: true });
  const asked = model.request();
  close();
  await asked;
  expect(state().secondsLeft).toBe(0);
  expect(onSent).not.toHaveBeenCalled();
});
