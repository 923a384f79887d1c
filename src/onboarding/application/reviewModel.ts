import { createStore } from 'zustand/vanilla';
import { postMerchantSettleInfo } from '../../api/application/application';
import { postMerchantSettleAudit, type SettleAuditAnswer } from '../../api/application/audit';
import { loadSettleAuditOutcomeFromInfo } from '../../api/application/auditPoll';
import { parseSettleApplicationIdFromPayload } from '../../api/application/settleSave';
import { readAnswer } from '../../api/outcome';
import type { ApiFailure, ApiResult } from '../../net/answer';
import { showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { isCnMobile11 } from '../../util/text';
import { wording } from '../../util/wording';

export const AI_REVIEW_CHECKLIST_LINES = [
  '门头实景照正在审核中',
  '营业执照正在审核中',
  '法人/经营者身份证正在审核中',
  '食品经营许可证正在审核中',
];

/** How long each line of the checklist stays active. */
export const AI_REVIEW_LINE_MS = 1000;

interface ReviewState {
  /** "unknown": nobody has told the verdict yet. */
  phase: 'reviewing' | 'pass' | 'fail' | 'unknown';
  /** The line of the checklist that is being worked on. The last one lasts until there is a verdict. */
  line: number;
  /** The verdict is there, and only the checklist is waited for. */
  isPassed?: true;
  /** What must be mended; with an unknown verdict, why the service does not tell it. */
  reasons: string[];
}

interface ReviewInputs {
  settleMp: string;
  settleApplicationId: number | null;
}

const REFUSED = '智能审核未通过';
const NO_APPLICATION = wording(
  '未获取到入驻申请 id，请先重新提交资质保存',
  '未找到入驻申请，请返回重新提交资质',
);
const LAST_LINE = AI_REVIEW_CHECKLIST_LINES.length - 1;

/** Hands an application in for the automatic review, and waits for what it says. */
export function createReviewModel({ settleMp, settleApplicationId }: ReviewInputs) {
  const mp = settleMp.trim();
  const store = createStore<ReviewState>(() => ({ phase: 'reviewing', line: 0, reasons: [] }));
  const { setState } = store;
  const runs = createLatest();
  /** The application as it was handed in, with what the service said; missing until then. */
  let handedIn: { id: number; answer: SettleAuditAnswer } | undefined;
  let checklist: Promise<void>;

  return { store, start, lookAgain };

  /** The returned function ends the review: later answers change nothing. */
  function start(): () => void {
    let line = 0;
    let timer: ReturnType<typeof setInterval>;
    checklist = new Promise((resolve) => {
      timer = setInterval(() => {
        if (line < LAST_LINE) {
          line += 1;
          setState({ line });
        } else {
          clearInterval(timer);
          resolve();
        }
      }, AI_REVIEW_LINE_MS);
    });
    void review();
    return () => {
      clearInterval(timer);
      runs.drop();
    };
  }

  /** Asks again after answers were lost. What the platform has got is not handed in a second time. */
  function lookAgain(): Promise<void> {
    setState({ phase: 'reviewing' });
    return review();
  }

  async function review(): Promise<void> {
    const isOpen = runs.take();
    const wasHandedIn = handedIn !== undefined;
    if (!handedIn) {
      if (!isCnMobile11(mp)) {
        fail('提示', [], '无法发起智能审核，请返回检查手机号是否已保存');
        return;
      }
      const { data: id, ...found } = await findApplicationId();
      if (!isOpen()) return;
      if (!id) {
        if (found.success) fail('提示', [], NO_APPLICATION);
        else wait(found);
        return;
      }
      const answer = await postMerchantSettleAudit({ mp, id });
      if (!isOpen()) return;
      handedIn = { id, answer };
    }

    const { id, answer } = handedIn;
    if (answer.success && answer.accountAlreadyAudited) {
      setState({ phase: 'pass' });
      return;
    }
    // The word of the review is final: what can be read of the application may be older.
    if (answer.success) {
      await showPass(isOpen);
      return;
    }
    if (answer.auditReasons) {
      fail(REFUSED, answer.auditReasons, answer.message);
      return;
    }
    const verdict = await loadSettleAuditOutcomeFromInfo(mp);
    if (!isOpen()) return;
    if (verdict.resolved && verdict.passed) {
      // The login came with an answer that was lost. Whoever asks again gets it once more.
      await postMerchantSettleAudit({ mp, id });
      await showPass(isOpen);
    } else if (verdict.resolved) {
      fail(REFUSED, verdict.reasons);
    } else {
      // The platform has decided nothing: the application may never have come to it.
      if (verdict.isUndecided) handedIn = undefined;
      if (wasHandedIn && !handedIn) await review();
      else wait(answer);
    }
  }

  async function showPass(isOpen: () => boolean): Promise<void> {
    setState({ isPassed: true });
    await checklist;
    if (isOpen()) setState({ phase: 'pass' });
  }

  async function findApplicationId(): Promise<ApiResult<number | null>> {
    if (settleApplicationId) return { success: true, data: settleApplicationId };
    return readAnswer(await postMerchantSettleInfo(mp), parseSettleApplicationIdFromPayload);
  }

  /** A service that is busy has refused no application. */
  function wait({ kind, message }: ApiFailure): void {
    setState({ phase: 'unknown', reasons: kind === 'noAnswer' ? [] : linesOf(message) });
  }

  /**
   * Tells why the application was not accepted: the reasons, else the service's message, else a usual
   * word.
   */
  function fail(title: string, reasons: string[] = [], message = ''): void {
    const said = (reasons.length > 0 ? reasons : [message]).flatMap(linesOf);
    const shown = said.length > 0 ? said : ['请修改资料后重新提交'];
    setState({ phase: 'fail', reasons: shown });
    showTip(title, shown.join('\n'));
  }
}

function linesOf(message: string): string[] {
  return message
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
}
