import type { PhotoState } from '../../ui/photos/photo';
import { isBlank, isCnMobile11 } from '../../util/text';
import { typedBankAccount, typedMobile } from '../../util/typed';
import type { KuaiqianSettleForm, PhotoName, TextField } from './settleForm';

/** How much of what the payment firm asks for is still missing, or can't be right. */
export function countMissing(
  form: KuaiqianSettleForm,
  photoOf: (name: PhotoName) => PhotoState,
): number {
  const isFilled = (name: TextField) => !isBlank(form[name]);
  const isThere = (name: PhotoName) => !!(photoOf(name).photo || photoOf(name).fileId);
  const needsBankMobile = !form.isPublicAccount || !isBlank(form.pay_mp);
  const photos = form.isPublicAccount ? PHOTOS_OF_COMPANY : PHOTOS_OF_PERSON;
  return [
    form.agreeProtocol,
    isCnMobile11(typedMobile(form.mobile)),
    !!typedBankAccount(form.pay_account),
    !needsBankMobile || isCnMobile11(typedMobile(form.pay_mp)),
    // They are chosen in one go, with a district where the city has any.
    BANK_REGION.every(isFilled),
    ...REQUIRED.map(isFilled),
    ...[...PHOTOS_OF_ALL, ...photos].map(isThere),
  ].filter((isDone) => !isDone).length;
}

const BANK_REGION = ['bank_province_code', 'bank_city_code'] as const;

const REQUIRED: readonly TextField[] = [
  ...(['email', 'pay_name', 'bank_id', 'bank_branch_id'] as const),
  ...(['merchantName', 'legalName', 'idCardName', 'idCardNumber'] as const),
  ...(['idCardBeginDate', 'idCardExpireDate'] as const),
  ...(['businessRegno', 'inDoorName', 'inDoorAddress'] as const),
];

const PHOTOS_OF_ALL: readonly PhotoName[] = ['idFront', 'idBack', 'licence', 'shopFront', 'inside'];
const PHOTOS_OF_COMPANY: readonly PhotoName[] = ['accountProof', 'openWill'];
const PHOTOS_OF_PERSON: readonly PhotoName[] = ['personalAuth'];
