/**
 * A browser has no protected store for a page: this one is NOT protected. It serves development
 * and demonstration, with accounts of the simulator.
 */
export {
  getItem as getSecret,
  removeItem as removeSecret,
  setItem as setSecret,
} from './keyValueStore';
