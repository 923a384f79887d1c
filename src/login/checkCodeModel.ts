import { createStore } from 'zustand/vanilla';
import {
  type ImageCaptchaChallenge,
  sendMerchantPubCaptchaSms,
} from '../api/accounts/smsCheckcodes';
import { createCountdown } from '../util/countdown';
import {
  type CodeRequest,
  type MerchantCaptchaContext,
  onMerchantImageCaptchaVerified,
  onMerchantSlideCaptchaVerified,
  refreshMerchantImageCaptcha,
  runMerchantPubCaptchaGetNet,
} from './merchantCaptcha';

interface CheckCodeState {
  /** Until the next code may be asked for. */
  secondsLeft: number;
  sending: boolean;
  slideShown: boolean;
  /** Shown while there is one. */
  imageCaptcha?: ImageCaptchaChallenge;
}

interface CheckCodeOptions {
  getMp: () => string;
  /** Who sends the code, if not the merchant service. */
  sendCode?: MerchantCaptchaContext['sendCode'];
  onSent: () => void;
}

export type CheckCodeModel = ReturnType<typeof createCheckCodeModel>;

const RESEND_AFTER_SECONDS = 60;

/** A check code on its way to a mobile: the checks before it, and the wait for the next one. */
export function createCheckCodeModel({
  getMp,
  sendCode = sendMerchantPubCaptchaSms,
  onSent,
}: CheckCodeOptions) {
  const store = createStore<CheckCodeState>(() => ({
    secondsLeft: 0,
    sending: false,
    slideShown: false,
  }));
  const { getState, setState } = store;
  const mountedRef = { current: true };
  const wait = createCountdown((secondsLeft) => setState({ secondsLeft }));

  const context: MerchantCaptchaContext = {
    getMp,
    sendCode: sendVisibly,
    mountedRef,
    pendingGraphTokenEncRef: { current: undefined },
    setSlideCaptchaVisible: (slideShown) => setState({ slideShown }),
    pendingImageCaptchaRef: {
      get current() {
        return getState().imageCaptcha;
      },
    },
    setImageCaptchaChallenge: (imageCaptcha) => setState({ imageCaptcha }),
    onSmsSent() {
      wait.start(RESEND_AFTER_SECONDS);
      onSent();
    },
  };

  return {
    store,
    start,
    request,
    answerImage: (typed: string) =>
      unlessSending(() => onMerchantImageCaptchaVerified(context, typed)),
    refreshImage: () => unlessSending(() => refreshMerchantImageCaptcha(context)),
    closeImage: () => context.setImageCaptchaChallenge(undefined),
    passSlide: () => onMerchantSlideCaptchaVerified(context),
    closeSlide,
  };

  /** The returned function ends the screen that waits for the code. */
  function start(): () => void {
    mountedRef.current = true;
    return () => {
      mountedRef.current = false;
      wait.stop();
    };
  }

  async function request(): Promise<void> {
    const { sending, secondsLeft } = getState();
    if (!sending && secondsLeft === 0) await runMerchantPubCaptchaGetNet(context);
  }

  /**
   * Does nothing while a code is on its way: a second press would send the same answer again, and report a
   * failure after the success.
   */
  function unlessSending(ask: () => void): void {
    if (!getState().sending) ask();
  }

  /** Marks the button as busy meanwhile: a second press would make the code invalid that is on its way. */
  async function sendVisibly(codeRequest: CodeRequest) {
    setState({ sending: true });
    const answer = await sendCode(codeRequest);
    setState({ sending: false });
    return answer;
  }

  function closeSlide(): void {
    context.pendingGraphTokenEncRef.current = undefined;
    context.setSlideCaptchaVisible(false);
  }
}
