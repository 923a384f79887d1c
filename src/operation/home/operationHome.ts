import { createStore } from 'zustand/vanilla';
import { getOperationAdList, type OperationAd } from '../../api/advertisements/advertisements';
import { getShopExtendConfig } from '../../api/shop/shopExtendConfig';
import { lastSevenDay, type SalesDayRow } from '../../api/statistics/businessStatistics';
import type { ApiFailure } from '../../net/answer';
import { getSchoolId } from '../../session/session';
import { showRefusal } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';

interface OperationHomeState {
  /** The last seven days, today last. */
  days: readonly SalesDayRow[];
  /** Whether all shops of the account are asked for in one. */
  isSummary: boolean;
  /** Whether the days shown are those of all shops. */
  areDaysSummary: boolean;
  isLoadingDays: boolean;
  /** Why the newest days did not come. */
  daysFailure?: ApiFailure;
  banners: readonly OperationAd[];
  /** The platform hides the packages that a shop can buy. */
  isPromotionHidden: boolean;
}

/** What the home page of the operations tab shows. It stays until something newer comes. */
export function createOperationHome() {
  const store = createStore<OperationHomeState>(() => ({
    days: [],
    isSummary: false,
    areDaysSummary: false,
    isLoadingDays: false,
    banners: [],
    isPromotionHidden: false,
  }));
  const { getState, setState } = store;
  const loads = createLatest();
  const dayLoads = createLatest();

  return { store, load, loadDays, toggleSummary, drop };

  /** Asks for everything at once. The account, which is on its way, may tell the school first. */
  async function load(account: Promise<unknown>): Promise<void> {
    const isNewest = loads.take();
    await Promise.all([loadDays(), loadConfig(isNewest), loadBanners(account, isNewest)]);
  }

  /** Returns why it failed, if it did. The choice is then that of the days which are shown. */
  async function loadDays(): Promise<string | undefined> {
    const isNewest = dayLoads.take();
    const { isSummary } = getState();
    setState({ isLoadingDays: true });
    const answer = await lastSevenDay({ isStoreSummary: isSummary ? 1 : 0 });
    if (!isNewest()) return undefined;
    const { areDaysSummary } = getState();
    setState({ isLoadingDays: false });
    if (answer.success) {
      setState({
        days: [...answer.data].reverse(),
        areDaysSummary: isSummary,
        daysFailure: undefined,
      });
    } else if (isSummary === areDaysSummary) {
      setState({ daysFailure: answer });
    } else {
      setState({ isSummary: areDaysSummary });
    }
    return answer.message;
  }

  async function toggleSummary(): Promise<void> {
    setState(({ isSummary }) => ({ isSummary: !isSummary }));
    const problem = await loadDays();
    if (problem !== undefined) showRefusal('加载失败', problem);
  }

  async function loadConfig(isNewest: () => boolean): Promise<void> {
    const answer = await getShopExtendConfig();
    if (isNewest() && answer.success) setState({ isPromotionHidden: answer.isHide });
  }

  /** The banners are those of a school. After a first login only the account can tell which. */
  async function loadBanners(account: Promise<unknown>, isNewest: () => boolean): Promise<void> {
    const school = await getSchoolId();
    let answer = school ? await getOperationAdList() : undefined;
    await account;
    if (!answer || (await getSchoolId()) !== school) answer = await getOperationAdList();
    if (isNewest() && answer.success) setState({ banners: answer.data });
  }

  /** Nobody waits for the answers any more. */
  function drop(): void {
    loads.drop();
    dayLoads.drop();
  }
}
