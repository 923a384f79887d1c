/** A request to open a shop, on its way through the platform. */
export interface Application {
  id: number;
  mobile: string;
  /**
   * 0 entity, 1 store, 2 qualifications, 3 review, 4 real name, 5 settled. Shops that have long been
   * trading applied before there were stages.
   */
  stage?: 0 | 1 | 2 | 3 | 4 | 5;
  /** 1 passed, 2 rejected; nothing while the review has not answered. */
  auditStatus?: 1 | 2;
  reason?: string;
  /** What the applicant has saved so far, under the names of the application form. */
  saved: Record<string, unknown>;
  /** The shop that a settled application has led to, and which of its opening tasks are done. */
  shopId?: number;
  tasksDone: OpeningTask[];
}

export const OPENING_TASKS = ['apply', 'decorate', 'goods', 'settle', 'delivery'] as const;
export type OpeningTask = (typeof OPENING_TASKS)[number];
