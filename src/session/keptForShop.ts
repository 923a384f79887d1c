import { listenToNewOwner } from './appEvents';

/**
 * What outlives its page, as what was typed in a form: it is there again after a look at another page, and
 * begins anew in the next shop.
 *
 *   const draft = keptForShop(() => NEW_FORM);
 *   draft.now = typed;
 */
export function keptForShop<Value>(
  begin: () => Value,
  end: (value: Value) => void = () => {},
): { now: Value } {
  const kept = { now: begin() };
  listenToNewOwner(() => {
    end(kept.now);
    kept.now = begin();
  });
  return kept;
}
