/** Keeps a browser from scrolling the page under a dragging finger; a phone has no such style. */
export const KEEPS_TOUCH = { touchAction: 'none' };
