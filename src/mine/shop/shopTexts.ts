import type { AccountInfo } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { changeShopInfo, type ShopInfoField } from '../../api/shop/shopProfile';
import { CALLED_OFF, failure } from '../../net/answer';
import { takeShopTicket } from '../../session/appEvents';
import { account, accountHas, changeAccount } from '../../shop/account';
import { act } from '../../ui/act';
import { typedCode, unlessSame } from '../../util/typed';

interface ShopText {
  label: string;
  placeholder: string;
  maxLength: number;
  isMultiline?: boolean;
  emptyMessage: string;
  /** Where the account has it. */
  key: 'shop_name' | 'announcement' | 'introduction' | 'service_tel' | 'address';
  /** What the service calls it when it is changed. */
  sentAs: ShopInfoField;
}

export type ShopTextField = 'shopName' | 'announcement' | 'intro' | 'servicePhone' | 'address';

/** What a shop tells of itself in words. */
export const SHOP_TEXTS: Record<ShopTextField, ShopText> = {
  shopName: {
    label: '店铺名称',
    placeholder: '请输入店铺名称',
    maxLength: 30,
    emptyMessage: '店铺名称不能为空',
    key: 'shop_name',
    sentAs: 'shop_name',
  },
  announcement: {
    label: '店铺公告',
    placeholder: '请输入店铺公告',
    maxLength: 120,
    isMultiline: true,
    emptyMessage: '店铺公告不能为空',
    key: 'announcement',
    sentAs: 'content',
  },
  intro: {
    label: '店铺简介',
    placeholder: '请输入店铺简介',
    maxLength: 200,
    isMultiline: true,
    emptyMessage: '店铺简介不能为空',
    key: 'introduction',
    sentAs: 'introduction',
  },
  servicePhone: {
    label: '店铺电话',
    placeholder: '请输入客服电话',
    maxLength: 20,
    emptyMessage: '客服电话不能为空',
    key: 'service_tel',
    sentAs: 'service_tel',
  },
  address: {
    label: '店铺地址',
    placeholder: '请输入店铺地址',
    maxLength: 120,
    isMultiline: true,
    emptyMessage: '店铺地址不能为空',
    key: 'address',
    sentAs: 'address',
  },
};

const SHORTEST_PHONE = 6;

export function getShopFieldLabel(field: ShopTextField, shop?: AccountInfo): string {
  const isOfChain = getAccountRoles(shop).showSaasBasicExtraRows;
  return field === 'servicePhone' && isOfChain ? '客服电话' : SHOP_TEXTS[field].label;
}

/** The text as it may stand in its field. */
export function normalizeShopFieldValue(field: ShopTextField, text: string): string {
  if (field === 'shopName') return text.replace(/\s+/g, ' ');
  // Two numbers never become one: they stay as they are, and the save says so.
  return field === 'servicePhone' ? (onePhone(text) ?? text) : text;
}

/** Undefined where a word or a mark stands between digits, or where more of them follow than a phone has. */
function onePhone(text: string): string | undefined {
  // "转8001" is the extension of a phone.
  const code = typedCode(text).replaceAll('转', '-');
  const phone = code
    .replace(/[^\d-]/g, '')
    .replace(/-+/g, '-')
    .replace(/^(00)?86-?(?=1(-?\d){10}$)/, '');
  return /\d[^\d()+.‐-―-]+\d/.test(code) || /\d{13}/.test(phone) ? undefined : phone;
}

/** Names the save for `useActing`. */
export const shopTextOn = (field: ShopTextField) => `shop text ${field}`;

export async function saveShopText(
  field: ShopTextField,
  typed: string,
  onSaved: () => void,
  /** Whether the merchant still sees the editor. */
  isHere = () => false,
): Promise<void> {
  const { emptyMessage, key, sentAs } = SHOP_TEXTS[field];
  const { data: shop } = account.store.getState();
  const label = getShopFieldLabel(field, shop);
  const stored = shop?.[key] ?? '';
  const text = unlessSame(typed, stored, () => normalizeShopFieldValue(field, typed).trim());
  const fault = text === stored ? undefined : phoneFault(field, text);
  await act({
    on: shopTextOn(field),
    about: label,
    fault: text.trim() ? fault : emptyMessage,
    async send() {
      const isSameShop = takeShopTicket();
      const now = (await account.load())?.[key] ?? stored;
      // Whoever enters another shop ends that wait: the text is not for that one.
      if (!isSameShop()) return CALLED_OFF;
      if (now === stored || now === text) return changeShopInfo({ [sentAs]: text });
      // The editor tells what was written elsewhere since it was opened. Who saves once more has read that.
      return isHere() ? CALLED_OFF : failure(`${label}刚在别处改过：「${now}」，您填写的没有保存`);
    },
    done: `${label}保存成功`,
    refused: '保存失败',
    wanted: text,
    wasDone: () => accountHas((now) => now[key] === text),
    onDone() {
      changeAccount({ [key]: text });
      onSaved();
    },
    reload: account.load,
  });
}

function phoneFault(field: ShopTextField, text: string): string | undefined {
  const isPhone = text.length >= SHORTEST_PHONE && onePhone(text) === text;
  return field !== 'servicePhone' || isPhone ? undefined : '请输入正确客服电话';
}
