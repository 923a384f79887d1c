import { isApiRecord, parseJsonIfString } from '../../api/values';
import type { MapPoint } from './mapPoint';

/** What a map page tells the app. */
export type MapPageMessage =
  /** The map is there and takes calls. */
  | { type: 'ready' }
  /** The first piece of the map can be seen; `source` names the server. */
  | { type: 'tiles_ok'; source: string }
  /** No server has a map: only its ground can be seen. */
  | { type: 'tile_error'; message: string }
  /** The page could not start. */
  | { type: 'error'; message: string }
  /** A finger put the marker there. */
  | ({ type: 'coord' } & MapPoint)
  | { type: 'searchResult'; reqId: number; list: MapSearchHit[] }
  /** A finger set a new corner of the area, or moved one. */
  | ({ type: 'add' } & MapPoint)
  | ({ type: 'move'; index: number } & MapPoint)
  | ({ type: 'user_location' } & MapPoint)
  | { type: 'locate_error'; message: string };

/** A place that was found by its words. */
export interface MapSearchHit extends MapPoint {
  label: string;
}

/** What the app asks of a map page: its functions, each with what it takes. */
export interface MapPageCalls {
  setMapCenter: [point: MapPoint];
  setFencePoints: [points: readonly MapPoint[]];
  /** Its place on the screen has another size. */
  measureMap: [];
  goToCenter: [];
  locateSelfOnce: [];
  __runSearch: [keyword: string, reqId: number];
}

/** The script of a call, which does nothing on a page without that function. */
export function mapPageCall<Name extends keyof MapPageCalls>(
  name: Name,
  ...values: MapPageCalls[Name]
): string {
  return `window.${name} && window.${name}(${values.map((value) => JSON.stringify(value)).join()})`;
}

/** A posted text, unless it is no message or lacks one of its numbers. */
export function readMapPageMessage(text: string): MapPageMessage | undefined {
  const message = parseJsonIfString(text);
  if (!isApiRecord(message)) return undefined;
  const { latitude = 0, longitude = 0, index = 0, reqId = 0 } = message;
  return [latitude, longitude, index, reqId].every(Number.isFinite)
    ? (message as unknown as MapPageMessage)
    : undefined;
}
