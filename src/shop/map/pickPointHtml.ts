import { buildLeafletMapHtml } from './leafletMapHtml';
import type { MapPoint } from './mapPoint';
import { TENCENT_JS_MAP_SEARCH_HEAD } from './tencentJsMapSearch';

/** A map with one marker, which goes where a finger taps or drags it, and a search for places. */
export function pickPointHtml({ latitude, longitude }: MapPoint): string {
  return buildLeafletMapHtml({
    initLat: latitude,
    initLng: longitude,
    afterMapReadyScript: MARKER_SCRIPT,
    head: TENCENT_JS_MAP_SEARCH_HEAD,
  });
}

const MARKER_SCRIPT = `
var marker = dot([initLat, initLng], '#E53935', true);
function report() {
  var place = marker.getLatLng();
  post({ type: 'coord', latitude: roundTo(3, place.lat), longitude: roundTo(3, place.lng) });
}
marker.on('dragend', report);
map.on('click', function (event) {
  marker.setLatLng(event.latlng);
  report();
});
window.setMapCenter = function (point) {
  var place = [point.latitude, point.longitude];
  map.setView(place, 15);
  marker.setLatLng(place);
};
`;
