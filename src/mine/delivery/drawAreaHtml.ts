import { buildLeafletMapHtml } from '../../shop/map/leafletMapHtml';
import type { MapPoint } from '../../shop/map/mapPoint';
import { COLORS, SHADE } from '../../ui/palette';

/** A map around a shop, on which a finger sets and drags the corners of an area. */
export function drawAreaHtml({ latitude, longitude }: MapPoint): string {
  return buildLeafletMapHtml({
    initLat: latitude,
    initLng: longitude,
    afterMapReadyScript: DRAWING_SCRIPT,
  });
}

/** The page keeps no corners of its own: it tells of a finger, and draws what the app answers. */
const DRAWING_SCRIPT = `
var drawn = L.layerGroup().addTo(map), area = null, self = null, isLocating = false, isAsked = false, isTouched = false;
// Quick taps set corners, and do not enlarge the map.
map.doubleClickZoom.disable();
map.on('dragstart zoomstart click', function () { isTouched = true; });
map.on('click', function (event) { tell({ type: 'add' }, event.latlng); });
place([initLat, initLng], '${COLORS.primary}', '店铺位置');

function tell(message, place) {
  message.latitude = roundTo(6, place.lat);
  message.longitude = roundTo(6, place.lng);
  post(message);
}
function place(point, colour, name) {
  return L.circleMarker(point, { radius: 8, weight: 2, color: '#fff', fillColor: colour, fillOpacity: 1 })
    .bindTooltip(name, { permanent: true, direction: 'top', offset: [0, -8] }).addTo(map);
}

window.setFencePoints = function (points) {
  var corners = points.map(function (point) { return [point.latitude, point.longitude]; });
  drawn.clearLayers();
  var outline = L.polygon(corners, { color: '${COLORS.primary}', weight: 3, opacity: 0.85 });
  drawn.addLayer(outline);
  corners.forEach(function (corner, index) {
    var marker = dot(corner, '${SHADE.wrong}', true);
    drawn.addLayer(marker);
    marker.on('drag', function () {
      corners[index] = marker.getLatLng();
      outline.setLatLngs(corners);
    });
    marker.on('dragend', function () { tell({ type: 'move', index: index }, marker.getLatLng()); });
  });
  area = outline;
  showWhole();
};

// What was drawn earlier is shown as a whole, as soon as the map has a size.
function showWhole() {
  if (isTouched || !area || area.isEmpty() || !map.getSize().x) return;
  map.fitBounds(area.getBounds(), { maxZoom: 15 });
  isTouched = true;
}
map.on('resize', showWhole);

// The map goes to the phone when it is asked to, and by itself only before anything was done on it.
window.goToCenter = function () {
  isAsked = true;
  window.locateSelfOnce();
};
window.locateSelfOnce = function () {
  if (isLocating) return;
  if (!navigator.geolocation) {
    post({ type: 'locate_error', message: 'geolocation_unsupported' });
    return;
  }
  isLocating = true;
  navigator.geolocation.getCurrentPosition(function (position) {
    isLocating = false;
    var found = ofWorld({ lat: position.coords.latitude, lng: position.coords.longitude });
    if (self) self.remove();
    self = place(found, '${SHADE.done}', '我的位置');
    if (isAsked || !isTouched) map.setView(found, 15);
    isAsked = false;
    tell({ type: 'user_location' }, found);
  }, function (error) {
    isLocating = isAsked = false;
    post({ type: 'locate_error', message: error.message || 'locate_failed' });
  }, { enableHighAccuracy: true, timeout: 15000, maximumAge: 10000 });
};
`;
