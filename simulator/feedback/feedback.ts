import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';

const { post } = service('user_merchant');

interface Feedback {
  mobile: string;
  type: number;
  content: string;
  contact?: string;
  attachments?: { url: string; media_type: number }[];
}

/** What merchants have written to the platform. */
export const feedbackOf = perWorld((): Feedback[] => []);

export const feedbackOperations = [
  post('/pub/feedback/submit', (call) => {
    const { data, account } = call;
    const { type, content, contact, attachments = [] } = data as unknown as Feedback;
    if (![1, 2, 3, 4].includes(type)) throw new Refusal('请选择反馈类型');
    if (!content?.trim() || content.length > 500) throw new Refusal('反馈内容有误');
    if (attachments.length > 3 || attachments.some(({ url }) => !/^https?:/.test(url))) {
      throw new Refusal('附件有误');
    }
    const received = feedbackOf(call);
    received.push({ mobile: account.mobile, type, content, contact, attachments });
    return { id: received.length };
  }),
];
