import { readAnswer } from '../../api/outcome';
import { searchAddressNominatim } from '../../api/regions/searchAddressNominatim';
import type { ApiResult } from '../../net/answer';
import type { MapSearchHit } from './mapMessages';
import { pointOfWorld } from './mapPoint';
import { searchTencentJsMapAddress } from './tencentJsMapSearch';

/** Asks the map maker and a public map at once, and takes the places of whoever finds any first. */
export function searchMapAddress(keyword: string): Promise<ApiResult<MapSearchHit[]>> {
  const nominatim = searchAddressNominatim(keyword).then((answer) =>
    readAnswer(answer, (places) => places.map(pointOfWorld)),
  );
  const searches = [searchTencentJsMapAddress(keyword), nominatim.then(({ data = [] }) => data)];
  return new Promise((resolve) => {
    for (const search of searches) {
      void search.then((data) => data.length > 0 && resolve({ success: true, data }));
    }
    // Nobody found anything: the public map knows whether that is an answer or a failure.
    void Promise.all(searches).then(() => resolve(nominatim));
  });
}
