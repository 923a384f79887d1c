import type { Account } from './account';
import type { Shop } from './shop';
import type { World } from './world';

/** What an operation is given once the call has been judged. */
export interface OpenCall {
  world: World;
  /** The business fields as the caller sent them. */
  data: Fields;
  /** A sent field or a part of the path, such as `{id}`, as text; empty when there is none. */
  field(name: string): string;
  /** The simulator's clock. */
  now: Date;
  /** Scheme and host under which the simulator was called, for addresses in answers. */
  origin: string;
  /** The phone or browser that calls, where the call is signed. */
  deviceId?: string;
}

export interface TokenCall extends OpenCall {
  account: Account;
  /** The shop that the call names, else the one that this account last worked for. */
  shop?: Shop;
}

export interface ShopCall extends TokenCall {
  shop: Shop;
}

export type Fields = Record<string, unknown>;

export function fieldReader(fields: Fields): OpenCall['field'] {
  return (name) => String(fields[name] ?? '');
}
