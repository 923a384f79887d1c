import { createStore } from 'zustand/vanilla';
import type { DocumentFields } from '../../api/documents/documentFields';
import type { CommercialInfo } from '../../api/settlement/commercialInfo';
import {
  bindKqCenterSubmit,
  type FinanceModel,
  fetchCommercialInfoCenter,
  getFinance,
} from '../../api/settlement/settlementAccount';
import { type ApiFailure, type ApiResult, noAnswer } from '../../net/answer';
import { createNewcomers } from '../../records/newcomers';
import { patchStoreOpeningProgress } from '../../session/storeOpeningProgress';
import { account } from '../../shop/account';
import { createBankChoice } from '../../shop/bank/bankChoice';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createPhoto, type Photo } from '../../ui/photos/photo';
import { createLatest } from '../../util/latest';
import { together } from '../../util/together';
import { typedBankAccount } from '../../util/typed';
import { fillIn, type Known } from './fillIn';
import { countMissing } from './formComplete';
import { findUnderReview } from './kuaiqianProgress';
import {
  type KuaiqianSettleForm,
  NEW_FORM,
  PHOTO_NAMES,
  PHOTOS,
  type PhotoFields,
  type PhotoName,
  type TextField,
} from './settleForm';
import { buildKuaiqianSubmitPayload } from './submitPayload';
import { uploadForFirm } from './uploadForFirm';

export type AccountApplication = ReturnType<typeof createAccountApplication>;

interface ApplicationState {
  form: KuaiqianSettleForm;
  /** What came from earlier applications, or from a photo. */
  synced: ReadonlySet<TextField | PhotoName>;
  /** What the platform knows is on its way; nobody types meanwhile. */
  isLoading: boolean;
  /** Why some of it did not come, and would have to be typed anew. */
  failure?: ApiFailure;
  /** The platform has it: the form that is open now leads on. */
  isAccepted: boolean;
}

/** Names the submission for `useActing`. */
export const SUBMISSION = 'settlement account application';

