/**
 * One place for the presenter of the mounted root host. Screens present through the slot; without
 * a host nothing happens and `present` says so.
 */
interface PresenterSlot<Request> {
  /** Puts a presenter into the slot; the returned function takes it out again if it is still there. */
  register(presenter: (request: Request) => void): () => void;
  present(request: Request): boolean;
}

export function createPresenterSlot<Request>(): PresenterSlot<Request> {
  let current: ((request: Request) => void) | undefined;
  return {
    register(presenter) {
      current = presenter;
      return () => {
        if (current === presenter) current = undefined;
      };
    },
    present(request) {
      if (!current) return false;
      current(request);
      return true;
    },
  };
}
