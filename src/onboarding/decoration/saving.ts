import { createStore } from 'zustand/vanilla';

/** A page is saved once at a time, and busy until what follows has ended, too. */
export function createSaving() {
  const store = createStore(() => ({ isSaving: false }));
  return {
    store,
    async run(save: () => Promise<unknown>): Promise<void> {
      if (store.getState().isSaving) return;
      store.setState({ isSaving: true });
      await save().finally(() => store.setState({ isSaving: false }));
    },
  };
}
