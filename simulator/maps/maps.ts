import { Hono } from 'hono';
import { settings } from '../../src/settings';
import { drawTile, type Tile } from './drawTile';
import { findPlaces, PLACES, placeInWorld } from './places';

/** The map makers: pieces of maps, a search that runs in a page, and one that is asked for an answer. */
export const maps = new Hono();

maps.get('/tiles/:server/*', (context) => {
  const { pathname, searchParams } = new URL(context.req.url);
  const server = context.req.param('server');
  const tile = readTile(server, pathname, searchParams);
  if (!tile) return context.notFound();
  const places = ['carto', 'osm'].includes(server) ? PLACES.map(placeInWorld) : PLACES;
  return context.body(drawTile(tile, places), 200, { 'Content-Type': 'image/svg+xml' });
});

maps.get('/map/api/js', (context) => {
  if (context.req.query('key') !== settings.keys.map) return context.text('key 无效', 403);
  const library = new URL('library.js', context.req.url).href;
  return context.body(loaderOf(library, context.req.query('callback')), 200, SCRIPT);
});

maps.get('/map/api/library.js', (context) => {
  const places = new URL('../places', context.req.url).href;
  return context.body(SEARCH_LIBRARY.replace('PLACES', JSON.stringify(places)), 200, SCRIPT);
});

maps.get('/map/places', (context) => context.json(findPlaces(context.req.query('keyword') ?? '')));

maps.get('/geocoder/search', (context) =>
  context.json(
    findPlaces(context.req.query('q') ?? '')
      .map(placeInWorld)
      .map(({ name, address, latitude, longitude }) => ({
        lat: String(latitude),
        lon: String(longitude),
        display_name: `${name}, ${address}`,
      })),
  ),
);

/** Each server has its own way to name a piece. */
function readTile(server: string, path: string, query: URLSearchParams): Tile | undefined {
  if (server.startsWith('tencent')) {
    const [z = NaN, x = NaN, fromSouth = NaN] = ['z', 'x', 'y'].map((name) =>
      Number(query.get(name) ?? NaN),
    );
    return whole({ z, x, y: 2 ** z - 1 - fromSouth });
  }
  const [, z, first, second] = /\/(\d+)\/(\d+)\/(\d+)(?:@2x)?(?:\.png)?$/.exec(path) ?? [];
  const [x, y] = server === 'geoq' ? [second, first] : [first, second];
  return whole({ z: Number(z), x: Number(x), y: Number(y) });
}

function whole(tile: Tile): Tile | undefined {
  return Object.values(tile).every(Number.isInteger) ? tile : undefined;
}

const SCRIPT = { 'Content-Type': 'text/javascript; charset=utf-8' };

/**
 * What stands at the library's address only loads it. Who doesn't want to be called back gets it written into
 * the page, which a browser allows no script that came later.
 */
function loaderOf(library: string, callback?: string): string {
  return callback
    ? `var script = document.createElement('script');
       script.src = ${JSON.stringify(library)};
       script.onload = function () { window[${JSON.stringify(callback)}](); };
       document.head.appendChild(script);`
    : `document.write('<script src="${library}"></' + 'script>');`;
}

/** As much of the map maker's library as the app uses. */
const SEARCH_LIBRARY = `
window.qq = { maps: { SearchService: function (options) {
  this.setLocation = this.setPageIndex = this.setPageCapacity = function () {};
  this.search = function (keyword) {
    fetch(PLACES + '?keyword=' + encodeURIComponent(keyword))
      .then(function (answer) { return answer.json(); })
      .then(function (places) {
        if (places.length === 0) return options.error('NO_RESULTS');
        options.complete({ type: 'POI_LIST', detail: { pois: places.map(function (place) {
          return { name: place.name, address: place.address,
            latLng: { lat: place.latitude, lng: place.longitude } };
        }) } });
      }, function () { options.error('ERROR'); });
  };
} } };
`;
