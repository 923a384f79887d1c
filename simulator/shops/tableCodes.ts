import type { ShopCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { drawCode } from './drawCode';

const { get, post } = service('user_merchant');
const pictures = service('imgsvc', { access: 'open', read: readPlain });
const path = (name: string) => `/pub/canteentable/${name}`;

/** The codes on the tables of a shop: guests scan them to order. */
export const tableCodeOperations = [
  post(path('tableQrCodeList'), (call) => tableCodesOf(call)),

  post(path('add'), (call) => {
    const entries = tableCodesOf(call);
    const id = Math.max(FIRST_ID, ...entries.map((entry) => entry.id)) + 1;
    entries.push({ id, ...readEntry(call) });
  }),

  post(path('modify'), (call) => {
    Object.assign(entryOf(call), readEntry(call));
  }),

  post(path('tableQrPubCode'), (call) => {
    const entry = entryOf(call);
    if (entry.is_batch === '0') return { list: [{ pic: pictureOf(call, entry.table_no) }] };
    return tablesOf(entry).map((table_no) => ({ pic: pictureOf(call, table_no), table_no }));
  }),

  post(path('shopQrPubCode'), (call) => pictureOf(call)),

  get(path('info'), (call) => entryOf(call)),

  pictures.get('/tableCode/{name}', async ({ data, field, origin }) => {
    const page = new URL('/h5/tableOrder.html', origin);
    page.searchParams.set('shop', field('shop'));
    if (data.table) page.searchParams.set('table', field('table'));
    const code = await drawCode(page.href, data.table ? `桌号 ${field('table')}` : '扫码点餐');
    return new Response(code, { headers: { 'Content-Type': 'image/png' } });
  }),
];

interface TableCodes {
  id: number;
  is_batch: '0' | '1';
  table_no: string;
  table_prefix: string;
  min_table: string;
  max_table: string;
}

const FIRST_ID = 88120;

export const tableCodesOf = perShop((shop): TableCodes[] => {
  if (shop.id !== 1068231) return [];
  const one = { is_batch: '0', table_prefix: '', min_table: '', max_table: '' } as const;
  const range = { is_batch: '1', table_no: '' } as const;
  return [
    { id: FIRST_ID + 1, ...range, table_prefix: 'A', min_table: '1', max_table: '12' },
    { id: FIRST_ID + 2, ...range, table_prefix: '', min_table: '101', max_table: '140' },
    { id: FIRST_ID + 3, ...one, table_no: '8' },
  ];
});

function entryOf(call: ShopCall): TableCodes {
  const entry = tableCodesOf(call).find(({ id }) => String(id) === call.field('table_id'));
  if (!entry) throw new Refusal('桌贴不存在');
  return entry;
}

function readEntry({ field }: ShopCall): Omit<TableCodes, 'id'> {
  const entry = {
    is_batch: field('is_batch') === '1' ? '1' : '0',
    table_no: field('table_no'),
    table_prefix: field('table_prefix'),
    min_table: field('min_table'),
    max_table: field('max_table'),
  } as const;
  if (!tablesOf(entry).every(isTable)) throw new Refusal('桌号有误');
  return entry;
}

const isTable = (table: string) => /[1-9]\d{0,3}$/.test(table);

function tablesOf(entry: Omit<TableCodes, 'id'>): string[] {
  if (entry.is_batch === '0') return [entry.table_no];
  const first = Number(entry.min_table);
  const count = Number(entry.max_table) - first + 1;
  if (!(count > 1 && count < 10_000)) throw new Refusal('桌号区间有误');
  return Array.from({ length: count }, (_, index) => `${entry.table_prefix}${first + index}`);
}

function pictureOf({ shop, origin }: ShopCall, table = ''): string {
  const query = new URLSearchParams({ shop: String(shop.id), ...(table && { table }) });
  return `${origin}/services/imgsvc/tableCode/code.png?${query}`;
}
