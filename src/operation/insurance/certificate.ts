import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { identifyCertificateByUrl } from '../../api/documents/recognition';
import {
  type ZsdConfig,
  zsdGetConfig,
  zsdGetLicense,
  zsdOpenCert,
} from '../../api/insurance/punctualArrival';
import { type ApiFailure, failure } from '../../net/answer';
import { accountHas, changeAccount } from '../../shop/account';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { isFromBefore } from '../../ui/photos/photo';
import { typedCode } from '../../util/typed';

export const ZSD_CERTIFICATE_TYPES = [
  { code: '1', name: '组织机构代码证' },
  { code: '2', name: '税务登记证' },
  { code: '3', name: '统一社会信用代码' },
  { code: '4', name: '工商营业执照号' },
  { code: '99', name: '其他' },
] as const;

/** Whether customers bear the premium. */
export const PREMIUM_CHOICES = [
  { code: '0', name: '否' },
  { code: '1', name: '是' },
] as const;

export const WHO_PAYS = '请选择顾客是否承担保费';

interface CertificateState {
  type: (typeof ZSD_CERTIFICATE_TYPES)[number]['code'];
  number: string;
  premium: (typeof PREMIUM_CHOICES)[number]['code'];
  config?: ZsdConfig;
}

/** The insurance is being switched on or off. */
export const SWITCHING = 'punctual arrival';

export function isInsured(shop?: AccountInfo): boolean {
  return shop?.punctual_arrive === '1';
}

/** With its certificate a shop is insured. */
export function createCertificate({
  onInsured,
  reload,
}: {
  onInsured: () => void;
  reload: () => unknown;
}) {
  const store = createStore<CertificateState>(() => ({
    type: '3',
    number: '',
    premium: '0',
  }));
  const { getState, setState } = store;
  /** What was read from the licence that the platform knows. */
  let numberOnFile = '';
  const photo = createDocument({
    kind: 'business',
    fields: getState,
    onRead({ number }) {
      if (!number) return;
      setState({ number });
      showTip('提示', '识别成功');
    },
    unread: '识别失败，请手动填写证件号',
  });

  return {
    store,
    change: (fields: Partial<CertificateState>) => setState(fields),
    photo,
    load,
    choosePremium,
    submit,
  };

  /** Begins with the licence that the platform knows now. What was picked or typed here stays. */
  async function load(): Promise<void> {
    const isNewest = photo.watch();
    const [licence, config] = await Promise.all([zsdGetLicense(), zsdGetConfig()]);
    if (config.success) setState({ config: config.data });
    const url = licence.data?.license;
    const shown = photo.store.getState();
    if (!url || (shown.photo && !isFromBefore(shown)) || !isNewest()) return;
    photo.know(url);
    const isStillShown = photo.watch();
    const { data } = await identifyCertificateByUrl(url, 'business');
    const isTyped = !['', numberOnFile].includes(getState().number);
    if (!data?.number || !isStillShown() || isTyped) return;
    numberOnFile = data.number;
    setState({ number: data.number });
  }

  function choosePremium(premium: CertificateState['premium']): void {
    setState({ premium });
    const notice = getState().config?.desc;
    if (premium === '1' && notice) showTip(notice, '');
  }

  /** Nobody agrees to pay the premium without having been asked: the question may not have come. */
  async function askWhoPays(): Promise<ApiFailure | undefined> {
    if (getState().config) return undefined;
    const { data, kind, message } = await zsdGetConfig();
    if (kind) return failure(message);
    // Where the service refuses to say whether customers may pay, the merchant chooses all the same.
    const config = data ?? { is_show: true };
    setState({ config });
    return config.is_show ? failure(WHO_PAYS) : undefined;
  }

  function fault(): string | undefined {
    if (!photo.store.getState().photo) return '请选择证件照片';
    return typedCode(getState().number) ? undefined : '请输入证件编号';
  }

  async function submit(onOpened: () => void): Promise<void> {
    const { type, premium } = getState();
    const number = typedCode(getState().number);
    await act({
      on: SWITCHING,
      fault: fault(),
      send: async () =>
        (await askWhoPays()) ??
        zsdOpenCert({
          certificate_type: type,
          certificate_no: number,
          insurance_status: premium,
        }),
      refused: '开通失败',
      about: '准时达',
      wanted: `${type} ${number} ${premium}`,
      wasDone: () => accountHas(isInsured),
      reload,
      onDone() {
        changeAccount({ punctual_arrive: '1' });
        onInsured();
        showTip('成功', '您已开通准时达服务', onOpened);
      },
    });
  }
}
