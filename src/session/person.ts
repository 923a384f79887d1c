import { createLatest } from '../util/latest';

/**
 * Who uses the app. Whoever begins to log in, by password or by code, logs out or applies for a
 * shop takes the next ticket: what is answered late about the person before them is neither stored
 * nor shown.
 */
export const person = createLatest();
