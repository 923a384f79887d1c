import { createStore } from 'zustand/vanilla';
import { getAccountInfo } from '../../api/accounts/account';
import {
  type ZsdDescriptionItem,
  type ZsdOrderRow,
  zsdAfterOpenDesc,
  zsdOpenClose,
  zsdOpenDesc,
  zsdOrderList,
} from '../../api/insurance/punctualArrival';
import { act } from '../../ui/act';
import { showCustomConfirm, showTip } from '../../ui/dialogs';
import { createRows } from '../../ui/lists/rows';
import type { PlainPage } from '../../ui/pages';
import { createLatest } from '../../util/latest';
import { readOperationAccount } from '../operationAccount';
import type { PanelHost } from '../operationPanel';
import { createCertificate, isInsured, SWITCHING } from './certificate';
import { createInsuranceDocuments } from './insuranceDocuments';

interface InsuranceState {
  /** What the insurance offers, or how it stands. */
  items: readonly ZsdDescriptionItem[];
  isLoading: boolean;
  hasFailed: boolean;
  /** The insured person's authorization is agreed to. */
  isAgreed: boolean;
}

export type Insurance = ReturnType<typeof createInsurance>;

export type InsurancePages = PlainPage<'main' | 'cert' | 'orderList'>;

export const insuredOrderKey = ({ orderCode = '' }: ZsdOrderRow) => orderCode;

/** 准时达: the shop's deliveries are insured against coming late. */
export function createInsurance({ account }: Pick<PanelHost, 'account'>) {
  const store = createStore<InsuranceState>(() => ({
    items: [],
    isLoading: false,
    hasFailed: false,
    isAgreed: false,
  }));
  const { setState } = store;
  const loads = createLatest();
  const documents = createInsuranceDocuments();
  const orders = createRows({
    fetch: zsdOrderList,
    toRow: (order: ZsdOrderRow) => order,
    keyOf: insuredOrderKey,
    failed: '投保明细加载失败',
  });

  return {
    store,
    account,
    certificate: createCertificate({ reload: load }),
    documents,
    orders,
    load,
    agree: (isAgreed: boolean) => setState({ isAgreed }),
    setOn,
    close,
  };

  async function load(): Promise<void> {
    const isNewest = loads.take();
    setState({ isLoading: true, hasFailed: false, isAgreed: false });
    const answer = await getAccountInfo();
    if (!isNewest()) return;
    if (answer.success) setOn(readOperationAccount(answer.data).isPunctualArrivalOn);
    const { isPunctualArrivalOn } = account.getState();
    const { success, data = [] } = await (isPunctualArrivalOn ? zsdAfterOpenDesc() : zsdOpenDesc());
    if (isNewest()) setState({ items: data, isLoading: false, hasFailed: !success });
  }

  function setOn(isPunctualArrivalOn: boolean): void {
    if (isPunctualArrivalOn === account.getState().isPunctualArrivalOn) return;
    account.setState({ isPunctualArrivalOn });
    setState({ items: [] });
  }

  function close(): void {
    const question = '是否确认关闭准时达？关闭后订单将不再享受超时赔付';
    showCustomConfirm('', question, '确认关闭', '不关闭了', undefined, () =>
      act({
        on: SWITCHING,
        button: 'off',
        send: zsdOpenClose,
        refused: '操作失败',
        wasDone: () => isInsured(false),
        onDone() {
          showTip('', '您已关闭准时达服务');
          setOn(false);
        },
        reload: load,
      }),
    );
  }
}
