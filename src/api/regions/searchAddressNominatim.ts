import { type ApiResult, failure, noAnswer } from '../../net/answer';
import { settings } from '../../settings';
import { formEncode } from '../../util/percentEncode';
import { number, recordReader, textOrEmpty } from '../read';

/** A place that was found by its words. */
export interface FoundPlace {
  label: string;
  latitude: number;
  longitude: number;
}

const LIMIT_MS = 12_000;

/** Asks a public map for a place. It is none of our services, and answers in a form of its own. */
export async function searchAddressNominatim(keyword: string): Promise<ApiResult<FoundPlace[]>> {
  const query = formEncode({ q: keyword, format: 'json', limit: 10, countrycodes: 'cn' });
  const patience = new AbortController();
  const limit = setTimeout(() => patience.abort(), LIMIT_MS);
  try {
    const answer = await fetch(`${settings.map.addressSearch}/search?${query}`, {
      headers: { Accept: 'application/json', 'User-Agent': ASKER },
      signal: patience.signal as RequestInit['signal'],
    });
    if (!answer.ok) return failure(`搜索失败（${answer.status}），请稍后重试`);
    const places: unknown = await answer.json();
    if (!Array.isArray(places)) return failure('搜索结果格式异常');
    return { success: true, data: places.map(readPlace).filter(isWhole) };
  } catch {
    return noAnswer(
      patience.signal.aborted ? '搜索超时，请检查网络后重试' : '网络错误，请稍后重试',
    );
  } finally {
    clearTimeout(limit);
  }
}

/** The public map wants to know who asks. */
const ASKER = 'QivBusinessMerchantApp/2.3.5 (shop-decoration-map-search)';

const readPlace = recordReader({
  label: textOrEmpty('display_name'),
  latitude: number('lat'),
  longitude: number('lon'),
});

function isWhole(place: ReturnType<typeof readPlace>): place is FoundPlace {
  return place.label !== '' && place.latitude !== undefined && place.longitude !== undefined;
}
