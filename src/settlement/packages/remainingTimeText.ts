import { pad2 } from '../../util/days';

/** As "支付剩余时间: 01:59". */
export function remainingTimeText(secondsLeft: number): string {
  const parts = [Math.floor(secondsLeft / 60), secondsLeft % 60];
  return `支付剩余时间: ${parts.map(pad2).join(':')}`;
}
