import { createStore } from 'zustand/vanilla';
import { uploadImage, uploadVideo } from '../../api/documents/uploadImage';
import { MOST_ATTACHMENTS, submitMerchantFeedback } from '../../api/feedback/feedback';
import type { ActionResult } from '../../api/outcome';
import { failure } from '../../net/answer';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import type { FeedbackAttachment } from './pickAttachments';

interface FeedbackState {
  /** 1 to 4, as `FEEDBACK_TYPES` lists them. */
  type: number;
  content: string;
  contact: string;
  attachments: readonly FeedbackAttachment[];
}

export const FEEDBACK_TYPES = ['功能建议', '使用问题', '体验优化', '其他'];

const MB = 1024 * 1024;
const LARGEST = { image: 10 * MB, video: 50 * MB };
const TOO_LARGE = { image: '图片不超过 10MB', video: '视频不超过 50MB' };

/** Names the sending for `useActing`. */
export const FEEDBACK = 'feedback';

/** What a merchant tells the platform, while it is being written. */
export function createFeedbackForm(contact = '') {
  const store = createStore<FeedbackState>(() => ({
    type: 1,
    content: '',
    contact,
    attachments: [],
  }));
  const { getState, setState } = store;

  return { store, change: setState, attach, remove, submit };

  function attach(picked: readonly FeedbackAttachment[]): void {
    const attachments = [...getState().attachments];
    for (const attachment of picked) {
      const { uri, kind, fileSize = 0 } = attachment;
      if (attachments.length >= MOST_ATTACHMENTS) break;
      if (fileSize > LARGEST[kind]) showTip('提示', TOO_LARGE[kind]);
      else if (attachments.every((other) => other.uri !== uri)) attachments.push(attachment);
    }
    setState({ attachments });
  }

  function remove(uri: string): void {
    setState({ attachments: getState().attachments.filter((other) => other.uri !== uri) });
  }

  function submit(onSubmitted: () => void): Promise<boolean> {
    return act({
      on: FEEDBACK,
      about: '意见反馈',
      send,
      refused: '提交失败，请稍后重试',
      onDone: () =>
        showTip('提交成功', '我们已收到您的反馈，感谢您帮助店宜通变得更好。', onSubmitted),
    });
  }

  /** One file after the other: the first that fails ends it. */
  async function send(): Promise<ActionResult> {
    const { attachments: picked, ...written } = getState();
    const attachments: { url: string; media_type: 1 | 2 }[] = [];
    for (const attachment of picked) {
      const { url, message } = await upload(attachment);
      if (!url) return failure(message || '附件上传失败');
      attachments.push({ url, media_type: attachment.kind === 'video' ? 2 : 1 });
    }
    return submitMerchantFeedback({ ...written, attachments });
  }
}

function upload({ uri, kind, fileName, mimeType }: FeedbackAttachment) {
  return kind === 'video' ? uploadVideo(uri, fileName, mimeType) : uploadImage(uri);
}
