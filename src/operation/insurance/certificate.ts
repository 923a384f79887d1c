import { createStore } from 'zustand/vanilla';
import { idIdentify } from '../../api/documents/recognition';
import { uploadImage } from '../../api/documents/uploadImage';
import {
  type ZsdConfig,
  zsdGetConfig,
  zsdGetLicense,
  zsdOpenCert,
} from '../../api/insurance/punctualArrival';
import { failure } from '../../net/answer';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { readingOf } from '../../ui/photos/PhotoCard';
import { createLatest } from '../../util/latest';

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

interface CertificateState {
  type: (typeof ZSD_CERTIFICATE_TYPES)[number]['code'];
  photoUrl: string;
  number: string;
  premium: (typeof PREMIUM_CHOICES)[number]['code'];
  config?: ZsdConfig;
}

/** The insurance is being switched on or off. */
export const SWITCHING = 'punctual arrival';

/** The photo is being uploaded; its reading follows. */
export const PHOTO = 'insured certificate';

export type Certificate = ReturnType<typeof createCertificate>;

/** With its certificate a shop is insured. */
export function createCertificate() {
  const store = createStore<CertificateState>(() => ({
    type: '3',
    photoUrl: '',
    number: '',
    premium: '0',
  }));
  const { getState, setState } = store;
  const photos = createLatest();

  return {
    store,
    change: (fields: Partial<CertificateState>) => setState(fields),
    load,
    addPhoto,
    choosePremium,
    submit,
  };

  /** Begins with the licence that the platform knows. A photo that is there already stays. */
  async function load(): Promise<void> {
    const isNewest = photos.take();
    const [licence, config] = await Promise.all([zsdGetLicense(), zsdGetConfig()]);
    if (config.success) setState({ config: config.data });
    const url = licence.data?.license;
    if (!url || getState().photoUrl || !isNewest()) return;
    setState({ photoUrl: url });
    const { data } = await idIdentify(url);
    if (data?.creditCode && isNewest() && !getState().number) {
      setState({ number: data.creditCode });
    }
  }

  async function addPhoto(uri: string): Promise<void> {
    const isNewest = photos.take();
    const isUploaded = await act({
      on: PHOTO,
      async send() {
        const { url, message } = await uploadImage(uri);
        return url ? { success: true, data: url } : failure(message || '上传失败');
      },
      refused: '上传失败',
      onDone: (photoUrl = '') => setState({ photoUrl }),
    });
    if (!isUploaded || !isNewest()) return;
    const { photoUrl, number } = getState();
    await act({
      on: readingOf(PHOTO),
      send: () => idIdentify(photoUrl),
      refused: '识别失败，请手动填写证件号',
      onDone(read) {
        // What was typed meanwhile stays.
        if (!read?.creditCode || getState().number !== number) return;
        setState({ number: read.creditCode });
        showTip('提示', '识别成功');
      },
    });
  }

  function choosePremium(premium: CertificateState['premium']): void {
    setState({ premium });
    const notice = getState().config?.desc;
    if (premium === '1' && notice) showTip(notice, '');
  }

  async function submit(onOpened: () => void): Promise<void> {
    const { type, photoUrl, premium } = getState();
    const number = getState().number.trim();
    if (!photoUrl.trim()) {
      showTip('提示', '请选择证件照片');
    } else if (!number) {
      showTip('提示', '请输入证件编号');
    } else {
      await act({
        on: SWITCHING,
        send: () =>
          zsdOpenCert({
            certificate_type: type,
            certificate_no: number,
            insurance_status: premium,
          }),
        refused: '开通失败',
        onDone: () => showTip('成功', '您已开通准时达服务', onOpened),
      });
    }
  }
}
