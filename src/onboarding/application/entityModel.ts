import { createStore } from 'zustand/vanilla';
import { postMerchantSettleCaptchaGet } from '../../api/application/applicantCode';
import {
  parseSettleInviteSchools,
  postMerchantSettleInviteResolve,
  type SettleInviteSchool,
} from '../../api/application/inviteSchools';
import { createCheckCodeModel } from '../../login/checkCodeModel';
import { showRefusal, showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { isCnMobile11 } from '../../util/text';
import { typedCode, typedMobile } from '../../util/typed';
import type { Applicant } from './openApplication';

interface EntityState {
  phone: string;
  code: string;
  invite: string;
  isSubmitting: boolean;
  /** The invite code is good for several schools: one must be chosen. */
  schools?: SettleInviteSchool[];
}

interface EntityInputs {
  defaultPhone: string;
  onNext: (applicant: Applicant) => Promise<unknown>;
}

const TOLD_AFTER_MS = 50;

export type EntityModel = ReturnType<typeof createEntityModel>;

/** Who applies for a shop: a mobile, the code that proves it, and perhaps an invitation to a school. */
export function createEntityModel({ defaultPhone, onNext }: EntityInputs) {
  const store = createStore<EntityState>(() => ({
    phone: defaultPhone,
    code: '',
    invite: '',
    isSubmitting: false,
  }));
  const { getState, setState } = store;
  const attempt = createLatest();
  const checkCode = createCheckCodeModel({
    getMp: mobile,
    async sendCode({ mp }) {
      const answer = await postMerchantSettleCaptchaGet(mp);
      return answer.success
        ? { success: true }
        : { success: false, message: answer.message || '发送失败，请稍后重试' };
    },
    onSent: () => showTip('提示', '验证码已发送，请查收短信'),
  });

  return {
    store,
    checkCode,
    start,
    typePhone: (text: string) => setState({ phone: text }),
    typeCode: (code: string) => setState({ code }),
    typeInvite: (text: string) => setState({ invite: text.toUpperCase() }),
    requestCode,
    submit,
    chooseSchool,
    closeSchools: () => setState({ schools: undefined }),
  };

  /** The returned function ends the step: what is still under way then changes and tells nothing. */
  function start(): () => void {
    const stopCheckCode = checkCode.start();
    return () => {
      stopCheckCode();
      attempt.drop();
    };
  }

  async function requestCode(): Promise<void> {
    // What the phone filled in by itself may be told only as its field is left.
    if (!mobile()) await new Promise((resolve) => setTimeout(resolve, TOLD_AFTER_MS));
    if (!mobile()) showTip('提示', '请先填写负责人手机号');
    else if (hasMobile()) await checkCode.request();
  }

  function mobile(): string {
    return typedMobile(getState().phone);
  }

  function hasMobile(): boolean {
    const isMobile = isCnMobile11(mobile());
    if (!isMobile) showTip('提示', '请输入正确的11位手机号');
    return isMobile;
  }

  async function submit(): Promise<void> {
    const { code, invite } = getState();
    if (!hasMobile()) return;
    if (!code.trim()) showTip('提示', '请输入短信验证码');
    else await whileSubmitting(invite.trim() ? acceptInvitation : handOn);
  }

  async function acceptInvitation(): Promise<void> {
    const isOpen = attempt.take();
    const answer = await postMerchantSettleInviteResolve(getState().invite);
    if (!isOpen()) return;
    if (!answer.success) {
      showRefusal('邀请码校验失败，请检查后重试', answer.message);
      return;
    }
    const schools = parseSettleInviteSchools(answer.data);
    const [school] = schools;
    if (!school) showTip('提示', '该邀请码暂无可选学校，请更换邀请码或留空后继续');
    else if (schools.length > 1) setState({ schools });
    else await handOn(school);
  }

  async function chooseSchool(school: SettleInviteSchool): Promise<void> {
    setState({ schools: undefined });
    await whileSubmitting(() => handOn(school));
  }

  async function handOn(school?: SettleInviteSchool): Promise<void> {
    const { code, invite } = getState();
    const invitation = school && { invite_code: invite.trim(), school_id: school.school_id };
    await onNext({ phone: mobile(), captcha: typedCode(code), ...invitation });
  }

  async function whileSubmitting(task: () => Promise<void>): Promise<void> {
    if (getState().isSubmitting) return;
    setState({ isSubmitting: true });
    await task();
    setState({ isSubmitting: false });
  }
}
