import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { getAccountInfo } from './accounts/account';
import { todoOrderList } from './orders/orders';
import { refundDetailInfo } from './orders/refunds';
import { fetchMerchantNoticeDetail, fetchMerchantNoticeList } from './push/notices';
import { scanTableQrCodeList } from './shop/tableCodes';
import { supplierGoods } from './statistics/businessStatistics';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const notices = () => fetchMerchantNoticeList({ pn: 1, ps: 20 });

test.each<[name: string, ask: () => Promise<unknown>, path: string, answer: object, data: unknown]>(
  [
    [
      'a flag may be a word',
      notices,
      PATHS.noticeList,
      {
        err: 0,
        data: {
          page_list: [
            { id: 1, isRead: true },
            { id: 2, isRead: false },
          ],
        },
      },
      { page_list: [{ is_read: 1 }, { is_read: 0 }] },
    ],
    [
      'a record may stand beside the result',
      () => fetchMerchantNoticeDetail(5),
      `${PATHS.noticeDetail}5`,
      { err: 0, msg: 'ok', notice_id: 5, title: '春节放假', content: '<p>2月6日起</p>' },
      { notice_id: 5, title: '春节放假', content: '<p>2月6日起</p>' },
    ],
    [
      'a page without rows is no row',
      scanTableQrCodeList,
      PATHS.scanTableQrCodeList,
      { flag: 1, data: { list: null, total: 0 } },
      [],
    ],
  ],
)('%s', async (_, ask, path, answer, data) => {
  simulator.next({ path, answer });
  expect(await ask()).toMatchObject({ success: true, data });
});

test.each([
  [() => fetchMerchantNoticeDetail(5), `${PATHS.noticeDetail}5`],
  [() => refundDetailInfo('1'), PATHS.refundDetailInfo],
  [() => getAccountInfo(), PATHS.accountInfo],
])('an answer that says nothing but how it went is no record', async (ask, path) => {
  simulator.next({ path, answer: { flag: 1, err: 0, msg: 'ok', data: null, costMs: 12 } });
  expect(await ask()).toMatchObject({ success: false, message: '加载失败，请重试' });
});

test.each([
  [todoOrderList, PATHS.todoOrderList],
  [supplierGoods, PATHS.supplierGoods],
])(
  'a page that does not say how many rows there are is not taken for all of them',
  async (ask, path) => {
    simulator.next({ path, answer: { flag: 1, data: { list: [{ order_id: 1 }] } } });
    expect(await ask({})).toMatchObject({ data: [{}], total: undefined });
  },
);
