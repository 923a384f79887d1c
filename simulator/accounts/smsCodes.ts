import { perWorld } from '../core/perShop';

/** Every code that the simulator sends. */
export const SMS_CODE = '123456';

export const smsCodesOf = perWorld(createSmsCodes);

/**
 * The codes on their way. A code counts once for each purpose: the one that logged an applicant in
 * still opens their application right after.
 */
function createSmsCodes() {
  const usedFor = new Map<string, Set<string>>();

  return {
    send(mobile: string) {
      usedFor.set(mobile, new Set());
    },
    /** Returns what is wrong with the code, if anything. */
    spend(mobile: string, code: unknown, purpose: string): string | undefined {
      const used = usedFor.get(mobile);
      if (!used) return '请先获取验证码';
      if (String(code) !== SMS_CODE) return '验证码错误，请重新输入';
      if (used.has(purpose)) return '验证码已失效，请重新获取';
      used.add(purpose);
      return undefined;
    },
  };
}
