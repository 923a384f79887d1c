/*
 * Checks how a filter turns into texts: null and undefined drop out, and an array becomes JSON.
 */
import { toOrderOcQueryTextMap } from './orderQuery';

test('a filter travels as texts, without what is absent', () => {
  const filter = { pageNo: 2, status: '0', order_id: undefined, tel: null, days: [1], all: true };
  expect(toOrderOcQueryTextMap(filter)).toEqual({
    pageNo: '2',
    status: '0',
    days: '[1]',
    all: 'true',
  });
});
