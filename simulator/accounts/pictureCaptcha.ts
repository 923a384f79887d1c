import { perWorld } from '../core/perShop';
import { drawDigits } from './digitsPicture';

/** What the pictures show, in turn, beginning anew with each reset. */
export const PICTURE_ANSWERS = ['3827', '5164', '9032', '7458'] as const;

export const pictureCaptchasOf = perWorld(createPictureCaptchas);

function createPictureCaptchas() {
  const answers = new Map<string, string>();
  let drawn = 0;

  return {
    /** A picture as Base64 and the key under which its answer is awaited. */
    ask() {
      const answer = PICTURE_ANSWERS[drawn % PICTURE_ANSWERS.length] ?? '';
      drawn += 1;
      const key = `vk${Date.now().toString(36)}${drawn}`;
      answers.set(key, answer);
      return { verificationKey: key, verificationToken: drawDigits(answer).toString('base64') };
    },
    /** Returns what is wrong, if anything. A right answer counts once. */
    check(key: unknown, value: unknown): string | undefined {
      const answer = answers.get(String(key));
      if (!answer) return '图形验证码已失效，请换一张';
      if (value !== answer) return '图形验证码错误，请重新输入';
      answers.delete(String(key));
      return undefined;
    },
  };
}
