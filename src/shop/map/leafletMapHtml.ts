import { COORDINATES_SCRIPT, LEAFLET_SCRIPT, LEAFLET_STYLE } from '../../assets/generated/leaflet';
import { settings } from '../../settings';

const { site, tiles } = settings.map;

/** The address under which a map page is shown: the map maker's site. */
export const LEAFLET_MAP_HOST_BASE = `${site}/`;

interface LeafletMapOptions {
  /** Where the map begins. */
  initLat: number;
  initLng: number;
  /**
   * What the page does beside showing a map. The script shares the scope of the page's own: `map`,
   * `post(message)`, `roundTo(decimals, degrees)`, `ofWorld(place)` for a place as the phone measures it, and
   * `dot(point, colour, isDraggable)`.
   */
  afterMapReadyScript: string;
  /** Asks the Chinese map makers first, unless told otherwise. */
  preferChinaTiles?: boolean;
  backgroundColor?: string;
  /** Stands in the head: the scripts from outside. */
  head?: string;
}

/**
 * A page that shows a map and is told to, and tells, what `mapMessages.ts` lists. It carries all that
 * it needs but the pieces of the map themselves.
 */
export function buildLeafletMapHtml({
  initLat,
  initLng,
  afterMapReadyScript,
  preferChinaTiles = true,
  backgroundColor = '#e8e4dc',
  head = '',
}: LeafletMapOptions): string {
  const sources = preferChinaTiles
    ? [...CHINESE_TILES, ...WORLD_TILES]
    : [...WORLD_TILES, ...CHINESE_TILES];
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<meta name="referrer" content="no-referrer-when-downgrade">
<style>${LEAFLET_STYLE}${MAP_STYLE}
html, body, #map, .leaflet-container { background: ${backgroundColor}; }</style>
${head}
</head>
<body>
<div id="map"></div>
<script>${LEAFLET_SCRIPT}</script>
<script>${COORDINATES_SCRIPT}</script>
<script>
(function () {
var initLat = ${initLat}, initLng = ${initLng}, sources = ${JSON.stringify(sources)};
${MAP_SCRIPT}
${afterMapReadyScript}
post({ type: 'ready' });
})();
</script>
</body>
</html>`;
}

/** A server of map pieces. The map asks the next one when nothing comes from this one. */
interface TileSource {
  name: keyof typeof tiles;
  url: string;
  subdomains: string;
  maxZoom: number;
  attribution: string;
  /** Its pieces follow the world's coordinates, some hundred metres off the Chinese ones. */
  isOfWorld?: boolean;
}

const CHINESE_TILES = [
  tileSource(
    'tencent',
    '/realtimerender?z={z}&x={x}&y={-y}&type=vector&style=0',
    '腾讯地图',
    '0123',
  ),
  tileSource('tencent_road', '/tile?z={z}&x={x}&y={-y}&styleid=1&version=297', '腾讯地图', '0123'),
  tileSource(
    'geoq',
    '/ArcGIS/rest/services/ChinaOnlineCommunity/MapServer/tile/{z}/{y}/{x}',
    'GeoQ',
  ),
];

const WORLD_TILES = [
  tileSource('carto', '/rastertiles/voyager/{z}/{x}/{y}{r}.png', 'CARTO', 'abcd', 19),
  tileSource('osm', '/{z}/{x}/{y}.png', 'OpenStreetMap', '', 19),
].map((source) => ({ ...source, isOfWorld: true }));

function tileSource(
  name: TileSource['name'],
  path: string,
  maker: string,
  subdomains = '',
  maxZoom = 18,
): TileSource {
  return { name, url: tiles[name] + path, subdomains, maxZoom, attribution: `&copy; ${maker}` };
}

/** Buttons and dots are as large as a finger needs them. */
const MAP_STYLE = `
html, body, #map { height: 100%; margin: 0; padding: 0; overflow: hidden; }
.leaflet-container { font-family: sans-serif; }
.leaflet-touch .leaflet-bar a, .leaflet-bar a { width: 44px; height: 44px; line-height: 44px; }
.dot { display: flex; align-items: center; justify-content: center; }
.dot i { width: 16px; height: 16px; border: 2px solid #fff; border-radius: 50%;
  box-shadow: 0 1px 4px rgba(0, 0, 0, 0.4); }
`;

/** A piece of the map comes within this time, or the next server is asked. */
const PATIENCE_MS = 3500;

const MAP_SCRIPT = `
function post(message) {
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(message));
}
function roundTo(decimals, degrees) {
  return Number(degrees.toFixed(decimals));
}
if (!window.L) {
  post({ type: 'error', message: 'leaflet_script_load_failed' });
  return;
}

// All places are in the Chinese system. On a map of the world they are drawn where it has them.
var isMapOfWorld = false, plane = L.Projection.SphericalMercator;
function moved(place, from, to) {
  var degrees = gcoord.transform([place.lng, place.lat], from, to);
  return L.latLng(degrees[1], degrees[0]);
}
function ofWorld(place) {
  return moved(place, gcoord.WGS84, gcoord.GCJ02);
}
var projection = L.extend({}, plane, {
  project: function (place) {
    return plane.project(isMapOfWorld ? moved(place, gcoord.GCJ02, gcoord.WGS84) : place);
  },
  unproject: function (point) {
    var place = plane.unproject(point);
    return isMapOfWorld ? ofWorld(place) : place;
  }
});

var map = L.map('map', { crs: L.extend({}, L.CRS.EPSG3857, { projection: projection }) });
map.setView([initLat, initLng], 15);
map.attributionControl.setPrefix(false);
// A page may be there before its view has a size.
window.measureMap = function () { map.invalidateSize(); };

function dot(point, colour, isDraggable) {
  var icon = L.divIcon({
    className: 'dot', iconSize: [44, 44], html: '<i style="background:' + colour + '"></i>'
  });
  return L.marker(point, { icon: icon, draggable: isDraggable, keyboard: false }).addTo(map);
}

(function askNextSource(failed) {
  if (failed) map.removeLayer(failed);
  var source = sources.shift();
  if (!source) {
    post({ type: 'tile_error', message: 'all_tile_layers_failed' });
    return;
  }
  var centre = map.getCenter();
  isMapOfWorld = !!source.isOfWorld;
  map.setView(centre, map.getZoom(), { reset: true });
  var layer = L.tileLayer(source.url, source);
  var errors = 0, isSettled = false;
  function settle() {
    isSettled = true;
    clearTimeout(patience);
  }
  function giveUp() {
    if (isSettled) return;
    settle();
    askNextSource(layer);
  }
  var patience = setTimeout(giveUp, ${PATIENCE_MS});
  layer.on('tileerror', function () {
    errors += 1;
    if (errors === 2) giveUp();
  });
  layer.on('tileload', function () {
    if (isSettled) return;
    settle();
    post({ type: 'tiles_ok', source: source.name });
  });
  layer.addTo(map);
})();
`;
