import { createStore } from 'zustand/vanilla';
import {
  type ScanTableItem,
  scanTableQrCodeList,
  scanTableQrCodeShop,
  scanTableQrCodeTable,
} from '../../api/shop/tableCodes';
import { type ApiResult, failure } from '../../net/answer';
import type { Rows } from '../../records/rows';
import { createWholeList } from '../../records/wholeList';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import { labelsOf } from './tableNumbers';

/** The codes that guests scan at their tables, an entry for each sheet of stickers. */
export function createTableCodes(): Rows<ScanTableItem> {
  return createWholeList({
    load: scanTableQrCodeList,
    keyOf: tableCodesKey,
    failed: '餐桌二维码加载失败',
  });
}

export const tableCodesKey = ({ id, ...form }: ScanTableItem) => id ?? Object.values(form).join();

/** A picture of a code, and what it is for. */
export interface QrPicture {
  url: string;
  label: string;
}

interface QrPreview {
  pictures: readonly QrPicture[];
  /** Goes along with a picture that has no label. */
  shareTitle: string;
}

/** Names the making of the shop's own code for `useActing`. */
export const SHOP_CODE = 'shop code';
/** The same for the codes of an entry. */
export const downloadOf = (codes: ScanTableItem) => `table codes ${tableCodesKey(codes)}`;
/** Fetches the pictures of codes and shows them: those that were asked for last. */
export function createQrPreview() {
  const store = createStore<{ shown?: QrPreview }>(() => ({}));
  const presses = createLatest();

  return {
    store,

    close(): void {
      presses.drop();
      store.setState({ shown: undefined });
    },

    /** `name` is what the page calls the entry. */
    async openTables(codes: ScanTableItem, name: string): Promise<void> {
      const { id } = codes;
      if (!id) {
        showTip('提示', '桌贴信息无效');
        return;
      }
      await open(downloadOf(codes), '下载失败', name, async () => {
        const answer = await scanTableQrCodeTable(id);
        if (!answer.success) return answer;
        // By now they may stand on other tables than the list says.
        const isNamed = answer.data.some(({ table_no }) => table_no);
        const entry = isNamed ? undefined : await entryWith(id);
        if (entry && !entry.success) return entry;
        const labels = labelsOf(answer.data, entry?.data);
        const data = answer.data.flatMap(({ pic: url }, index) =>
          url ? [{ url, label: labels[index] ?? '' }] : [],
        );
        return { success: true, data };
      });
    },

    openShop(): Promise<void> {
      return open(SHOP_CODE, '生成失败', '店铺点餐二维码', async () => {
        const answer = await scanTableQrCodeShop();
        if (!answer.success) return answer;
        return { success: true, data: answer.data ? [{ url: answer.data, label: '' }] : [] };
      });
    },
  };

  async function open(
    on: string,
    refused: string,
    shareTitle: string,
    fetch: () => Promise<ApiResult<QrPicture[]>>,
  ): Promise<void> {
    const isLastPress = presses.take();
    await act({
      on,
      async send() {
        const answer = await fetch();
        return answer.data?.length === 0 ? failure(refused) : answer;
      },
      refused,
      onDone(pictures = []) {
        if (isLastPress()) store.setState({ shown: { pictures, shareTitle } });
      },
    });
  }
}

/** An entry as it stands at the service now. */
export async function entryWith(id: string): Promise<ApiResult<ScanTableItem>> {
  const entries = await scanTableQrCodeList();
  if (!entries.success) return entries;
  const entry = entries.data.find((each) => each.id === id);
  return entry ? { success: true, data: entry } : failure('桌贴信息无效');
}
