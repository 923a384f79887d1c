import { createStore } from 'zustand/vanilla';
import type { MapPageMessage } from '../../shop/map/mapMessages';
import { type MapPoint, pointOfTexts } from '../../shop/map/mapPoint';
import { changedAt } from '../../util/listParts';
import type { DeliveryAreaPoint } from './deliveryAreas';

export const FEWEST_CORNERS = 3;

/** The corners of an area, while a finger draws it. The map tells of the finger, and is told the corners. */
export function createAreaDrawing(area: readonly DeliveryAreaPoint[]) {
  const store = createStore<{ corners: readonly MapPoint[] }>(() => ({
    // A corner that is no place is left out.
    corners: area.flatMap(({ lat, lng }) => pointOfTexts(lat, lng) ?? []),
  }));
  const change = (update: (corners: readonly MapPoint[]) => readonly MapPoint[]) =>
    store.setState(({ corners }) => ({ corners: update(corners) }));

  return {
    store,
    undo: () => change((corners) => corners.slice(0, -1)),
    clear: () => change(() => []),

    hear(message: MapPageMessage): void {
      if (message.type !== 'add' && message.type !== 'move') return;
      const { latitude, longitude } = message;
      const corner = { latitude, longitude };
      change((corners) =>
        message.type === 'add' ? [...corners, corner] : changedAt(corners, message.index, corner),
      );
    },

    /** As the service writes it. */
    area: (): DeliveryAreaPoint[] =>
      store.getState().corners.map(({ latitude, longitude }) => ({
        lat: latitude.toFixed(6),
        lng: longitude.toFixed(6),
      })),
  };
}
