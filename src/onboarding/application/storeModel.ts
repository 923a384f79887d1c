import { createStore } from 'zustand/vanilla';
import { showTip } from '../../ui/dialogs';
import { ensureOnboardingImageUrls } from '../../ui/onboardingKit/ensureOnboardingImageUrl';
import { isCnMobile11 } from '../../util/text';
import { typedMobile } from '../../util/typed';
import { MOST_FACADE_PHOTOS } from './draft';

/** The store as its step gives it. */
export interface StoreResult {
  name: string;
  addr: string;
  tel: string;
  /** The addresses of the photos, as the text of a JSON list. */
  picList: string;
}

interface StoreState {
  name: string;
  address: string;
  phone: string;
  /** Before the applicant has done anything about the phone, nobody complains of it. */
  isPhoneTouched: boolean;
  photos: string[];
  isUploading: boolean;
}

interface StoreInputs {
  defaultName: string;
  defaultAddress: string;
  defaultTel: string;
  defaultFacadeUris: readonly string[];
  onNext: (store: StoreResult) => Promise<unknown>;
}

/** The store that somebody applies for: its name, address and phone, and photos of its front. */
export function createStoreModel(inputs: StoreInputs) {
  const store = createStore<StoreState>(() => ({
    name: inputs.defaultName,
    address: inputs.defaultAddress,
    phone: inputs.defaultTel,
    isPhoneTouched: false,
    photos: upToMost(inputs.defaultFacadeUris),
    isUploading: false,
  }));
  const { getState, setState } = store;

  return {
    store,
    typeName: (name: string) => setState({ name }),
    typeAddress: (address: string) => setState({ address }),
    typePhone: (text: string) => setState({ phone: text, isPhoneTouched: true }),
    addPhotos: (uris: string[]) =>
      setState(({ photos }) => ({ photos: upToMost([...photos, ...uris]) })),
    removePhoto: (uri: string) =>
      setState(({ photos }) => ({ photos: photos.filter((photo) => photo !== uri) })),
    submit,
  };

  async function submit(): Promise<void> {
    if (getState().isUploading) return;
    setState({ isPhoneTouched: true });
    const { name, address, photos } = getState();
    const phone = typedMobile(getState().phone);
    if (!name.trim()) return showTip('提示', '请填写门店名称');
    if (!address.trim()) return showTip('提示', '请填写门店地址');
    // The field itself says what is wrong with the phone.
    if (!isCnMobile11(phone)) return;
    if (photos.length === 0) return showTip('提示', '请至少上传 1 张门头实景照');

    setState({ isUploading: true });
    const urls = await ensureOnboardingImageUrls(photos);
    if (urls) {
      await inputs.onNext({
        name: name.trim(),
        addr: address.trim(),
        tel: phone,
        picList: JSON.stringify(urls),
      });
    }
    setState({ isUploading: false });
  }
}

/** What is wrong with the phone of a store, if anything. */
export function phoneErrorOf({
  phone,
  isPhoneTouched,
}: Pick<StoreState, 'phone' | 'isPhoneTouched'>): string | undefined {
  const typed = typedMobile(phone);
  if (!isPhoneTouched || isCnMobile11(typed)) return undefined;
  if (!typed) return '请填写门店联系电话';
  return typed.length === 11
    ? '请输入有效的中国大陆手机号（1 开头的 11 位）'
    : `请输入 11 位中国大陆手机号（当前 ${typed.length} 位）`;
}

function upToMost(photos: readonly string[]): string[] {
  return [...new Set(photos)].slice(0, MOST_FACADE_PHOTOS);
}
