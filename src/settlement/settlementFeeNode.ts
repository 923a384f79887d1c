import { type Field, listOf, recordReader, text } from '../api/read';
import { isApiRecord } from '../api/values';

/**
 * A line of how an order's settlement came about. The service decides its words, amounts and
 * colours; flags are on when they are "1".
 */
export type SettlementFeeNode = ReturnType<typeof readFeeFields> & {
  subItems: SettlementFeeNode[];
};

const readFeeFields = recordReader({
  title: text('title'),
  subTitle: text('subTitle'),
  /** A small note under the title. */
  titleTip: text('titleTip'),
  value: text('value'),
  titleColor: text('titleColor'),
  valueColor: text('valueColor'),
  bold: text('bold'),
  isShowDesc: text('isShowDesc'),
  /** Explains the line. */
  desc: text('desc'),
  number: text('number'),
  /** The address of a picture. */
  icon: text('icon'),
  topDivide: text('topDivide'),
  orderShortNum: text('orderShortNum'),
  /** Whether its own lines are shown at first. */
  bool_open: (fee) => fee.bool_open !== false && fee.boolOpen !== false,
});

const subItemsOf: Field<unknown[] | undefined> = listOf((item) => item, 'subItems');

function settlementFeeNodeFromApi(fee: unknown): SettlementFeeNode | undefined {
  if (!isApiRecord(fee)) return undefined;
  return { ...readFeeFields(fee), subItems: settlementFeeNodes(subItemsOf(fee)) };
}

/** The lines of a list; what is none is left out. */
export function settlementFeeNodes(fees: readonly unknown[] = []): SettlementFeeNode[] {
  return fees.map(settlementFeeNodeFromApi).filter((fee) => fee !== undefined);
}

/** Colours come with or without their "#". */
export function feeColor(color = ''): string {
  const code = color.trim();
  if (!code) return '#333333';
  return code.startsWith('#') ? code : `#${code}`;
}
