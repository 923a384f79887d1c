import type { StoreOpeningMilestones } from '../../session/storeOpeningProgress';
import { asApiRecord, entriesOf, numFromApi } from '../values';

/** How far the platform sees a new shop on its way to trading. */
export interface SettleOpenProgress {
  tasks?: SettleOpenProgressTask[];
  /** 0 to 100. */
  overall_percent?: number;
  completed_count?: number;
  remaining_count?: number;
  shop_name?: string;
  shop_id?: string | number;
  commercial_id?: string | number;
  school_id?: string | number;
}

export interface SettleOpenProgressTask {
  task_key: 'apply' | 'decorate' | 'goods' | 'settle' | 'delivery';
  title?: string;
  desc?: string;
  /** 1, as a number or a text, when done. */
  status?: string | number;
  status_text?: string;
  fail_reason?: string;
}

/** The five milestones of the shop's opening as the platform sees them. */
export function mapSettleOpenProgressToLocalSnapshot(
  progress: SettleOpenProgress | null | undefined,
): StoreOpeningMilestones {
  const done = new Set(
    entriesOf(asApiRecord(progress).tasks)
      .map(asApiRecord)
      .filter((task) => numFromApi(task.status) === 1)
      .map((task) => task.task_key),
  );
  return {
    settleMaterials: done.has('apply'),
    storeDecoration: done.has('decorate'),
    goods: done.has('goods'),
    settlement: done.has('settle'),
    delivery: done.has('delivery'),
  };
}
