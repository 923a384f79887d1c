import { createStore } from 'zustand/vanilla';
import { findRow } from '../../api/findRow';
import {
  type EstimateFilter,
  estimateCount,
  estimateList,
  replyEstimate,
} from '../../api/reviews/reviews';
import { failure } from '../../net/answer';
import { createLoad } from '../../records/load';
import { keyedRows } from '../../records/rowKeys';
import { createRows } from '../../records/rows';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { type Review, reviewId, toReview } from './review';

interface ReviewChoice {
  /** "1" bad ones without an answer, "2" all without an answer, "3" all, by the filters below. */
  type: '1' | '2' | '3';
  /** 0 all, 1 good, 2 middling, 3 bad. */
  scoreLevel: 0 | 1 | 2 | 3;
  isReply?: 0 | 1;
  onlyWithText: boolean;
}

interface ReviewsState extends ReviewChoice {
  /** Answers that are being written, by the review's id. */
  drafts: Readonly<Record<string, string>>;
}

export type Reviews = ReturnType<typeof createReviews>;

const NO_FILTERS = { scoreLevel: 0, isReply: undefined, onlyWithText: false } as const;

/** One answer is sent at a time. `useActing` tells the id of its review. */
export const REPLYING = 'answer to a review';

export function createReviews() {
  const store = createStore<ReviewsState>(() => ({
    type: '1',
    ...NO_FILTERS,
    drafts: {},
  }));
  const { getState, setState } = store;
  /** How many reviews there are of each kind. */
  const counts = createLoad(estimateCount);
  const rows = createRows({
    ...keyedRows({
      fetch: (page) => estimateList({ ...page, ...filterOf(getState()) }),
      contentOf: JSON.stringify,
      idOf: reviewId,
    }),
    toRow: ({ row, key }) => ({ ...toReview(row), key }),
    pageSize: 50,
  });

  return { store, counts, rows, load, selectType, filter, write, reply };

  async function load(): Promise<void> {
    await Promise.all([rows.reload(), counts.load()]);
  }

  function selectType(type: ReviewChoice['type']): void {
    filter({ type, ...NO_FILTERS });
  }

  /** The reviews of an earlier choice never stand under the new one. */
  function filter(choice: Partial<ReviewChoice>): void {
    setState(choice);
    void rows.ask();
  }

  function write(id: string, text: string): void {
    setState(({ drafts }) => ({ drafts: { ...drafts, [id]: text } }));
  }

  /** Returns whether the review is answered now, by whomever. What was refused stays written. */
  async function reply({ id }: Review): Promise<boolean> {
    const replyContent = (getState().drafts[id] ?? '').trim();
    if (!replyContent) {
      showTip('', '请输入回复内容');
      return false;
    }
    let isTaken = false;
    const isSent = await act({
      on: REPLYING,
      wanted: id,
      async send() {
        const answer = await replyEstimate({ id, replyContent });
        if (answer.success) return answer;
        // An earlier press may have come through, or somebody else was faster.
        const known = await replyTo(id);
        if (known === replyContent) return { success: true };
        isTaken = !!known;
        return isTaken && answer.kind ? failure('该评价已由其他人回复') : answer;
      },
      done: '回复成功',
      refused: '回复失败',
      onDone: () => {
        write(id, '');
        rows.change(id, (review) => ({ ...review, reply: replyContent, isAnswered: true }));
      },
      reload: load,
    });
    return isSent || isTaken;
  }
}

/** How a review was answered, if it was and the service can tell now. */
async function replyTo(id: string): Promise<string | undefined> {
  const answered = filterOf({ type: '3', ...NO_FILTERS, isReply: 1 });
  const found = await findRow(
    (page) => estimateList({ ...page, ...answered }),
    (review) => reviewId(review) === id,
  );
  return found ? toReview(found).reply : undefined;
}

function filterOf({ type, scoreLevel, isReply, onlyWithText }: ReviewChoice): EstimateFilter {
  return { type, scoreLevel, isReply, showContent: onlyWithText ? 1 : 0 };
}
