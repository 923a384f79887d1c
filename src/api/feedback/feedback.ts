import { failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { type ActionResult, actionResult } from '../outcome';

/** What a merchant writes to the platform. */
export interface Feedback {
  /** 1 an idea, 2 a problem, 3 something that could be easier, 4 all else. */
  type: number;
  content: string;
  contact?: string;
  /** Pictures (`media_type` 1) and videos (2), uploaded before. */
  attachments?: readonly { url: string; media_type: 1 | 2 }[];
}

export const LONGEST_FEEDBACK = 500;
export const MOST_ATTACHMENTS = 3;

export async function submitMerchantFeedback(feedback: Feedback): Promise<ActionResult> {
  const content = feedback.content.trim();
  const attachments = feedback.attachments?.filter(({ url }) => url.trim()) ?? [];
  if (!content) return failure('请填写反馈内容');
  if (content.length > LONGEST_FEEDBACK) return failure(`反馈内容最多${LONGEST_FEEDBACK}字`);
  if (![1, 2, 3, 4].includes(feedback.type)) return failure('请选择反馈类型');
  return actionResult(
    await apiPost('user_merchant', PATHS.shopFeedback, {
      ...feedback,
      content,
      contact: feedback.contact?.trim() || undefined,
      attachments: attachments.length > 0 ? attachments.slice(0, MOST_ATTACHMENTS) : undefined,
    }),
  );
}
