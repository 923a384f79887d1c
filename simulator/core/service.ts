import type { OpenCall, ShopCall, TokenCall } from './call';
import { type Opened, readEnvelope } from './envelope';

/**
 * The rows in which operations of a service are written:
 *
 *     const { get, post } = service('order_oc');
 *     export const tipOperations = [get('/food/tip', ({ shop }) => `欢迎，${shop.name}`)];
 *
 * A handler answers the payload, which goes out as `data` in the service's own form. A bigint in it
 * is written as a bare number, however long. A Response goes out as it is.
 */
export function service<Usual extends Access = 'shop'>(name: string, usual: Options<Usual> = {}) {
  const row =
    (method: string) =>
    <Asked extends Access = Usual>(
      path: string,
      handle: (call: Calls[Asked]) => unknown,
      options: Options<Asked> = {},
    ): Operation => ({
      service: name,
      method,
      path,
      access: 'shop',
      read: readEnvelope,
      ...usual,
      ...options,
      handle,
    });
  return { get: row('GET'), post: row('POST'), put: row('PUT'), del: row('DELETE') };
}

export interface Operation {
  service: string;
  method: string;
  /** Every "{name}" in it stands for one part, which `field(name)` reads. */
  path: string;
  access: Access;
  read(request: Request): Promise<Opened>;
  shopField?: string;
  handle(call: ShopCall): unknown;
}

/** "token" asks for a login, "shop" also for the name of one of its shops. */
type Access = keyof Calls;

interface Calls {
  open: OpenCall;
  token: TokenCall;
  shop: ShopCall;
}

interface Options<Asked extends Access> {
  /** "shop" unless told otherwise. */
  access?: Asked;
  /** Reads the request, or refuses it. It must come signed unless this is `readPlain`. */
  read?: Operation['read'];
  /** Where the call names its shop under a name that means other things elsewhere, such as `id`. */
  shopField?: string;
}
