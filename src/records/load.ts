import { createStore, type StoreApi } from 'zustand/vanilla';
import { type ApiFailure, type ApiResult, failure } from '../net/answer';
import { loggedOut, shopChanged, takeShopTicket } from '../session/appEvents';
import { createLatest } from '../util/latest';
import { reportFault } from '../util/reportFault';

export interface LoadState<Data> {
  /** What is known. It stays while newer data is on its way, and when that fails. */
  data?: Data;
  isLoading: boolean;
  /** Why the last load failed. Gone as soon as it is tried again. */
  failure?: ApiFailure;
  /** Where the service refuses to tell what may not be there yet: goes on without, as `orBlank` says. */
  goOn?: () => void;
}

export interface Load<Data, Question extends unknown[] = []> {
  store: StoreApi<LoadState<Data>>;
  /**
   * Brings what is shown up to date, and answers with it. Who waits for an earlier load is answered with
   * the newest one, too.
   */
  load: (...question: Question) => Promise<Data | undefined>;
  /** Another question: what answered the earlier one is not shown for it. */
  ask: (...question: Question) => Promise<Data | undefined>;
  /** Repeats the last question. */
  retry: () => Promise<Data | undefined>;
  /** For what is known without asking, as after a save. An answer that is on its way no longer counts. */
  set: (data: Data) => void;
  /** Forgets all, with what is on its way. */
  clear: () => void;
}

interface LoadOptions {
  /** For a page that says so in a dialog. `isKnown`: there is something to be seen all the same. */
  onFailure?: (failure: ApiFailure, isKnown: boolean) => void;
}

/**
 * One record of the service, as `createRows` is a list of them. Only the newest answer counts, and
 * only for the shop that it was asked for:
 *
 *   const progress = createLoad(fetchOpenProgress);
 *   useEffect(() => void progress.load(), [progress]);
 *   <Loaded from={progress}>{(data) => …}</Loaded>
 */
export function createLoad<Data, Question extends unknown[] = []>(
  request: (...question: Question) => Promise<ApiResult<Data, NoInfer<Data>>>,
  { onFailure }: LoadOptions = {},
): Load<Data, Question> {
  const store = createStore<LoadState<Data>>(() => ({ isLoading: false }));
  const loads = createLatest();
  let last: Question | undefined;
  /** Whoever has asked and has no answer yet. The newest one answers them all, however late others are. */
  let waiting: ((data?: Data) => void)[] = [];

  return {
    store,
    load,
    ask(...question) {
      clear();
      return load(...question);
    },
    retry: async () => last && load(...last),
    set,
    clear,
  };

  function load(...question: Question): Promise<Data | undefined> {
    last = question;
    void bring(question);
    return new Promise((resolve) => waiting.push(resolve));
  }

  async function bring(question: Question): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    store.setState({ isLoading: true, failure: undefined, goOn: undefined });
    const answer = await request(...question).catch(faultOf);
    if (!isNewest()) return;
    if (!isSameShop()) {
      clear();
    } else if (answer.success) {
      store.setState({ data: answer.data, isLoading: false }, true);
    } else {
      const { blank, ...failure } = answer;
      const isKnown = store.getState().data !== undefined;
      const goOn = isKnown || blank === undefined ? undefined : () => set(blank);
      store.setState({ isLoading: false, failure, goOn });
      onFailure?.(failure, isKnown);
    }
    tell(answer.data);
  }

  function set(data: Data): void {
    drop();
    store.setState({ data, isLoading: false }, true);
  }

  function clear(): void {
    drop();
    store.setState(store.getInitialState(), true);
  }

  function drop(): void {
    loads.drop();
    tell();
  }

  function tell(data?: Data): void {
    const all = waiting;
    waiting = [];
    for (const resolve of all) resolve(data);
  }
}

/** A record of the open shop, for the whole app: where it is in use, it is loaded for the next shop, too. */
export function createShopLoad<Data>(
  request: () => Promise<ApiResult<Data, NoInfer<Data>>>,
): Load<Data> {
  const record = createLoad(request);
  loggedOut.listen(record.clear);
  shopChanged.listen(() => {
    const isInUse = record.store.getState().data !== undefined;
    record.clear();
    if (isInUse) void record.load();
  });
  return record;
}

/** Requests answer failures as values: what throws is a fault of ours, and no reason to wait for ever. */
export function faultOf(fault: unknown): ApiFailure {
  reportFault(fault);
  return failure('');
}
