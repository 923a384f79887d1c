import type { OpenCall } from './call';

/** The page of a list that a call asks for, under whichever names. */
export function pageOf<Item, Row>(
  items: readonly Item[],
  { field }: Pick<OpenCall, 'field'>,
  toRow: (item: Item) => Row,
): { list: Row[]; total: number } {
  const numberIn = (names: string[]) => Number(names.map(field).find(Boolean));
  const size = numberIn(['pageSize', 'page_size', 'ps']) || 10;
  const start = ((numberIn(['pageNo', 'page_no', 'page', 'pn']) || 1) - 1) * size;
  return { list: items.slice(start, start + size).map(toRow), total: items.length };
}
