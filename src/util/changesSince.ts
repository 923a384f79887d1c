import { isSame, layOver } from './layOver';

/** Gives what stands at the service by now, with what was typed laid over it. */
export type Changes<Form> = (now: Form, typed: Form) => Form;

/**
 * Remembers what was touched in a form since it was opened, for a service that takes the whole of it.
 * Everything else may have been changed on another phone meanwhile, and stays:
 *
 *   const changes = changesSince({ fee: '3', least: '15' });
 *   changes({ fee: '3', least: '20' }, { fee: '4', least: '15' }); // gives { fee: '4', least: '20' }
 *
 * A save whose answer was lost may have arrived all the same. So who then puts back the old value has
 * touched it, too: it is compared with all that was laid before.
 */
export function changesSince<Form>(
  opened: Form,
  /** In place of `layOver`, where fields hang together. */
  lay: (now: Form, before: Form, typed: Form) => Form = layOver,
): Changes<Form> {
  const held = [opened];
  return (now, typed) => {
    const touched = held.filter((before) => !isSame(before, typed));
    held.push(typed);
    return touched.reduce((form, before) => lay(form, before, typed), now);
  };
}
