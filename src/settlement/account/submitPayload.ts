import { isCode, wireCode } from '../../api/goods/goodsCode';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import { typedBankAccount, typedCode, typedMobile } from '../../util/typed';
import type { KuaiqianSettleForm, PhotoFields } from './settleForm';

/** Who applies is always 个体工商户, with a Chinese identity card. */
const SUBJECT_TYPE = 5;
const ID_TYPE = 1;

/** The form as the merchant service takes it. Fields that are left out have nothing to say. */
export async function buildKuaiqianSubmitPayload(form: KuaiqianSettleForm, photos: PhotoFields) {
  const { isPublicAccount, agreeProtocol: _, ...texts } = form;
  const filled = Object.fromEntries(
    Object.entries({ ...texts, ...photos, ...typedTexts(form) }).map(([name, text]) => [
      name,
      text.trim() || undefined,
    ]),
  );
  const shopId = await resolveShopIdFromDecorate();
  return {
    ...filled,
    settleAccType: settleAccTypeForSubmit(isPublicAccount),
    subjectType: SUBJECT_TYPE,
    idType: ID_TYPE,
    bank_id: codeOf(form.bank_id),
    bank_province_code: codeOf(form.bank_province_code),
    bank_city_code: codeOf(form.bank_city_code),
    bank_area_code: codeOf(form.bank_area_code),
    merchantAreaCode: codeOf(form.merchantAreaCode) || undefined,
    // The firm looks for the letter here first.
    accOpenFssId: photos.openWillFssId || photos.accOpenFssId || undefined,
    // The service wants these three in any case.
    inDoorProvince: codeOf(form.inDoorProvince),
    inDoorCity: codeOf(form.inDoorCity),
    inDoorArea: codeOf(form.inDoorArea),
    shop_id: shopId && codeOf(shopId),
  };
}

/** They are typed and pasted as "138-0013-8000", "6222 0202 0201 8865", "chen＠example。com". */
function typedTexts({ mobile, pay_mp, pay_account, ...form }: KuaiqianSettleForm) {
  return {
    email: typedCode(form.email),
    mobile: typedMobile(mobile),
    pay_mp: typedMobile(pay_mp),
    pay_account: typedBankAccount(pay_account) ?? '',
    idCardNumber: typedCode(form.idCardNumber),
    businessRegno: typedCode(form.businessRegno),
  };
}

export function settleAccTypeForSubmit(isPublicAccount: boolean): 0 | 1 {
  return isPublicAccount ? 0 : 1;
}

/** A number, where the text is one. */
function codeOf(text: string): string | number {
  const code = typedCode(text);
  return isCode(code) ? wireCode(code) : code;
}
