/** What WeChat wants to know of a payment, as the service prepared and signed it. */
export interface WeChatPayment {
  partnerId: string;
  prepayId: string;
  nonceStr: string;
  timeStamp: string;
  package: string;
  sign: string;
}

export interface WeChatPayAnswer {
  /** 0 paid, -2 cancelled by the user, any other failed. */
  errCode: number;
  errStr?: string;
}
