import { isSame } from '../../util/layOver';

/** Gives what is stored by now, with what was typed laid over it. */
export type Changes<Body> = (stored: Body, typed: Body) => Body;

/**
 * What was touched in a form since it was opened, or saved. A save whose answer was lost may have
 * arrived all the same: what the merchant has put back since is then a change, too.
 */
export function changesSince<Body>(
  opened: Body,
  lay: (stored: Body, opened: Body, typed: Body) => Body,
): Changes<Body> {
  let known = opened;
  let sent: Body | undefined;
  return (stored, typed) => {
    if (sent && isSame(lay(stored, known, sent), stored)) known = sent;
    sent = typed;
    return lay(stored, known, typed);
  };
}
