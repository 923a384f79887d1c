import { createStore } from 'zustand/vanilla';

/**
 * A form that one may type into while the service still tells what it knows: what was touched stays as
 * it is.
 *
 *   const form = createPrefilledForm({ name: '', phone: '' });
 *   form.change({ name: '面馆' });
 *   form.fill({ name: '老面馆', phone: '027-87540162' });   // fills in the phone only
 */
export function createPrefilledForm<Form extends object>(start: Form) {
  const store = createStore<Form>(() => start);
  const touched = new Set<string>();

  return {
    store,
    isTouched: (name: keyof Form & string) => touched.has(name),
    /** By hand. */
    change(fields: Partial<Form>): void {
      for (const name of Object.keys(fields)) touched.add(name);
      store.setState(fields);
    },
    /** By the service; a field of which it knows nothing is undefined. */
    fill(known: Partial<Form>): void {
      const news = Object.entries(known).filter(
        ([name, value]) => value !== undefined && !touched.has(name),
      );
      store.setState(Object.fromEntries(news) as Partial<Form>);
    },
  };
}
