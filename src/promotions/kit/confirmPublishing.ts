import { showConfirm } from '../../ui/dialogs';

/** Asks before a promotion is published, and more clearly when it takes off half the price or more. */
export function confirmPublishing(isStrong: boolean, publish: () => unknown): void {
  if (isStrong) showConfirm('活动信息确认', '当前活动折扣力度较大，是否确认创建？', publish);
  else showConfirm('提示', '是否确认创建活动？', publish);
}
