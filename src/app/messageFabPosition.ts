import { getItem, setItem } from '../platform/keyValueStore';
import { messageFabBottomClearance } from './tabBarSizes';

export const FAB_SIZE = 52;
const EDGE = 14;
const KEY = '@qiv_message_fab_xy_v2';

export interface FabPoint {
  x: number;
  y: number;
}

export interface MessageFabBounds {
  minX: number;
  maxX: number;
  minY: number;
  maxY: number;
}

interface Size {
  width: number;
  height: number;
}

/** Where the button may rest: clear of the page's header and of the tab bar. */
export function messageFabBounds(
  window: Size,
  insets: { top: number; bottom: number },
): MessageFabBounds {
  const minY = insets.top + FAB_SIZE;
  const floor = window.height - messageFabBottomClearance(insets.bottom);
  return {
    minX: EDGE,
    maxX: Math.max(EDGE, window.width - FAB_SIZE - EDGE),
    minY,
    maxY: Math.max(minY, floor - FAB_SIZE - EDGE),
  };
}

export function clampFab({ x, y }: FabPoint, bounds: MessageFabBounds): FabPoint {
  return {
    x: Math.min(Math.max(x, bounds.minX), bounds.maxX),
    y: Math.min(Math.max(y, bounds.minY), bounds.maxY),
  };
}

/** Released, the button goes to the nearer side of the window. */
export function snapMessageFab(
  released: FabPoint,
  bounds: MessageFabBounds,
  windowWidth: number,
): FabPoint {
  const isLeft = released.x + FAB_SIZE / 2 < windowWidth / 2;
  return { x: isLeft ? bounds.minX : bounds.maxX, y: clampFab(released, bounds).y };
}

/** Where the button was last released, if that is known. */
export async function readFabPoint(): Promise<FabPoint | undefined> {
  try {
    const { x, y } = JSON.parse((await getItem(KEY)) ?? '{}');
    return Number.isFinite(x) && Number.isFinite(y) ? { x, y } : undefined;
  } catch {
    return undefined;
  }
}

export async function storeFabPoint(point: FabPoint): Promise<void> {
  await setItem(KEY, JSON.stringify(point)).catch(() => {});
}
