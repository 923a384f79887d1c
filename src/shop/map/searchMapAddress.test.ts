import { useSimulator } from '../../../test/simulator';
import type { MapSearchHit } from './mapMessages';
import { searchMapAddress } from './searchMapAddress';
import {
  handleTencentJsMapSearchMessage,
  registerTencentJsMapSearchWebView,
  TENCENT_JS_MAP_SEARCH_HEAD,
} from './tencentJsMapSearch';

useSimulator();
let closePage = () => {};
afterEach(() => closePage());

const placeOf = (label: string): MapSearchHit => ({ label, latitude: 30.5, longitude: 114.4 });

/** A page whose searches are answered by the test, in whatever order. */
function openPage({ isReady = true } = {}) {
  const services: { keyword: string; find: (...names: string[]) => void }[] = [];
  const library = {
    SearchService: class {
      search: (keyword: string) => void;
      constructor({ complete }: { complete: (results: object) => void }) {
        const find = (...names: string[]) =>
          complete({
            detail: {
              pois: names.map((name) => ({
                name,
                address: name,
                latLng: { lat: 30.5, lng: 114.4 },
              })),
            },
          });
        this.search = (keyword) => services.push({ keyword, find });
      }
      setLocation() {}
      setPageIndex() {}
      setPageCapacity() {}
    },
  };
  const window: Record<string, unknown> = {
    qq: { maps: library },
    ReactNativeWebView: {
      postMessage: (text: string) => handleTencentJsMapSearchMessage(JSON.parse(text)),
    },
  };
  const script = /<script>([\s\S]*?)<\/script>/.exec(TENCENT_JS_MAP_SEARCH_HEAD)?.[1] ?? '';
  closePage = registerTencentJsMapSearchWebView({
    run: (call) => new Function('window', call)(window),
  });
  const load = () => {
    new Function('window', script)(window);
    (window.__endLoading as () => void)();
    handleTencentJsMapSearchMessage({ type: 'ready' });
  };
  if (isReady) load();
  /** The service that searches for that word. */
  const serviceFor = async (word: string) => {
    await new Promise(setImmediate);
    return services.find(({ keyword }) => keyword === word);
  };
  return { load, serviceFor };
}

const answerGeocoder = (answer: () => Promise<Response>) =>
  Object.assign(globalThis, { fetch: answer });
const findNothing = () =>
  new Promise<Response>((resolve) => setTimeout(resolve, 100, Response.json([])));

test('a late answer to an earlier search is not taken for that of the next one', async () => {
  answerGeocoder(findNothing);
  const { serviceFor } = openPage();
  const earlier = searchMapAddress('食堂');
  const next = searchMapAddress('光谷');
  (await serviceFor('食堂'))?.find('第一食堂');
  (await serviceFor('光谷'))?.find('光谷广场');
  expect(await next).toEqual({ success: true, data: [placeOf('光谷广场')] });
  expect(await earlier).toEqual({ success: true, data: [placeOf('第一食堂')] });
});

test('whoever finds a place first answers, and an empty list waits for the other', async () => {
  const { serviceFor } = openPage();
  const search = searchMapAddress('第一食堂');
  (await serviceFor('第一食堂'))?.find();
  expect((await search).data?.map(({ label }) => label)).toEqual([
    '第一食堂, 江城市洪山区江城理工大学中区',
  ]);
});

test('a search waits for a page that is still loading', async () => {
  answerGeocoder(findNothing);
  const { load, serviceFor } = openPage({ isReady: false });
  const search = searchMapAddress('光谷');
  load();
  (await serviceFor('光谷'))?.find('光谷广场');
  expect(await search).toEqual({ success: true, data: [placeOf('光谷广场')] });
});

test('a page that is closed keeps nobody waiting', async () => {
  openPage();
  const search = searchMapAddress('月球');
  closePage();
  expect(await search).toEqual({ success: true, data: [] });
});

test.each([
  [() => Promise.resolve(new Response('', { status: 503 })), '搜索失败（503），请稍后重试'],
  [() => Promise.resolve(Response.json({ error: 'busy' })), '搜索结果格式异常'],
  [() => Promise.reject(new TypeError('Failed to fetch')), '网络错误，请稍后重试'],
])('when nobody can answer, the merchant reads why', async (answer, message) => {
  answerGeocoder(answer);
  expect(await searchMapAddress('光谷')).toMatchObject({ success: false, message });
});
