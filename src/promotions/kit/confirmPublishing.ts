import { showConfirm } from '../../ui/dialogs';

/**
 * Asks before a promotion is published, and more clearly when it takes off half the price or more, or when
 * dishes would cost more than today.
 */
export function confirmPublishing(
  isStrong: boolean,
  publish: () => unknown,
  dearer: readonly string[] = [],
): void {
  const doubts = [
    isStrong && '当前活动折扣力度较大',
    dearer.length > 0 && `${dearer.map((name) => `「${name}」`).join('')}的特价高于现价`,
  ].filter(Boolean);
  if (doubts.length > 0) {
    showConfirm('活动信息确认', `${doubts.join('，')}，是否确认创建？`, publish);
  } else showConfirm('提示', '是否确认创建活动？', publish);
}
