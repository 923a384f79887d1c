import { type ApiResult, failure, parseHttpJsonBody } from '../../net/answer';
import { send } from '../../net/sender';
import { settings } from '../../settings';
import { formEncode } from '../../util/percentEncode';
import { wording } from '../../util/wording';
import { readAnswer } from '../outcome';
import { number, recordReader, textOrEmpty } from '../read';
import { rowsOf } from '../values';

/** A place that was found by its words. */
interface FoundPlace {
  label: string;
  latitude: number;
  longitude: number;
}

const LIMIT_MS = 12_000;

/** Asks a public map for a place. It is none of our services, and answers in a form of its own. */
export async function searchAddressNominatim(keyword: string): Promise<ApiResult<FoundPlace[]>> {
  const query = formEncode({ q: keyword, format: 'json', limit: 10, countrycodes: 'cn' });
  const latest = Date.now() + LIMIT_MS;
  const answer = await send(
    () => ({
      url: `${settings.map.addressSearch}/search?${query}`,
      init: { headers: { Accept: 'application/json', 'User-Agent': ASKER } },
      limitMs: LIMIT_MS,
    }),
    {
      judge: judgePlaces,
      messageOf: () =>
        Date.now() < latest ? '网络错误，请稍后重试' : '搜索超时，请检查网络后重试',
    },
  );
  return readAnswer(answer, (places) => rowsOf(places).map(readPlace).filter(isWhole));
}

function judgePlaces(body: string, status: number): ApiResult {
  if (status !== 200) return failure(`搜索失败${wording(`（${status}）`, '')}，请稍后重试`);
  const parsed = parseHttpJsonBody(body);
  return parsed.ok && Array.isArray(parsed.json)
    ? { success: true, data: parsed.json }
    : failure(wording('搜索结果格式异常', '搜索失败，请稍后重试'));
}

/** The public map answers only to apps that give their name. */
const ASKER = 'QivBusinessMerchantApp/2.3.5 (shop-decoration-map-search)';

const readPlace = recordReader({
  label: textOrEmpty('display_name'),
  latitude: number('lat'),
  longitude: number('lon'),
});

function isWhole(place: ReturnType<typeof readPlace>): place is FoundPlace {
  return place.label !== '' && place.latitude !== undefined && place.longitude !== undefined;
}
