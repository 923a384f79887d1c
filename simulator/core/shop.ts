/** A shop as the platform knows it. Business codes: 10001 campus catering, 10005 and 10006 chains, 30001 dormitory. */
export interface Shop {
  id: number;
  name: string;
  businessCode: '10001' | '10005' | '10006' | '30001';
  /** 守苑人: the shop is a keeper who delivers inside a dormitory. */
  groveKeeper: boolean;
  serviceProvider: boolean;
  /** A supermarket, which buys from the market catalogue. */
  market: boolean;
  deliveryType: string;
  schoolId: number;
  schoolName: string;
  commercialId: number;
  commercialName: string;
  category: string;
  isOpen: boolean;
  /** A screen at the counter shows which numbers are ready. */
  hasPickupScreen: boolean;
  /** The agreement with the platform is signed, and can be read. */
  hasAgreement: boolean;
  /** It has never traded, so it has neither dishes nor orders. */
  isNew: boolean;
  address: string;
  serviceTel: string;
  announcement: string;
  introduction: string;
  /** The address of the picture that the shop has set; without one it is drawn. */
  picture?: string;
  printer: Printer | undefined;
}

/** Brand 1 is known by its serial number, every other by device number and key. */
export type Printer = { copies: number; remarkLength?: number } & (
  | { brandId: 1; brandName: string; sn: string }
  | { brandId: 2 | 3 | 4; brandName: string; machineNo: string; machineKey: string }
);
