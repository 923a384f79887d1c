/** A person who can log in. Without a shop it is an applicant. */
export interface Account {
  id: number;
  mobile: string;
  password: string;
  name: string;
  /** What one would log in with this account for. */
  role: string;
  shopIds: number[];
  /** What the platform asks before it sends a code to this mobile. */
  smsGuard: 'none' | 'picture' | 'slide';
}
