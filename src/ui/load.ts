import { createStore, type StoreApi } from 'zustand/vanilla';
import { type ApiFailure, type ApiResult, failure } from '../net/answer';
import {
  addSafeDeviceListener,
  EVT_ACCOUNT_OR_SHOP_CHANGED,
  EVT_LOGGED_OUT,
  takeShopTicket,
} from '../session/appEvents';
import { createLatest } from '../util/latest';
import { reportFault } from '../util/reportFault';

export interface LoadState<Data> {
  /** What is known. It stays while newer data is on its way, and when that fails. */
  data?: Data;
  isLoading: boolean;
  /** Why the last load failed. */
  failure?: ApiFailure;
}

export interface Load<Data, Question extends unknown[] = []> {
  store: StoreApi<LoadState<Data>>;
  /** Brings what is shown up to date. Answers what came, if it still counts. */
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

/**
 * One record of the service, as `createRows` is a list of them. Only the newest answer counts, and
 * only for the shop that it was asked for:
 *
 *   const progress = createLoad(fetchOpenProgress);
 *   useEffect(() => void progress.load(), [progress]);
 *   <Loaded from={progress}>{(data) => …}</Loaded>
 */
export function createLoad<Data, Question extends unknown[] = []>(
  request: (...question: Question) => Promise<ApiResult<Data>>,
): Load<Data, Question> {
  const store = createStore<LoadState<Data>>(() => ({ isLoading: false }));
  const loads = createLatest();
  let last: Question | undefined;

  return {
    store,
    load,
    ask(...question) {
      clear();
      return load(...question);
    },
    retry: async () => last && load(...last),
    set(data) {
      loads.drop();
      store.setState({ data, isLoading: false }, true);
    },
    clear,
  };

  async function load(...question: Question): Promise<Data | undefined> {
    last = question;
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    store.setState({ isLoading: true });
    const answer = await request(...question).catch(faultOf);
    if (!isNewest()) return undefined;
    if (!isSameShop()) {
      clear();
      return undefined;
    }
    if (!answer.success) {
      store.setState({ isLoading: false, failure: answer });
      return undefined;
    }
    store.setState({ data: answer.data, isLoading: false }, true);
    return answer.data;
  }

  function clear(): void {
    loads.drop();
    store.setState(store.getInitialState(), true);
  }
}

/** A record of the open shop, for the whole app: where it is in use, it is loaded for the next shop, too. */
export function createShopLoad<Data>(request: () => Promise<ApiResult<Data>>): Load<Data> {
  const record = createLoad(request);
  addSafeDeviceListener(EVT_LOGGED_OUT, record.clear);
  addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, () => {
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
