import { createStore } from 'zustand/vanilla';
import { endWork, noteTouch } from './atWork';
import { createStillRows } from './stillRows';

beforeEach(() => {
  jest.useFakeTimers();
  endWork();
});
afterEach(() => jest.useRealTimers());

/** A list of orders as it is drawn: those that are gone in brackets, then how many new ones wait. */
function openList(first: string) {
  const list = createStore(() => ({ items: [] as readonly string[] }));
  const places = createStillRows(list, (order) => order[0] ?? '', true);
  const become = (orders: string) => list.setState({ items: orders.split(' ') });
  const shown = () => {
    const { rows, gone, news } = places.store.getState();
    return [...rows.map((row) => (gone.has(row) ? `(${row})` : row)), `+${news}`].join(' ');
  };
  become(first);
  return { places, become, shown };
}

test('while somebody works no order moves, and a phone that lies on the counter is up to date', () => {
  const { places, become, shown } = openList('c b a');
  noteTouch();
  become('e d c! a');
  expect(shown()).toBe('c! (b) a +2');
  // Ten seconds after the last touch, not after the first one.
  jest.advanceTimersByTime(8000);
  noteTouch();
  jest.advanceTimersByTime(8000);
  expect(shown()).toBe('c! (b) a +2');
  expect(places.store.getState().moves).toBe(0);
  jest.advanceTimersByTime(2000);
  expect(shown()).toBe('e d c! a +0');
  expect(places.store.getState()).toMatchObject({ moves: 1, arrived: 2 });
});

test('who comes back sees the new orders at once, and taps are held up only if the old ones were read', () => {
  const { places, become, shown } = openList('b a');
  noteTouch();
  endWork();
  become('c b a');
  expect(shown()).toBe('c b a +0');
  expect(places.store.getState().moves).toBe(0);
  jest.advanceTimersByTime(400);
  become('d c b a');
  expect(places.store.getState().moves).toBe(1);
});

test('taps are held up only where rows move by themselves', () => {
  const list = createStore(() => ({ items: ['a', 'b'] }));
  const places = createStillRows(list, String, false);
  list.setState({ items: ['a', 'b'] });
  list.setState({ items: ['b', 'a'] });
  expect(places.store.getState()).toMatchObject({ rows: ['b', 'a'], moves: 0 });
});

test('what one is done with leaves at once, and what comes below moves nothing', () => {
  const { places, become, shown } = openList('a b c');
  noteTouch();
  places.letGo((order) => order === 'a');
  become('b c d e');
  expect(shown()).toBe('b c d e +0');
});

test('who comes back sees what the next answer brings, unless they have begun to work', () => {
  const { places, become, shown } = openList('a');
  noteTouch();
  jest.advanceTimersByTime(10);
  places.awaitNext();
  become('b a');
  expect(shown()).toBe('b a +0');
  become('c b a');
  expect(shown()).toBe('b a +1');

  places.awaitNext();
  jest.advanceTimersByTime(10);
  noteTouch();
  become('d c b a');
  expect(shown()).toBe('c b a +1');
});

test('a phone left far down a list goes on telling how many orders came, and shows them at the top', () => {
  const { places, become, shown } = openList('c b a');
  places.standAtTop(false);
  become('d c a');
  expect(shown()).toBe('c a +1');
  noteTouch();
  become('e d c');
  expect(shown()).toBe('c (a) +2');
  jest.advanceTimersByTime(60_000);
  expect(shown()).toBe('c +2');
  places.standAtTop(true);
  expect(shown()).toBe('e d c +0');
});

test('new orders are told where all that is shown has gone', () => {
  const { places, become, shown } = openList('b a');
  noteTouch();
  become('d c');
  expect(shown()).toBe('(b) (a) +2');
  places.clearGone();
  expect(shown()).toBe('d c +0');
});
