import { readPath } from './path';
import type { Operation } from './service';

/** The operation that answers a call, with the parts of the path that it names. */
export function findOperation(
  operations: readonly Operation[],
  called: Pick<Operation, 'service' | 'method' | 'path'>,
): { operation: Operation; parts: Record<string, string> } | undefined {
  return operations
    .filter(({ service, method }) => method === called.method && isAt(service, called.service))
    .map((operation) => ({ operation, parts: readPath(operation.path, called.path) }))
    .filter((found): found is Found => found.parts !== undefined)
    .sort((a, b) => Object.keys(a.parts).length - Object.keys(b.parts).length)[0];
}

type Found = NonNullable<ReturnType<typeof findOperation>>;

/** Goods lists live with the merchant service, except where they have a host of their own. */
function isAt(service: string, calledService: string): boolean {
  return service === calledService || (service === 'goods_ic' && calledService === 'user_merchant');
}
