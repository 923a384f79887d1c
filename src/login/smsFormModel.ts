import { createStore } from 'zustand/vanilla';
import type { LoginResult } from '../api/accounts/account';
import { showToast } from '../ui/toast';
import { createLatest } from '../util/latest';
import { typedCode } from '../util/typed';
import { createCheckCodeModel } from './checkCodeModel';
import { isWholeMobile } from './typedMobile';

interface SmsFormState {
  mobile: string;
  code: string;
  busy: boolean;
}

interface Submission {
  send: (mobile: string, code: string) => Promise<LoginResult>;
  /** The form stays busy until this has ended. */
  onSuccess: (mobile: string, code: string) => unknown;
  onRefused: (reason?: string) => void;
}

export type SmsFormModel = ReturnType<typeof createSmsFormModel>;

export function hasMobileAndCode({ mobile, code }: SmsFormState): boolean {
  return isWholeMobile(mobile) && code.trim().length >= 4;
}

/** A form that a merchant signs with a code sent to their mobile. */
export function createSmsFormModel() {
  const store = createStore<SmsFormState>(() => ({ mobile: '', code: '', busy: false }));
  const { getState, setState } = store;
  const attempt = createLatest();
  const checkCode = createCheckCodeModel({
    getMp: () => getState().mobile,
    onSent: () => showToast('验证码已发送'),
  });

  return {
    store,
    checkCode,
    start,
    typeMobile: (mobile: string) => setState({ mobile }),
    typeCode: (code: string) => setState({ code }),
    submit,
  };

  /** The returned function ends the screen: what is still under way then changes and tells nothing. */
  function start(): () => void {
    const stopCheckCode = checkCode.start();
    return () => {
      stopCheckCode();
      attempt.drop();
    };
  }

  async function submit({ send, onSuccess, onRefused }: Submission): Promise<void> {
    const { mobile, busy } = getState();
    if (busy) return;
    const code = typedCode(getState().code);
    const isOpen = attempt.take();
    setState({ busy: true });
    try {
      const answer = await send(mobile, code);
      if (!isOpen()) return;
      if (answer.success) await onSuccess(mobile, code);
      else onRefused(answer.message);
    } finally {
      setState({ busy: false });
    }
  }
}