/** A shop's application for the account through which it is paid. */
export function createAccountApplication() {
  const store = createStore<ApplicationState>(() => ({
    form: NEW_FORM,
    synced: new Set(),
    isLoading: true,
    isAccepted: false,
  }));
  const { getState, setState } = store;
  const loads = createLatest();
  /** The merchant said to whom the account belongs: no late answer says otherwise. */
  let isTypeChosen = false;
  /** What the photographed sides of a card gave. */
  const given: Partial<Record<PhotoName, Partial<KuaiqianSettleForm>>> = {};
  /** Who knows something of the merchant, the surest first. Each is asked until it has answered. */
  let sources = [askInfoCentre, askBankAccount, askAccount];

  const bank = createBankChoice({
    bankId: () => getState().form.bank_id,
    change: ({ bank_no: _, ...place }) => change(place),
    withoutBank: '请先选择开户银行',
  });

  const names = Object.keys(PHOTOS) as PhotoName[];
  const photos = Object.fromEntries(names.map((name) => [name, photoOf(name)])) as Record<
    PhotoName,
    Photo
  >;

  return {
    store,
    photos,
    bank,
    load,
    change,
    submit,
    /** How much of what the payment firm asks for is still missing. */
    countMissing() {
      const { form } = getState();
      const lacksDistrict = bank.store.getState().lacksDistrict && !form.bank_area_code;
      return countMissing(form, (name) => photos[name].store.getState()) + Number(lacksDistrict);
    },
    /** Calls back whenever anything of it changes. */
    watch: (onChange: () => void) =>
      together(
        store.subscribe(onChange),
        ...names.map((name) => photos[name].store.subscribe(onChange)),
      ),
  };

  function change(fields: Partial<KuaiqianSettleForm>): void {
    isTypeChosen ||= 'isPublicAccount' in fields;
    setState(({ form }) => ({ form: { ...form, ...fields } }));
  }

  /** Fills in what the platform knows already. What the merchant wrote before stays. */
  async function load(): Promise<void> {
    if (sources.length === 0) return;
    const isNewest = loads.take();
    setState({ isLoading: true });
    const asked = sources;
    const answers = await Promise.all(asked.map((ask) => ask()));
    if (!isNewest()) return;
    for (const answer of answers) if (typeof answer === 'function') answer();
    sources = asked.filter((_, index) => typeof answers[index] !== 'function');
    const failure = answers.find((answer) => typeof answer !== 'function');
    setState({ isLoading: false, failure });
  }

  async function askInfoCentre() {
    const answer = await fetchCommercialInfoCenter();
    if (!answer.success) return answer;
    const { settleAccType = '', ...known } = answer.data;
    return () => {
      fill(known, MARKED);
      fillPhotos(known);
      if (!isTypeChosen && PERSONAL_ACCOUNT.includes(settleAccType))
        change({ isPublicAccount: false });
    };
  }

  async function askBankAccount() {
    const answer = await getFinance();
    return answer.success ? () => fill(bankOf(answer.data)) : answer;
  }

  async function askAccount() {
    const merchant = await account.load();
    if (!merchant) return account.store.getState().failure ?? noAnswer('');
    const { mp, shop_name, address, province_id, city_id, district_id } = merchant;
    const shop = {
      inDoorName: shop_name,
      inDoorAddress: address,
      inDoorProvince: province_id,
      inDoorCity: city_id,
      inDoorArea: district_id,
    };
    return () => {
      fill({ mobile: mp });
      fill(shop, MARKED);
      void bank.banks.loadFromTop();
    };
  }

  /** Marks those of the fields that now show what the platform knows. */
  function fill(known: Known, marked: readonly TextField[] = []): void {
    const form = fillIn(getState().form, known);
    setState({ form });
    mark(marked.filter((name) => known[name] && form[name] === known[name]));
  }

  function fillPhotos(known: CommercialInfo): void {
    for (const name of names) {
      const { photo, fileId } = photos[name].store.getState();
      const { [PHOTOS[name].url]: url = '', [PHOTOS[name].fileId]: id } = known;
      if (photo || fileId) continue;
      photos[name].know(url, id);
      if (url && MARKED_PHOTOS.includes(name)) mark([name]);
    }
  }

  function mark(found: readonly (TextField | PhotoName)[]): void {
    setState(({ synced }) => ({ synced: new Set([...synced, ...found]) }));
  }

  function photoOf(name: PhotoName): Photo {
    const photo = PHOTOS[name].isForFirm ? { upload: uploadForFirm } : {};
    if (name !== 'idFront' && name !== 'idBack') return createPhoto(photo);
    const side = createDocument({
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
      onRead: (fields) => fillInCard(name, fields),
      unread: '身份证识别未成功，请手动填写证件信息',
    });
    return {
      ...side,
      add(uri) {
        forgetCard(name);
        return side.add(uri);
      },
    };
  }

  /** Another card comes: nothing that somebody else's gave is sent with it, also if it can't be read. */
  function forgetCard(side: PhotoName): void {
    const { form } = getState();
    const stale = Object.entries(given[side] ?? {}).filter(
      ([name, text]) => form[name as TextField] === text,
    );
    change(Object.fromEntries(stale.map(([name]) => [name, ''])));
  }

  function fillInCard(
    side: PhotoName,
    { holder, number, begin, end }: Partial<DocumentFields>,
  ): void {
    const card = {
      idCardName: holder,
      idCardNumber: number,
      idCardBeginDate: begin,
      idCardExpireDate: end,
    };
    const read = Object.fromEntries(Object.entries(card).filter(([, text]) => text));
    const isNameless = !getState().form.legalName.trim();
    given[side] = { ...read, ...(holder && isNameless && { legalName: holder }) };
    change(given[side]);
    mark(Object.keys(read) as TextField[]);
  }

  /** All at once: whoever photographed both sides of a card anew hears but once that they were read. */
  async function uploadPhotos(isPublicAccount: boolean): Promise<ApiResult<PhotoFields>> {
    const wanted = names.filter((name) => name !== 'personalAuth' || !isPublicAccount);
    const uploads = await Promise.all(
      wanted.map(async (name) => ({ name, sent: await photos[name].upload() })),
    );
    const fields: PhotoFields = {};
    for (const { name, sent } of uploads) {
      if (!sent.success) return { ...sent, message: `${PHOTO_NAMES[name]}：${sent.message}` };
      const { url, fileId } = PHOTOS[name];
      Object.assign(fields, { [url]: sent.data.url, [fileId]: sent.data.fileId });
    }
    return { success: true, data: fields };
  }

  function submit(): Promise<boolean> {
    const { form } = getState();
    // An application that waited before came from another phone.
    const applications = createNewcomers(findUnderReview, ({ title }) => title);
    return act<unknown>({
      on: SUBMISSION,
      async send() {
        const sent = await uploadPhotos(form.isPublicAccount);
        if (!sent.success) return sent;
        const payload = await buildKuaiqianSubmitPayload(form, sent.data);
        return applications.sendAfterLook(() => bindKqCenterSubmit(payload));
      },
      refused: '提交失败',
      about: '结算账户',
      wasMade: async () => (await isFor(form.pay_account)) && applications.find(() => true),
      onDone() {
        void patchStoreOpeningProgress({ settlement: true });
        showTip('', '提交成功，请留意审核与签约通知');
        setState({ isAccepted: true });
      },
    });
  }
}

/** Where the platform knows of another card than this, the application came from another phone. */
async function isFor(card: string): Promise<boolean> {
  const { data } = await fetchCommercialInfoCenter();
  const known = typedBankAccount(data?.pay_account ?? '');
  return !known || known === typedBankAccount(card);
}

/** The fields that say where they come from. */
const MARKED: readonly TextField[] = [
  ...(['pay_name', 'pay_mp', 'merchantName', 'legalName', 'idCardName', 'idCardNumber'] as const),
  ...(['idCardBeginDate', 'idCardExpireDate', 'businessRegno'] as const),
  ...(['inDoorName', 'inDoorProvince', 'inDoorAddress'] as const),
];

const MARKED_PHOTOS: readonly PhotoName[] = ['idFront', 'licence'];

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
