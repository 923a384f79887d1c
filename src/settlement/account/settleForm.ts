/** What a shop fills in to be paid by the payment firm: texts as they were typed. Its photos stand apart. */
export type KuaiqianSettleForm = typeof NEW_FORM;

export type TextField = Exclude<keyof KuaiqianSettleForm, 'isPublicAccount' | 'agreeProtocol'>;

export const NEW_FORM = {
  email: '',
  /** The account belongs to the company, not to a person. */
  isPublicAccount: true,
  pay_name: '',
  pay_account: '',
  bank_id: '',
  bank_name: '',
  bank_branch_id: '',
  bank_branch_name: '',
  bank_province_code: '',
  bank_province_name: '',
  bank_city_code: '',
  bank_city_name: '',
  bank_area_code: '',
  bank_area_name: '',
  bankAddress: '',
  /** The mobile number that the bank knows. */
  pay_mp: '',
  merchantName: '',
  legalName: '',
  merchantConstraintBusiness: '',
  merchantAreaCode: '',
  merchantAddress: '',
  mobile: '',
  idCardName: '',
  idCardNumber: '',
  idCardBeginDate: '',
  /** A date, or "长期". */
  idCardExpireDate: '',
  businessRegno: '',
  licenseHandleDate: '',
  licenseCancelDate: '',
  /** Only the platform knows it; no field shows it. */
  accOpenCode: '',
  inDoorName: '',
  inDoorProvince: '',
  inDoorCity: '',
  inDoorArea: '',
  inDoorAddress: '',
  storeOpenFrom: '09:00',
  storeOpenTo: '22:00',
  agreeProtocol: false,
};

/** What the services call each photo. The payment firm wants ids of its own for the signed papers. */
export const PHOTOS = {
  idFront: { url: 'idCardPerson', fileId: 'idCardPersonFssId', isForFirm: false },
  idBack: { url: 'idCardNational', fileId: 'idCardNationalFssId', isForFirm: false },
  licence: { url: 'licensePic', fileId: 'licensePicFssId', isForFirm: false },
  accountProof: { url: 'accOpen', fileId: 'accOpenFssId', isForFirm: false },
  shopFront: { url: 'head', fileId: 'headFssId', isForFirm: false },
  inside: { url: 'inDoor', fileId: 'inDoorFssId', isForFirm: false },
  lease: { url: 'addition', fileId: 'additionFssId', isForFirm: true },
  openWill: { url: 'openWill', fileId: 'openWillFssId', isForFirm: true },
  personalAuth: { url: 'personalSettleAuth', fileId: 'personalSettleAuthFssId', isForFirm: true },
} as const;

export type PhotoName = keyof typeof PHOTOS;

/** What the merchant reads of each. */
export const PHOTO_NAMES: Record<PhotoName, string> = {
  idFront: '身份证人像页',
  idBack: '身份证国徽页',
  licence: '营业执照照片',
  accountProof: '公司开户证明 / 开户许可证',
  shopFront: '门头照',
  inside: '店内照',
  lease: '租赁协议或产权证明',
  openWill: '开户意愿确认函',
  personalAuth: '个人信息结算授权书',
};

/** The photos as the services take them: each one's address beside the id of its file. */
export type PhotoFields = {
  [Field in (typeof PHOTOS)[PhotoName]['url' | 'fileId']]?: string;
};
