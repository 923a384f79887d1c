import { isBlank, isCnMobile11 } from '../../util/text';
import { typedMobile } from '../../util/typed';
import { type KuaiqianSettleForm, PHOTOS, type PhotoName, type TextField } from './settleForm';

/** Whether the form can be sent: everything that the payment firm asks for is there. */
export function isKuaiqianFormComplete(form: KuaiqianSettleForm): boolean {
  const isThere = (name: PhotoName) => !!(form[PHOTOS[name].url] || form[PHOTOS[name].fileId]);
  const needsBankMobile = !form.isPublicAccount || !isBlank(form.pay_mp);
  return (
    form.agreeProtocol &&
    REQUIRED.every((name) => !isBlank(form[name])) &&
    isCnMobile11(typedMobile(form.mobile)) &&
    (!needsBankMobile || isCnMobile11(typedMobile(form.pay_mp))) &&
    [...PHOTOS_OF_ALL, ...(form.isPublicAccount ? PHOTOS_OF_COMPANY : PHOTOS_OF_PERSON)].every(
      isThere,
    )
  );
}

const REQUIRED: readonly TextField[] = [
  ...(['email', 'pay_name', 'pay_account', 'bank_id', 'bank_branch_id'] as const),
  ...(['bank_province_code', 'bank_city_code', 'bank_area_code'] as const),
  ...(['merchantName', 'legalName', 'mobile', 'idCardName', 'idCardNumber'] as const),
  ...(['idCardPerson', 'idCardNational', 'idCardBeginDate', 'idCardExpireDate'] as const),
  ...(['businessRegno', 'inDoorName', 'inDoorAddress'] as const),
];

const PHOTOS_OF_ALL: readonly PhotoName[] = ['licence', 'shopFront', 'inside'];
const PHOTOS_OF_COMPANY: readonly PhotoName[] = ['accountProof', 'openWill'];
const PHOTOS_OF_PERSON: readonly PhotoName[] = ['personalAuth'];
