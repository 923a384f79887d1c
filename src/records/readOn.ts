import type { ApiFailure } from '../net/answer';
import { faultOf } from './load';
import type { RowReader, RowsPart } from './readPages';

/** When more rows than these have come since, a list is read again without the old ones. */
const MOST_NEW_ROWS = 200;

interface Reading<Row> {
  /** The keys of the rows shown that are read again; without any, the next part will do. */
  old: readonly string[];
  keyOf: (row: Row) => string;
  newest: (row: Row) => Row;
  belongs: (row: Row) => boolean;
  isRemoved: (key: string) => boolean;
  isWanted: () => boolean;
  /** Hears of every part, with the rows to be shown so far. `hasNews`: new ones stand above the old. */
  onPart: (found: readonly Row[], hasNews: boolean) => void;
}

interface RowsRead<Row> {
  found: readonly Row[];
  /** The keys of all that the service has listed, also of what is not to be shown. */
  listed: ReadonlySet<string>;
  /** Whether the rows reach down to the last of the old ones, or hold any where there are none. */
  isEnough: boolean;
  hasMore: boolean;
  total?: number;
  failure?: ApiFailure;
}

/** Reads on until a row has come that was not there before, or all the old ones have come again. */
export async function readOn<Row>(
  reader: RowReader<Row>,
  { old, keyOf, newest, belongs, isRemoved, isWanted, onPart }: Reading<Row>,
): Promise<RowsRead<Row>> {
  const oldKeys = new Set(old);
  const listed = new Set<string>();
  const found: Row[] = [];
  let isAmongOld = false;
  for (;;) {
    const { rows, ...part } = await nextPart(reader, old.length > 0, isWanted);
    for (const row of rows) listed.add(keyOf(row));
    found.push(...rows.map(newest).filter((row) => belongs(row) && !isRemoved(keyOf(row))));
    const wasAmongOld = isAmongOld;
    isAmongOld = rows.some((row) => oldKeys.has(keyOf(row)));
    // The last of them may be gone: then the rows that follow tell that one is past them.
    const isPast = listed.has(old.at(-1) ?? '') || (wasAmongOld && !isAmongOld && !part.failure);
    const isEnough =
      found.length > 0 &&
      found.length >= old.length &&
      (old.length === 0 || isPast || found.length > old.length + MOST_NEW_ROWS);
    const isOver = isEnough || !part.hasMore || part.failure !== undefined || !isWanted();
    const [first] = found;
    const hasNews = first !== undefined && !oldKeys.has(keyOf(first));
    onPart(found, !isOver && hasNews && isAmongOld && !wasAmongOld);
    if (isOver) return { ...part, found, listed, isEnough };
  }
}

/** On a bad line one of many pages is easily lost: it is asked for once more, and what came before it stays. */
async function nextPart<Row>(
  reader: RowReader<Row>,
  isOneOfMany: boolean,
  isWanted: () => boolean,
): Promise<RowsPart<Row>> {
  const next = () => reader.next(isWanted).catch(nothingFrom<Row>);
  const part = await next();
  const isLost = isOneOfMany && part.failure?.kind === 'noAnswer' && isWanted();
  if (!isLost) return part;
  const rest = await next();
  return { ...rest, rows: [...part.rows, ...rest.rows] };
}

function nothingFrom<Row>(fault: unknown): RowsPart<Row> {
  return { rows: [], hasMore: true, failure: faultOf(fault) };
}
