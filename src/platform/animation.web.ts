/** In a browser the app moves things, frame by frame. */
export const MOVES_BY_ITSELF = false;
