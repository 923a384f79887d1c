import { getAccountInfo } from '../../api/accounts/account';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { resolveApplicantMp } from '../../api/accounts/accountRoles';
import {
  decorateInfoPickAddress,
  decorateInfoPickShopName,
  isWeakShopAddress,
  readDecorateProfile,
  type SettleDecorateInfo,
  urlsFromDecorateShopImageGroup,
} from '../../api/application/decorateInfo';
import {
  buildShopDecorateShopImagesFromCategories,
  postMerchantSettleDecorateSave,
  SHOP_IMAGE_CATEGORIES,
} from '../../api/application/decoration';
import { readAnswer } from '../../api/outcome';
import { asApiRecord, entriesOf } from '../../api/values';
import type { OrBlank } from '../../net/answer';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../../net/currentShop';
import { createLoad } from '../../records/load';
import { act } from '../../ui/act';
import { showRefusal } from '../../ui/dialogs';
import { createPrefilledForm } from '../../ui/forms/prefilledForm';
import { ensureOnboardingImageUrls } from '../../ui/onboardingKit/ensureOnboardingImageUrl';
import { toNumber } from '../../util/numbers';
import { isBlank, isCnMobile11, isRemoteHttpUrl, textOf } from '../../util/text';
import { typedMobile } from '../../util/typed';
import { wording } from '../../util/wording';
import { fetchDecoration, savePage, takeNewest } from './saving';

/** What customers see of a shop before they order. Pictures lie on this phone or on the web. */
export interface ShopProfile {
  name: string;
  /** On which customers call. */
  phone: string;
  address: string;
  /** Where the shop lies, as "121.474,31.230": longitude first, and as exact as it came. */
  point: string;
  avatar: string;
  /** By category, in the order in which customers look through them. */
  pictures: readonly (readonly string[])[];
}

const EMPTY: ShopProfile = {
  name: '',
  phone: '',
  address: '',
  point: '',
  avatar: '',
  pictures: SHOP_IMAGE_CATEGORIES.map(() => []),
};

/** Names the saves of the decoration for `useActing`. */
export const DECORATION = 'shop decoration';
const NOT_SAVED = '保存失败，请稍后重试';

/** The first page of the decoration: the shop's face, and where it lies. */
export function createShopProfile(mobileHint = '') {
  const { store, change, fill } = createPrefilledForm(EMPTY);
  const known = createLoad(findOut);
  /** The pictures as the platform had them last. */
  let stored: readonly (readonly string[])[] = EMPTY.pictures;
  /** Under which the platform keeps the decoration. No field shows it. */
  let accountMobile = firstMobile(mobileHint) ?? '';

  return { store, known, change, addPicture, removePicture, save };

  /** Without this answer nothing is saved: it would take the place of pictures that were never seen. */
  async function findOut(): Promise<OrBlank<true>> {
    const mobile = await resolveApplicantMp(mobileHint);
    if (!mobile.success) return mobile;
    const info = mobile.data ? await fetchDecoration(mobile.data) : undefined;
    if (info?.success) take(info.data);
    accountMobile ||= mobile.data ?? '';
    const answer = await getAccountInfo();
    if (answer.success) {
      const account = answer.data;
      const profile = store.getState();
      const { name, phone, address, point, avatar } = profileOfAccount(account);
      fill({
        name: isBlank(profile.name) ? name : undefined,
        phone: isBlank(profile.phone) ? phone : undefined,
        address: isBlank(profile.address) ? address : undefined,
        point: profile.point ? undefined : point,
        avatar: profile.avatar ? undefined : avatar,
      });
      accountMobile ||= textOf(account.mp);
    }
    return info ? readAnswer(info, () => true) : { success: true, data: true };
  }

  /** Takes what was not touched here, and of the pictures all that were neither added nor removed here. */
  function take(info: unknown): void {
    if (info === undefined) return;
    const record = asApiRecord(info);
    fill(profileOfInfo(record));
    const before = stored;
    stored = bucketsFromShopImages(record.shop_images) ?? EMPTY.pictures;
    stored.forEach((urls, category) => {
      const known = before[category] ?? [];
      changePictures(category, (uris) => [
        ...urls.filter((url) => uris.includes(url) || !known.includes(url)),
        ...uris.filter((uri) => !known.includes(uri) && !urls.includes(uri)),
      ]);
    });
  }

  function addPicture(category: number, uri: string): void {
    changePictures(category, (uris) => [...new Set([...uris, uri])]);
  }

  function removePicture(category: number, uri: string): void {
    changePictures(category, (uris) => uris.filter((other) => other !== uri));
  }

  function changePictures(category: number, next: (uris: readonly string[]) => string[]): void {
    const { pictures } = store.getState();
    change({ pictures: pictures.map((uris, each) => (each === category ? next(uris) : uris)) });
  }

  /** Calls back with the mobile under which the shop was saved, and waits for what that leads to. */
  async function save(onSaved: (mobile: string) => unknown): Promise<void> {
    const profile = store.getState();
    const mp = firstMobile(accountMobile, mobileHint, profile.phone);
    const fault = mp ? faultOf(profile) : '未获取到有效登录手机号，请稍后重试或联系客服';
    if (!mp || fault) {
      showRefusal('保存失败', fault);
      return;
    }
    await savePage(async () => {
      // A save replaces all that there is, also what another phone has changed meanwhile.
      if (!(await takeNewest(mp, take)) || !(await send(mp, store.getState()))) return;
      // The first save may have made the shop.
      await rememberShopOf(postMerchantSettleDecorateInfo(mp));
      await onSaved(mp);
    });
  }

  async function send(mp: string, profile: ShopProfile): Promise<boolean> {
    const avatar = await ensureOnboardingImageUrls([profile.avatar]);
    if (!avatar) return false;
    const pictures: string[][] = [];
    for (const uris of profile.pictures) {
      const urls = await ensureOnboardingImageUrls(uris);
      if (!urls) return false;
      pictures.push([...new Set(urls)]);
    }
    const [longitude, latitude] = profile.point.split(',');
    return act({
      on: DECORATION,
      send: () =>
        postMerchantSettleDecorateSave({
          mp,
          shop_name: profile.name.trim(),
          service_tel: typedMobile(profile.phone),
          login_account: mp,
          address: profile.address.trim(),
          pic: avatar[0],
          shop_images: buildShopDecorateShopImagesFromCategories(pictures),
          longitude,
          latitude,
        }),
      refused: NOT_SAVED,
      unsure: '网络异常，请重试',
    });
  }
}

