/** What lies over what, from the bottom up. Dialogs and sheets lie over all of it. */
const ORDER = [
  'tabBar',
  'mealReady',
  'messageButton',
  'flow',
  'openingHub',
  'page',
  'messageCenter',
  'webPage',
  'toast',
  'tapCatcher',
] as const;

export type LayerName = (typeof ORDER)[number];

/**
 * The place of a layer, as a style. No view has an elevation: Android would draw it above all that have
 * none, whatever their places.
 */
export function layer(name: LayerName): { zIndex: number } {
  return { zIndex: ORDER.indexOf(name) + 1 };
}
