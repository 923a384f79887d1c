import { createStore } from 'zustand/vanilla';
import { postMerchantSettleInfo } from '../../api/application/application';
import {
  resolveFaceidCallbackFetchUrl,
  verifyFaceidCallbackRedirect,
} from '../../api/application/faceAddresses';
import {
  defaultFaceidCallbackUrl,
  type FaceidH5Start,
  getFaceidGatewayCallback,
  postFaceidStart,
} from '../../api/application/faceCheck';
import { filledText } from '../../api/read';
import { asApiRecord, parseJsonIfString } from '../../api/values';
import { failure } from '../../net/answer';
import { act } from '../../ui/act';
import { showCustomConfirm, showTip } from '../../ui/dialogs';
import { createPages } from '../../ui/pages';
import { ensureCameraPermission } from '../../ui/permissions/permissionUsage';
import { createLatest } from '../../util/latest';
import { wording } from '../../util/wording';

/** Who the applicant is, as their identity card says. */
export interface Identity {
  name: string;
  idNum: string;
}

/** The provider's page, and what belongs to this check. */
interface FaceVisit {
  name: 'provider';
  h5Url: string;
  orderNo: string;
  callbackUrl: string;
  /** The service named the callback, so that no other host may stand in for it. */
  isCallbackNamed: boolean;
  doneUrlSubstring?: string;
}

interface FaceCheckState {
  isAgreed: boolean;
  isVerified: boolean;
}

interface FaceCheckOptions {
  identity?: Identity;
  resolveMp: () => Promise<string | null | undefined>;
}

/** Names the check for `useActing`. */
export const FACE_CHECK = 'face check';

/** The applicant proves who they are, by their face. */
export function createFaceCheck({ identity, resolveMp }: FaceCheckOptions) {
  const store = createStore<FaceCheckState>(() => ({
    isAgreed: false,
    isVerified: false,
  }));
  const { getState, setState } = store;
  const pages = createPages<FaceVisit>();
  const presses = createLatest();
  /** The end of a check that the service may not have heard of: the line was down. */
  let untold: string | undefined;

  return {
    store,
    pages,
    toggleAgreement: () => setState(({ isAgreed }) => ({ isAgreed: !isAgreed })),
    start,
    finish,
    /** The applicant goes on elsewhere: no page opens for them any more. */
    leave: presses.drop,
  };

  async function start(): Promise<void> {
    const { isAgreed, isVerified } = getState();
    if (!isAgreed) showTip('提示', '请勾选并同意入驻相关协议');
    else if (!identity) showTip('提示', '请先完成第 3 步身份证信息');
    else if (untold) await tellService(untold);
    else if (!isVerified) await openOrder();
  }

  async function openOrder(): Promise<void> {
    const isWanted = presses.take();
    await act<FaceidH5Start | undefined>({
      on: FACE_CHECK,
      async send() {
        const mobile = await resolveMp();
        if (!mobile) return failure('请先完成并保存手机号信息');
        const order = await postFaceidStart(mobile);
        // On another phone they may have been checked already.
        const isRefused = !order.success && !order.kind;
        return isRefused && (await isSettled(mobile)) ? { success: true, data: undefined } : order;
      },
      refused: '人脸核验启动失败',
      onDone(order) {
        if (!isWanted()) return;
        if (order) openPage(order, isWanted);
        else setState({ isVerified: true });
      },
    });
  }

  function openPage(
    { h5Url, orderNo, callbackUrl, doneUrlSubstring }: FaceidH5Start,
    isWanted: () => boolean,
  ): void {
    if (!h5Url || !orderNo) {
      showTip('提示', NO_ENTRY);
      return;
    }
    const visit: FaceVisit = {
      name: 'provider',
      h5Url,
      orderNo,
      callbackUrl: callbackUrl ?? defaultFaceidCallbackUrl(),
      isCallbackNamed: callbackUrl !== undefined,
      doneUrlSubstring,
    };
    showCustomConfirm(
      '相机权限',
      '人脸核验需要使用相机进行活体检测，是否允许使用相机？',
      '不允许',
      '允许',
      async () => {
        if ((await ensureCameraPermission('face')) && isWanted()) pages.open(visit);
      },
    );
  }

  /** The provider's page has ended at an address. */
  async function finish(
    { orderNo, callbackUrl, isCallbackNamed }: FaceVisit,
    address: string,
  ): Promise<void> {
    pages.close();
    const callback = resolveFaceidCallbackFetchUrl(address, callbackUrl, orderNo);
    const named = isCallbackNamed ? callbackUrl : undefined;
    const fault = verifyFaceidCallbackRedirect(callback, orderNo, named);
    if (fault || !callback) showTip('提示', fault);
    else await tellService(callback);
  }

  /** Without an answer the same is told again at the next press: the face was seen already. */
  async function tellService(callback: string): Promise<void> {
    await act({
      on: FACE_CHECK,
      async send() {
        const answer = await getFaceidGatewayCallback(callback);
        untold = !answer.success && answer.kind === 'noAnswer' ? callback : undefined;
        return answer;
      },
      refused: wording('人脸核验回调失败，请重试', '人脸核验结果提交失败，请重试'),
      verb: '人脸核验',
      onDone: () => setState({ isVerified: true }),
    });
  }
}

async function isSettled(mobile: string): Promise<boolean> {
  const info = await postMerchantSettleInfo(mobile);
  return info.success && info.settleStageHint === 5;
}

const NO_ENTRY = wording(
  '服务端未返回可打开的核身入口（需在 faceidStart 中下发 h5_url / login_url，或下发 web/login 所需字段）。',
  '暂时无法开始人脸核验，请稍后重试',
);

const nameOf = filledText('id_name');
const numberOf = filledText('id_num', 'idNo');

/** The name and the number that the applicant saved with their identity card. */
export function parseCertIdentityFromSettleDraft(draft: unknown): Identity | undefined {
  const { cert_img_info, certImgInfo } = asApiRecord(draft);
  const card = asApiRecord(parseJsonIfString(cert_img_info || certImgInfo));
  const [name, idNum] = [nameOf(card), numberOf(card)];
  return name && idNum ? { name, idNum } : undefined;
}
