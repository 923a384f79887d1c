import { changesSince } from './changesSince';

const OPENED = { fee: '3', least: '15' };

test('whichever of the saves without an answer has arrived, old values that were put back count', () => {
  const changes = changesSince(OPENED);
  const first = changes(OPENED, { ...OPENED, fee: '4' });
  changes(OPENED, { ...OPENED, least: '20' });
  expect(changes(first, OPENED)).toEqual(OPENED);
});
