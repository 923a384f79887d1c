import { textOf } from '../../util/text';
import { normalizeYmdForForm, parseIdCardValidityRangeString } from '../documents/documentValidity';
import { either, type Field, filledText, firstOf, recordReader } from '../read';
import { type ApiRecord, isApiRecord, parseJsonIfString } from '../values';

/** What the platform knows of a merchant: the person, the licence, the shop and the bank account. */
export type CommercialInfo = ReturnType<typeof readCommercialInfo>;

export const readCommercialInfo = recordReader({
  email: filledText('email'),
  /** 0 and 3: the account of a company, 1 and 2: of a person. */
  settleAccType: filledText('settleAccType'),
  pay_name: filledText('pay_name', 'merchantName'),
  pay_account: filledText('pay_account'),
  pay_mp: filledText('pay_mp', 'mobile', 'mp'),
  bank_id: filledText('bank_id'),
  bank_name: filledText('bank_name'),
  bank_branch_id: filledText('bank_branch_id'),
  bank_branch_name: filledText('bank_branch_name'),
  bank_province_code: filledText('bank_province_code'),
  bank_city_code: filledText('bank_city_code'),
  bank_area_code: filledText('bank_area_code'),
  bank_province_name: filledText('bank_province_name'),
  bank_city_name: filledText('bank_city_name'),
  bank_area_name: filledText('bank_area_name'),
  bankAddress: filledText('bankAddress'),
  merchantName: filledText('merchantName', 'commercial_name'),
  legalName: filledText('legalName', 'idCardName'),
  merchantConstraintBusiness: filledText('merchantConstraintBusiness'),
  merchantAreaCode: filledText('merchantAreaCode'),
  merchantAddress: filledText('merchantAddress', 'address'),
  mobile: filledText('mobile', 'mp', 'complain_tel'),
  idCardName: filledText('idCardName'),
  idCardNumber: filledText('idCardNumber'),
  idCardBeginDate: cardDay(
    'begin',
    day(
      ...['idCardBeginDate', 'id_begin_time', 'id_card_begin', 'cert_begin_date'],
      ...['legalCertBeginDate', 'idValidBegin', 'legal_id_begin_date'],
    ),
    day('id_begin_time', 'begin_time'),
  ),
  idCardExpireDate: cardDay(
    'end',
    day(
      ...['idCardExpireDate', 'id_end_time', 'id_card_end_date'],
      ...['cert_expire_date', 'legal_id_expire_date'],
    ),
    day('id_end_time', 'end_time'),
  ),
  idCardPerson: filledText('idCardPerson', 'cert_front_img'),
  idCardPersonFssId: filledText('idCardPersonFssId'),
  idCardNational: filledText('idCardNational', 'cert_back_img'),
  idCardNationalFssId: filledText('idCardNationalFssId'),
  businessRegno: filledText('businessRegno'),
  licensePic: filledText('licensePic'),
  licensePicFssId: filledText('licensePicFssId'),
  licenseHandleDate: filledText('licenseHandleDate'),
  licenseCancelDate: filledText('licenseCancelDate'),
  accOpen: filledText('accOpen'),
  accOpenFssId: filledText('accOpenFssId'),
  accOpenCode: filledText('accOpenCode'),
  inDoorName: filledText('inDoorName', 'shop_name', 'body_name'),
  inDoorProvince: filledText('inDoorProvince', 'shop_province'),
  inDoorCity: filledText('inDoorCity', 'shop_city'),
  inDoorArea: filledText('inDoorArea', 'shop_district'),
  inDoorAddress: filledText('inDoorAddress', 'shop_address', 'store_address'),
  storeOpenFrom: filledText('storeOpenFrom'),
  storeOpenTo: filledText('storeOpenTo'),
  head: filledText('head'),
  headFssId: filledText('headFssId'),
  inDoor: filledText('inDoor'),
  inDoorFssId: filledText('inDoorFssId'),
  addition: filledText('addition'),
  additionFssId: filledText('additionFssId'),
  openWill: filledText('openWill'),
  openWillFssId: filledText('openWillFssId'),
  personalSettleAuth: filledText('personalSettleAuth'),
  personalSettleAuthFssId: filledText('personalSettleAuthFssId'),
});

type TextField = Field<string | undefined>;

/** The two days of the card stand by themselves or as one text, in the record or in its card. */
function cardDay(end: 'begin' | 'end', own: TextField, onCard: TextField): TextField {
  const rangeOnCard = rangeEnd(
    end,
    ...['id_time', 'id_valid_period', 'valid_period', 'id_validity', 'cert_validity'],
  );
  const range = rangeEnd(
    end,
    ...['id_valid_period', 'id_card_valid_period', 'cert_valid_period', 'id_validity_range'],
    ...['id_validity', 'id_card_validity', 'legal_cert_validity'],
  );
  return either(own, either(inCard(either(onCard, rangeOnCard)), range));
}

/** The record of the merchant's identity card, as the application for the shop saved it. */
function inCard(read: TextField): TextField {
  return (info) => {
    const card = ['cert_img_info', 'certImgInfo', 'cert_imgInfo']
      .map((name) => parseJsonIfString(info[name]))
      .map((sent): unknown => (Array.isArray(sent) ? sent[0] : sent))
      .find((sent): sent is ApiRecord => isApiRecord(sent));
    return card && read(card);
  };
}

function day(...names: string[]): TextField {
  return firstOf((value) => normalizeYmdForForm(textOf(value)) || undefined, ...names);
}

function rangeEnd(end: 'begin' | 'end', ...names: string[]): TextField {
  return firstOf(
    (value) => parseIdCardValidityRangeString(textOf(value))[end] || undefined,
    ...names,
  );
}
