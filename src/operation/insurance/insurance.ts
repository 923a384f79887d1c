/*
 * Builds the model behind the insurance panel: a store for the agreement, and beside it the
 * description, the certificate, the documents and the rows of insured orders. `load` begins with
 * the agreement withdrawn and the description read anew, and that read waits for the shop's
 * account, which decides between two requests. When the insurance goes on or off, the description
 * is cleared, since it was written for the other state.
 */
import { createStore } from 'zustand/vanilla';
import {
  type ZsdDescriptionItem,
  zsdAfterOpenDesc,
  zsdOpenClose,
  zsdOpenDesc,
  zsdOrderList,
} from '../../api/insurance/punctualArrival';
import { readAnswer } from '../../api/outcome';
import { type ApiResult, noAnswer } from '../../net/answer';
import { createLoad } from '../../records/load';
import { keyedRows } from '../../records/rowKeys';
import { createRows } from '../../records/rows';
import { account, accountHas, changeAccount } from '../../shop/account';
import { act } from '../../ui/act';
import { showCustomConfirm, showTip } from '../../ui/dialogs';
import type { PlainPage } from '../../ui/pages';
import { createCertificate, isInsured, SWITCHING } from './certificate';
import { createInsuranceDocuments } from './insuranceDocuments';

export type Insurance = ReturnType<typeof createInsurance>;

export type InsurancePages = PlainPage<'main' | 'cert' | 'orderList'>;

/** 准时达: the shop's deliveries are insured against coming late. */
export function createInsurance() {
  /** Whether the insured person's authorization is agreed to. */
  const store = createStore(() => ({ isAgreed: false }));
  const description = createLoad(readDescription);
  const documents = createInsuranceDocuments();
  const orders = createRows({
    ...keyedRows({
      fetch: zsdOrderList,
      contentOf: JSON.stringify,
      idOf: ({ orderCode }) => orderCode,
    }),
    // The key goes into the row itself, beside the order's own fields, so whoever draws the row
    // has both.
    toRow: ({ row, key }) => ({ ...row, key }),
    failed: '投保明细加载失败',
  });

  return {
    store,
    description,
    certificate: createCertificate({ onInsured: description.clear, reload: load }),
    documents,
    orders,
    load,
    agree: (isAgreed: boolean) => store.setState({ isAgreed }),
    close,
  };

  function load(): void {
    // An agreement does not outlive a load. It has to be given again, also after a reload that
    // followed on switching.
    store.setState({ isAgreed: false });
    void description.load();
  }

  function close(): void {
    const question = '是否确认关闭准时达？关闭后订单将不再享受超时赔付';
    showCustomConfirm('', question, '确认关闭', '不关闭了', undefined, () =>
      act({
        on: SWITCHING,
        send: zsdOpenClose,
        refused: '操作失败',
        verb: '关闭',
        about: '准时达',
        wanted: false,
        wasDone: () => accountHas((shop) => !isInsured(shop)),
        onDone() {
          showTip('', '您已关闭准时达服务');
          changeAccount({ punctual_arrive: '0' });
          // It speaks of a shop that is insured.
          description.clear();
        },
        reload: load,
      }),
    );
  }
}

interface InsuranceDescription {
  isOn: boolean;
  items: readonly ZsdDescriptionItem[];
}

/** What the insurance offers or, once it is on, how it stands. */
async function readDescription(): Promise<ApiResult<InsuranceDescription>> {
  await account.load();
  // The default gives an answer to return when the account holds neither a shop nor a failure.
  const { data: shop, failure = noAnswer('') } = account.store.getState();
  if (!shop) return failure;
  const isOn = isInsured(shop);
  // `isOn` travels with the items because the same look at the account chose the request. A page
  // thus can't pair the offer with the state of an insured shop.
  return readAnswer(await (isOn ? zsdAfterOpenDesc() : zsdOpenDesc()), (items) => ({
    isOn,
    items,
  }));
}
