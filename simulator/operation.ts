import type { Account } from './account';
import type { Shop } from './shop';
import type { World } from './world';

/** What an operation is given once the call has been judged. */
export interface Call {
  world: World;
  /** The opened business fields, as the caller sent them. */
  data: Record<string, unknown>;
  /** The simulator's clock. */
  now: Date;
  /** Who calls; known unless the operation is open. */
  account?: Account;
  /** The shop that the call names, else the one that this account last worked for. */
  shop?: Shop;
  /** What follows a path that ends with "/". */
  rest: string;
  /** Scheme and host under which the simulator was called, for addresses in answers. */
  origin: string;
}

export interface Operation {
  service: string;
  method: 'GET' | 'POST';
  /** A path that ends with "/" takes every path that goes on from there. */
  path: string;
  /** "token" asks for a login, "shop" also for the name of one of its shops. */
  access: 'open' | 'token' | 'shop';
  /** Reads the call, or refuses it. Without this the call must come in a signed envelope. */
  open?(request: Request): Promise<Opened>;
  /**
   * Answers the payload, which goes out as `data` in the service's own form. A bigint in it is
   * written as a bare number, however long. A Response goes out as it is.
   */
  handle(call: Call): unknown;
}

/** The business fields of a call, and the shop that its envelope names. */
export interface Opened {
  data: Record<string, unknown>;
  supplierId?: string;
}

/** Thrown by an operation to answer the service's failure shape with this message. */
export class Refusal extends Error {}
