import type {
  ImageCaptchaChallenge,
  SmsSendResult,
  sendMerchantPubCaptchaSms,
} from '../api/accounts/smsCheckcodes';
import { showRefusal, showTip } from '../ui/dialogs';
import { decryptSmsGraphToken } from './decryptSmsGraphToken';

/** What a screen that wants a check code lends to the functions below, which keep nothing themselves. */
export interface MerchantCaptchaContext {
  getMp: () => string;
  /** False once the screen has closed: later answers change nothing. */
  mountedRef: { readonly current: boolean };
  /** The token of the slide check that is to be passed, enciphered as it came. */
  pendingGraphTokenEncRef: { current: string | undefined };
  setSlideCaptchaVisible: (visible: boolean) => void;
  /** The picture that is to be read; `setImageCaptchaChallenge` changes it. */
  pendingImageCaptchaRef: { readonly current: ImageCaptchaChallenge | undefined };
  setImageCaptchaChallenge: (challenge: ImageCaptchaChallenge | undefined) => void;
  onSmsSent: () => void;
  sendCode: (request: CodeRequest) => Promise<SmsSendResult>;
}

export type CodeRequest = Parameters<typeof sendMerchantPubCaptchaSms>[0];

/** Asks for a code, and shows whichever check the service wants first. */
export async function runMerchantPubCaptchaGetNet(
  context: MerchantCaptchaContext,
  solved?: Omit<CodeRequest, 'mp'>,
): Promise<void> {
  const answer = await context.sendCode({ mp: context.getMp(), ...solved });
  if (!context.mountedRef.current) return;

  const { success, imageCaptcha, graphTokenEnc, message } = answer;
  if (!success && !imageCaptcha && !graphTokenEnc) {
    showRefusal('发送失败', message);
    return;
  }
  const slideToken = imageCaptcha ? undefined : graphTokenEnc;
  context.setImageCaptchaChallenge(imageCaptcha);
  context.pendingGraphTokenEncRef.current = slideToken;
  context.setSlideCaptchaVisible(!!slideToken);
  if (success) context.onSmsSent();
}

export function onMerchantImageCaptchaVerified(
  context: MerchantCaptchaContext,
  typed: string,
): void {
  const verificationKey = context.pendingImageCaptchaRef.current?.verificationKey;
  const verificationValue = typed.trim();
  if (!verificationKey || !verificationValue) return;
  void runMerchantPubCaptchaGetNet(context, { verificationKey, verificationValue });
}

export function onMerchantSlideCaptchaVerified(context: MerchantCaptchaContext): void {
  const enciphered = context.pendingGraphTokenEncRef.current;
  if (!enciphered) return;
  const graphToken = decryptSmsGraphToken(enciphered);
  if (graphToken) void runMerchantPubCaptchaGetNet(context, { graphToken });
  else showTip('提示', '验证失败，请重试');
}

/** A request without an answer brings a new picture. */
export function refreshMerchantImageCaptcha(context: MerchantCaptchaContext): void {
  void runMerchantPubCaptchaGetNet(context);
}
