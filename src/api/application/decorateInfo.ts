import { toNumber } from '../../util/numbers';
import { isBlank, isCnMobile11, isRemoteHttpUrl, textOf } from '../../util/text';
import {
  exact,
  type Field,
  given,
  type RecordOf,
  readBy,
  recordReader,
  textOrEmpty,
  trimmedText,
} from '../read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord } from '../values';

/**
 * What the platform holds of a shop's decoration, as loosely as it answers: a field stands in
 * `shop_base` or beside it, in one spelling or the other.
 */
export type SettleDecorateInfo = ApiRecord;
type Info = SettleDecorateInfo | null | undefined;

/** Where a field of the shop itself stands: its base information goes first. */
function ofShop(name: string): Field<unknown>[] {
  return [(info) => given(name)(asApiRecord(info.shop_base)), given(name)];
}

const nameOf = textOrEmpty(...ofShop('shop_name'));
const addressOf = textOrEmpty(...ofShop('address'));

export function decorateInfoPickShopName(info: Info): string {
  return nameOf(asApiRecord(info));
}

export function decorateInfoPickAddress(info: Info): string {
  return addressOf(asApiRecord(info));
}

/** The other texts that the first page of the decoration shows, as far as the platform knows them. */
export const readDecorateProfile = recordReader({
  service_tel: trimmedText(...ofShop('service_tel')),
  pic: trimmedText(...ofShop('pic')),
  longitude: trimmedText(...ofShop('longitude')),
  latitude: trimmedText(...ofShop('latitude')),
});

/** The least that is delivered. */
export const thresholdAmountOf = trimmedText(...ofShop('threshold_amount'));

const PLACEHOLDER_NAMES = ['店名', '店铺名称', '名称', '请输入', '新店', '商铺', '测试店'];
const PLACEHOLDER_ADDRESSES = [
  ...['详细地址', '店铺地址', '地址', '请输入', '示例', '暂未填写', '-', '—', '待定'],
  ...['暂无', '暂无地址', '同上', '同上所示'],
];

/** Too short for an address, or a word that only stands in the place of one. */
export function isWeakShopAddress(address: string): boolean {
  return saysNothing(address, PLACEHOLDER_ADDRESSES);
}

function saysNothing(text: string, placeholders: readonly string[]): boolean {
  const words = text.replace(/\s/g, '');
  return words.length < 2 || placeholders.includes(words);
}

/** The names under which a picture may carry its address. The first one present counts. */
type PictureKey = 'image_url' | 'imageUrl' | 'url' | 'pic' | 'src';

/** The addresses of a group of pictures. Who saved it decides which name of an address goes first. */
export function urlsFromDecorateShopImageGroup(
  group: unknown,
  keys: readonly PictureKey[] = ['image_url', 'imageUrl', 'url', 'pic', 'src'],
): string[] {
  const addressOfPicture = given(...keys.map(exact));
  const { urls, list, images, pics } = asApiRecord(group);
  return [
    ...entriesOf(urls ?? list),
    ...entriesOf(images ?? pics).map((image) =>
      isApiRecord(image) ? addressOfPicture(image) : image,
    ),
  ]
    .map((address) => textOf(address).trim())
    .filter(isRemoteHttpUrl);
}

export function decorateInfoHasAtLeastOneShopImageUrl(info: Info): boolean {
  return entriesOf(info?.shop_images).some(
    (group) => urlsFromDecorateShopImageGroup(group).length > 0,
  );
}

const loginMobileOf = trimmedText('mp', 'account', 'login_account');

/** Whether all that the first page of the decoration asks for is there. */
export function decorateInfoIndicatesStep1FullyReady(info: Info): boolean {
  if (!info) return false;
  const { service_tel, pic = '', longitude, latitude } = readDecorateProfile(info);
  const loginMobile = loginMobileOf(info);
  const place = [toNumber(longitude), toNumber(latitude)];
  return (
    !saysNothing(decorateInfoPickShopName(info), PLACEHOLDER_NAMES) &&
    !isWeakShopAddress(decorateInfoPickAddress(info)) &&
    isCnMobile11(service_tel) &&
    (!loginMobile || isCnMobile11(loginMobile)) &&
    isRemoteHttpUrl(pic) &&
    !place.includes(undefined) &&
    place.some((degrees) => degrees !== 0) &&
    decorateInfoHasAtLeastOneShopImageUrl(info)
  );
}

/** When a shop takes orders. What only the platform understands of it is sent back as it came. */
export type DecorateOpenSlot = RecordOf<typeof SLOT>;

