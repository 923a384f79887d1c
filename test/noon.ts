/**
 * It is always noon when a test file begins: the same orders wait in the seeded shops, whenever the
 * tests are run. A test for another hour sets it with jest's own clock.
 */
const RealDate = Date;
const untilNoon = new Date().setHours(12, 0, 0, 0) - Date.now();

globalThis.Date = class extends RealDate {
  constructor(...parts: []) {
    super(...(parts.length > 0 ? parts : ([Date.now()] as unknown as [])));
  }

  static override now() {
    return RealDate.now() + untilNoon;
  }
} as DateConstructor;
