import { settings } from '../../settings';
import { percentEncode } from '../../util/percentEncode';
import { type MapPageMessage, type MapSearchHit, mapPageCall } from './mapMessages';

/** A map page that takes scripts. */
interface SearchingPage {
  run(script: string): void;
}

const LIMIT_MS = 12_000;

let page: SearchingPage | undefined;
let lastId = 0;
/** With the call that begins each search: one from before the page was ready did nothing. */
const waiting = new Map<number, { call: string; answer: (hits: MapSearchHit[]) => void }>();

/** The map maker's search runs inside the open map page. Returns how the page takes its leave. */
export function registerTencentJsMapSearchWebView(searching: SearchingPage): () => void {
  page = searching;
  return () => {
    if (page !== searching) return;
    page = undefined;
    for (const { answer } of waiting.values()) answer([]);
  };
}

/** Without a page, or without an answer in time, nothing is found. */
export function searchTencentJsMapAddress(keyword: string): Promise<MapSearchHit[]> {
  if (!page) return Promise.resolve([]);
  lastId += 1;
  const id = lastId;
  const call = mapPageCall('__runSearch', keyword, id);
  page.run(call);
  return new Promise((resolve) => {
    const answer = (hits: MapSearchHit[]) => {
      clearTimeout(limit);
      waiting.delete(id);
      resolve(hits);
    };
    const limit = setTimeout(answer, LIMIT_MS, []);
    waiting.set(id, { call, answer });
  });
}

export function handleTencentJsMapSearchMessage(message: MapPageMessage): void {
  if (message.type === 'ready') for (const { call } of waiting.values()) page?.run(call);
  if (message.type === 'searchResult') waiting.get(message.reqId)?.answer(message.list);
}

const SEARCH_LIBRARY = `${settings.map.site}/api/js?v=2.exp&key=${percentEncode(settings.keys.map)}`;

/**
 * For the head of the page. The map does not wait for the search, which comes from outside, in several
 * pieces: the first loads the others, and calls back once they are there. Each search has a service of its
 * own: a late answer can't be taken for that of the next search.
 */
export const TENCENT_JS_MAP_SEARCH_HEAD = `
<script>
var isLoaded = new Promise(function (resolve) { window.__endLoading = resolve; });
window.__runSearch = function (keyword, reqId) {
  isLoaded.then(function () { search(keyword, reqId); });
};

function search(keyword, reqId) {
  var library = window.qq && window.qq.maps;
  if (!library || !library.SearchService) return answer([]);
  var service = new library.SearchService({
    complete: function (results) { answer(placesIn(results)); },
    error: function () { answer([]); }
  });
  service.setLocation('全国');
  service.setPageIndex(0);
  service.setPageCapacity(10);
  service.search(keyword);

  function answer(list) {
    window.ReactNativeWebView.postMessage(
      JSON.stringify({ type: 'searchResult', reqId: reqId, list: list })
    );
  }
}

function placesIn(results) {
  var places = (results && results.detail && results.detail.pois) || [];
  return places
    .filter(function (place) { return place.latLng; })
    .map(function (place) {
      var name = String(place.name || '').trim(), address = String(place.address || '').trim();
      return {
        label: name && address && address !== name ? name + ', ' + address : name || address,
        latitude: Number(place.latLng.lat),
        longitude: Number(place.latLng.lng)
      };
    })
    .filter(function (hit) {
      return hit.label && isFinite(hit.latitude) && isFinite(hit.longitude);
    });
}
</script>
<script async src="${SEARCH_LIBRARY}&callback=__endLoading" onerror="__endLoading()"></script>`;
