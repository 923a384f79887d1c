/** A customer's wish to have money back, and what became of it. */
export interface Complaint {
  id: number;
  state: ComplaintState;
  reason: string;
  explanation: string;
  /** What is asked back; the fees of a whole order stand among the goods. */
  lines: RefundLine[];
  /** The shop may only say yes or no. */
  fixed: boolean;
  /** Packing is asked back in a list of its own, not among the goods. */
  isPackingApart?: boolean;
  /** The paths of the customer's pictures. */
  photos?: string[];
  askedAt: Date;
  repaid?: { amount: number; goods: string; lines: RefundLine[] };
  /** What happened, newest first. */
  steps: ComplaintStep[];
}

/** "paying": agreed to, but the bank still holds the money. */
type ComplaintState = 'waiting' | 'platform' | 'paying' | 'refused' | 'repaid';

export interface RefundLine {
  id: number;
  title: string;
  quantity: number;
  price: number;
  /** A fee that was paid beside the goods. */
  fee?: 'packing' | 'delivery';
  /** It came for nothing. */
  isGift?: boolean;
}

export interface ComplaintStep {
  title: string;
  at: Date;
  goods: string;
  message: string;
}

export function refundTotal(lines: RefundLine[]): number {
  return lines.reduce((sum, { quantity, price }) => sum + quantity * price, 0);
}

export function refundText(lines: RefundLine[]): string {
  return lines
    .filter(({ quantity }) => quantity > 0)
    .map(({ title, quantity }) => `${title}*${quantity}`)
    .join(', ');
}
