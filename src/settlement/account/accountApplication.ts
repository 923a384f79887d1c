import { createStore } from 'zustand/vanilla';
import type { DocumentFields } from '../../api/documents/documentFields';
import {
  bindKqCenterSubmit,
  type FinanceModel,
  fetchCommercialInfoCenter,
  getFinance,
} from '../../api/settlement/settlementAccount';
import { patchStoreOpeningProgress } from '../../session/storeOpeningProgress';
import { account } from '../../shop/account';
import { createBankChoice } from '../../shop/bank/bankChoice';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createPhoto, type Photo, type UploadedPhoto } from '../../ui/photos/photo';
import { createLatest } from '../../util/latest';
import { quietly } from '../../util/quietly';
import { fillIn, type Known } from './fillIn';
import { isUnderReview } from './kuaiqianProgress';
import {
  type KuaiqianSettleForm,
  NEW_FORM,
  PHOTOS,
  type PhotoName,
  type TextField,
} from './settleForm';
import { buildKuaiqianSubmitPayload } from './submitPayload';
import { uploadPhoto } from './uploadPhoto';

export type AccountApplication = ReturnType<typeof createAccountApplication>;

interface ApplicationState {
  form: KuaiqianSettleForm;
  /** What came from earlier applications, or from a photo. */
  synced: ReadonlySet<TextField>;
  /** What the platform knows is on its way; nobody types meanwhile. */
  isLoading: boolean;
  /** It did not come, and would have to be typed anew. */
  hasFailed: boolean;
  /** So many photos are on their way. */
  uploads: number;
}

/** Names the submission for `useActing`. */
export const SUBMISSION = 'settlement account application';

/** A shop's application for the account through which it is paid. */
export function createAccountApplication() {
  const store = createStore<ApplicationState>(() => ({
    form: NEW_FORM,
    synced: new Set(),
    isLoading: true,
    hasFailed: false,
    uploads: 0,
  }));
  const { getState, setState } = store;
  const loads = createLatest();
  let isFilledIn = false;

  const bank = createBankChoice({
    bankId: () => getState().form.bank_id,
    change: ({ bank_no: _, ...place }) => change(place),
    withoutBank: '请先选择开户银行',
  });

  const photos = Object.fromEntries(
    (Object.keys(PHOTOS) as PhotoName[]).map((name) => [name, photoOf(name)]),
  ) as Record<PhotoName, Photo>;

  return {
    store,
    photos,
    bank,
    load,
    change,
    chooseAccountType,
    addPhoto,
    submit,
  };

  function change(fields: Partial<KuaiqianSettleForm>): void {
    setState(({ form }) => ({ form: { ...form, ...fields } }));
  }

  /** Fills in what the platform knows already. What the merchant wrote before stays. */
  async function load(): Promise<void> {
    if (isFilledIn) return;
    const isNewest = loads.take();
    setState({ isLoading: true });
    const [info, finance] = await Promise.all([fetchCommercialInfoCenter(), getFinance()]);
    if (!isNewest()) return;
    if (info.success) {
      const { settleAccType = '', ...known } = info.data;
      fill(known, MARKED);
      if (PERSONAL_ACCOUNT.includes(settleAccType)) change({ isPublicAccount: false });
    }
    if (finance.success) fill(bankOf(finance.data));

    const merchant = await account.load();
    if (!isNewest()) return;
    if (merchant) {
      const { mp, shop_name, address, province_id, city_id, district_id } = merchant;
      const shop = {
        inDoorName: shop_name,
        inDoorAddress: address,
        inDoorProvince: province_id,
        inDoorCity: city_id,
        inDoorArea: district_id,
      };
      fill({ mobile: mp });
      fill(shop, MARKED);
      void bank.banks.refresh();
    }
    isFilledIn = info.success;
    setState({ isLoading: false, hasFailed: !info.success });
  }

  /** Marks those of the fields that now show what the platform knows. */
  function fill(known: Known, marked: readonly TextField[] = []): void {
    const form = fillIn(getState().form, known);
    const found = marked.filter((name) => known[name] && form[name] === known[name]);
    setState(({ synced }) => ({ form, synced: new Set([...synced, ...found]) }));
  }

  function chooseAccountType(isPublicAccount: boolean): void {
    if (isPublicAccount === getState().form.isPublicAccount) return;
    const withoutAuth = { personalSettleAuth: '', personalSettleAuthFssId: '' };
    change({ isPublicAccount, ...(isPublicAccount && withoutAuth) });
  }

  async function addPhoto(name: PhotoName, uri: string): Promise<void> {
    setState(({ uploads }) => ({ uploads: uploads + 1 }));
    await photos[name].add(uri);
    setState(({ uploads }) => ({ uploads: uploads - 1 }));
  }

  function photoOf(name: PhotoName): Photo {
    const { url, fileId, isForFirm } = PHOTOS[name];
    const photo = {
      upload: (uri: string) => uploadPhoto(uri, isForFirm),
      onSent: (sent: UploadedPhoto) => change({ [url]: sent.url, [fileId]: sent.fileId }),
    };
    if (name !== 'idFront' && name !== 'idBack') return createPhoto(photo);
    return createDocument({
      ...photo,
      kind: name,
      fields() {
        const { idCardName, idCardNumber, idCardBeginDate, idCardExpireDate } = getState().form;
        return {
          holder: idCardName,
          number: idCardNumber,
          begin: idCardBeginDate,
          end: idCardExpireDate,
        };
      },
      onRead: fillInCard,
      unread: '身份证识别未成功，请手动填写证件信息',
    });
  }

  function fillInCard({ holder, number, begin, end }: Partial<DocumentFields>): void {
    const card = {
      idCardName: holder,
      idCardNumber: number,
      idCardBeginDate: begin,
      idCardExpireDate: end,
    };
    const read = Object.fromEntries(Object.entries(card).filter(([, text]) => text));
    const { form, synced } = getState();
    change({ ...read, legalName: form.legalName.trim() ? form.legalName : (holder ?? '') });
    setState({ synced: new Set([...synced, ...(Object.keys(read) as TextField[])]) });
  }

  /** Calls back once the application was accepted. */
  function submit(onAccepted: () => void): Promise<boolean> {
    const { form } = getState();
    return act({
      on: SUBMISSION,
      send: async () => bindKqCenterSubmit(await buildKuaiqianSubmitPayload(form)),
      refused: '提交失败',
      about: '结算账户',
      wasDone: isUnderReview,
      onDone() {
        quietly(() => patchStoreOpeningProgress({ settlement: true }));
        showTip('', '提交成功，请留意审核与签约通知');
        onAccepted();
      },
    });
  }
}

/** The fields that say where they come from. */
const MARKED: readonly TextField[] = [
  ...(['pay_name', 'pay_mp', 'merchantName', 'legalName', 'idCardName', 'idCardNumber'] as const),
  ...(['idCardBeginDate', 'idCardExpireDate', 'idCardPerson', 'businessRegno'] as const),
  ...(['licensePic', 'inDoorName', 'inDoorProvince', 'inDoorAddress'] as const),
];

const PERSONAL_ACCOUNT = ['1', '2'];

/** Not the number: it may be that of the branch. */
function bankOf({
  account_type: _type,
  bank_account_encryption: _card,
  bank_no: _number,
  ...bank
}: FinanceModel): Known {
  return bank;
}
