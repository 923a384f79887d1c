import { createStore } from 'zustand/vanilla';
import { showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import type { MapPageMessage, MapSearchHit } from './mapMessages';
import {
  formatCoordString3,
  type MapPoint,
  normalizeChinaMapLatLng,
  parseLngLatText,
  roundedPoint,
} from './mapPoint';
import { searchMapAddress } from './searchMapAddress';

interface PointPickerState {
  /** Where the marker stands. */
  selection: MapPoint;
  /** Where the map is told to go. A finger that moves the marker does not move the map. */
  centre: MapPoint;
  query: string;
  isSearching: boolean;
  hits: readonly MapSearchHit[];
  /** What came of the search, when it is no list. */
  banner: string;
}

export type PointPicker = ReturnType<typeof createPointPicker>;

/** Where the map begins for a shop without a point. */
const DEFAULT_POINT: MapPoint = { latitude: 31.23, longitude: 121.474 };

/** Finds the place of a shop on the map, beginning with the point that it has. */
export function createPointPicker(lngLatText: string) {
  const given = parseLngLatText(lngLatText);
  const start = given ?? DEFAULT_POINT;
  /** Whether the selection means anything. Where the map begins is no place of this shop. */
  let isPlaced = given !== undefined;
  let isMapShown = false;
  const searches = createLatest();
  const store = createStore<PointPickerState>(() => ({
    selection: start,
    centre: start,
    query: '',
    isSearching: false,
    hits: [],
    banner: '',
  }));

  return {
    store,

    type: (query: string) => store.setState({ query, banner: '' }),

    async search(): Promise<void> {
      const keyword = store.getState().query.trim();
      if (!keyword) {
        store.setState({ hits: [], banner: '请输入地址、道路或地标名称' });
        return;
      }
      const isNewest = searches.take();
      store.setState({ isSearching: true, banner: '' });
      const { data: hits = [], message } = await searchMapAddress(keyword);
      if (!isNewest()) return;
      const nothing = message || '未找到相关地点，可换个关键词试试';
      store.setState({ isSearching: false, hits, banner: hits.length > 0 ? '' : nothing });
    },

    choose(hit: MapSearchHit): void {
      const point = normalizeChinaMapLatLng(hit.latitude, hit.longitude) ?? roundedPoint(hit);
      isPlaced = true;
      store.setState({ selection: point, centre: point, hits: [], banner: '' });
    },

    hear(message: MapPageMessage): void {
      // A map that was loaded anew begins elsewhere.
      if (message.type === 'ready') store.setState(({ selection }) => ({ centre: selection }));
      if (message.type === 'tiles_ok') isMapShown = true;
      if (message.type === 'coord') store.setState({ selection: roundedPoint(message) });
    },

    /** The texts of the point, longitude first; nothing while nobody can know where it lies. */
    pick(): [longitude: string, latitude: string] | undefined {
      if (!isPlaced && !isMapShown) {
        showTip('提示', '地图未加载，请先搜索并选择店铺地址');
        return undefined;
      }
      const { longitude, latitude } = store.getState().selection;
      return [formatCoordString3(longitude), formatCoordString3(latitude)];
    },
  };
}
