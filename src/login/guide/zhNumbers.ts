/** A whole number in groups of three digits. */
export function fmtZh(value: number): string {
  return Math.round(value).toLocaleString('zh-CN');
}

/** The same with two decimals. */
export function fmtZhMoney(value: number): string {
  return value.toLocaleString('zh-CN', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
}