function firstMobile(...candidates: unknown[]): string | undefined {
  return candidates.map((candidate) => typedMobile(textOf(candidate))).find(isCnMobile11);
}

function faultOf(profile: ShopProfile): string | undefined {
  const { name, phone, address, point, avatar, pictures } = profile;
  if (name.trim().length < 2) return '请填写店铺名称（至少2个字）';
  if (!isCnMobile11(typedMobile(phone))) return '请填写正确的11位商家联系电话';
  if (isWeakShopAddress(address)) return '请填写完整、真实的店铺地址';
  if (!avatar) return '请上传店铺门头图';
  if (!point) {
    const note = wording('（需有经纬度，与接口 longitude/latitude 一致）', '');
    return `请在地图上选择店铺位置${note}`;
  }
  if (pictures.every((uris) => uris.length === 0)) {
    return '请至少在门面、大堂、内部环境、其他任一分类下上传一张照片';
  }
  return undefined;
}

function profileOfInfo(info: SettleDecorateInfo): Partial<ShopProfile> {
  const { service_tel, pic, longitude, latitude } = readDecorateProfile(info);
  return {
    name: decorateInfoPickShopName(info) || undefined,
    phone: service_tel || undefined,
    address: decorateInfoPickAddress(info) || undefined,
    point: pointOf(longitude, latitude),
    avatar: pictureOnWeb(pic),
  };
}

function profileOfAccount(account: AccountInfo): Partial<ShopProfile> {
  const { shop_name, service_tel, address, pic, longitude, latitude } = account;
  return {
    name: shop_name,
    phone: service_tel,
    address,
    point: pointOf(longitude, latitude),
    avatar: pictureOnWeb(pic),
  };
}

function pointOf(longitude?: string, latitude?: string): string | undefined {
  const texts = [longitude, latitude];
  return texts.map(toNumber).includes(undefined) ? undefined : texts.join();
}

function pictureOnWeb(address = ''): string | undefined {
  return isRemoteHttpUrl(address) ? address.trim() : undefined;
}

/** The stored pictures by category; nothing where there are none. */
export function bucketsFromShopImages(groups: unknown): string[][] | undefined {
  const buckets: string[][] = SHOP_IMAGE_CATEGORIES.map(() => []);
  for (const group of entriesOf(groups)) {
    const title = textOf(asApiRecord(group).title);
    buckets[tabIndexForShopImageTitle(title)]?.push(
      ...urlsFromDecorateShopImageGroup(group, ['url', 'pic', 'src', 'image_url', 'imageUrl']),
    );
  }
  return buckets.some((urls) => urls.length > 0) ? buckets : undefined;
}

/** Older groups have titles like "门面照". What fits nowhere stands under the last category. */
function tabIndexForShopImageTitle(title: string): number {
  const index = ['门面', '大堂', '内部'].findIndex((word) => title.includes(word));
  return index === -1 ? SHOP_IMAGE_CATEGORIES.length - 1 : index;
}