const SLOT = {
  begin_time: textOrEmpty('begin_time'),
  end_time: textOrEmpty('end_time'),
  deadline: (slot: ApiRecord) => {
    const deadline = textOf(slot.deadline).trim();
    return deadline === '' || deadline === 'null' ? null : deadline;
  },
  open_setting_support_days: (slot: ApiRecord) =>
    normalizeDecorateOpenSettingSupportDays(given('open_setting_support_days')(slot)),
  pre_order: (slot: ApiRecord) => toNumber(given('pre_order')(slot)) ?? 1,
};
const readSlot = recordReader(SLOT);

/** Two times of day, as "8:30 - 20:00". */
const OPEN_TIME = /^(\d{1,2}:\d{2})\s*-\s*(\d{1,2}:\d{2})$/;

/** The spans of the day in which the shop takes orders, from the first place that tells any. */
export function openSlotsOf(info: Info): DecorateOpenSlot[] {
  const record = asApiRecord(info);
  for (const name of ['open_setting', 'shop_open_setting']) {
    const slots = [given(name)(record)].flat().map(readSlot);
    if (isWhole(slots[0])) return slots.filter(isWhole);
  }
  const times = OPEN_TIME.exec(textOf(given('open_time')(record)).trim());
  return times ? [readSlot({ begin_time: times[1], end_time: times[2] })] : [];
}

function isWhole(slot?: DecorateOpenSlot): boolean {
  return !!slot?.begin_time && !!slot.end_time;
}

export function decorateInfoPickFirstOpenSlot(info: Info): DecorateOpenSlot | null {
  return openSlotsOf(info)[0] ?? null;
}

const DEFAULT_DAYS = '1,2,3';

/** Up to three days of the week, from 1 for Monday, in their order. */
export function normalizeDecorateOpenSettingSupportDays(value: unknown): string {
  const days = textOf(value)
    .split(/[,，\s]+/)
    .map(Number)
    .filter((day) => Number.isInteger(day) && day >= 1 && day <= 7);
  const inOrder = [...new Set(days)].sort((a, b) => a - b);
  return inOrder.slice(0, 3).join() || DEFAULT_DAYS;
}

/** How customers get their meals. */
export interface FulfilmentModes {
  delivery: boolean;
  pickUp: boolean;
  dineIn: boolean;
}

const modesText = trimmedText('is_self_take_new');

/** The ways that a shop offers, where the platform names them in one text of three digits. */
export function fulfilmentModesOf(info: Info): FulfilmentModes | undefined {
  const [, delivery, pickUp, dineIn] =
    /^([01])([01])([01])$/.exec(modesText(asApiRecord(info)) ?? '') ?? [];
  if (!delivery) return undefined;
  return { delivery: delivery === '1', pickUp: pickUp === '1', dineIn: dineIn === '1' };
}

export function hasAtLeastOneFulfillmentModeOnDecorateInfo(info: Info): boolean {
  const modes = fulfilmentModesOf(info);
  if (modes) return Object.values(modes).includes(true);
  const record = asApiRecord(info);
  return ['open_take_out', 'open_pick_up', 'open_eat_in'].some((name) =>
    ['1', 1, true].some((yes) => yes === given(name)(record)),
  );
}

export const selfDeliveryOf = given('delivery_type', 'is_self_delivery');

/** The page of the decoration that a merchant goes on with. */
export function resolveShopDecorationEntryStepFromInfo(info: Info): 1 | 2 | 3 {
  if (!info || !decorateInfoIndicatesStep1FullyReady(info)) return 1;
  const slot = decorateInfoPickFirstOpenSlot(info);
  const isReady =
    slot &&
    OPEN_TIME.test(`${slot.begin_time}-${slot.end_time}`) &&
    !isBlank(thresholdAmountOf(info)) &&
    hasAtLeastOneFulfillmentModeOnDecorateInfo(info) &&
    ['0', '1'].includes(textOf(selfDeliveryOf(info)));
  return isReady ? 3 : 2;
}

/** The receipt printer as the platform holds it. */
export type DecoratePrinter = ReturnType<typeof readPrinter>;

const filled = (name: string) =>
  readBy((value) => textOf(value).trim() || undefined, exact(name)) as Field<string | undefined>;

const readPrinter = recordReader({
  brand_id: filled('brand_id'),
  contact_number: filled('contact_number'),
  sn: filled('sn'),
  brand_name: filled('brand_name'),
  machine_no: filled('machine_no'),
  machine_key: filled('machine_key'),
  remark_length: (printer) => printer.remark_length,
});

export function decorateInfoPickPrinter(info: Info): DecoratePrinter | null {
  return isApiRecord(info?.printer) ? readPrinter(info.printer) : null;
}
