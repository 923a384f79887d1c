/** The phone moves things by itself, however busy the app is. */
export const MOVES_BY_ITSELF = true;
