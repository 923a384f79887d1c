import { dayOf } from '../core/stamp';
import { createWorld } from '../core/world';
import { dueAt, isToMake, wantedAt } from './order';
import { orderBookOf } from './orderBook';

describe.each(['00:05', '02:20', '07:40', '12:10', '18:00', '23:55'])('at %s', (time) => {
  const now = new Date(`2027-03-08T${time}:00`);
  const book = orderBookOf(createWorld(() => now).at());

  test('the shop is in the middle of its work', () => {
    const toMake = book.orders.filter(
      (order) => isToMake(order) && dayOf(wantedAt(order)) === dayOf(now),
    );
    const late = toMake.filter((order) => order.kind !== 3 && dueAt(order) < now);
    const justIn = toMake.filter(({ paidAt }) => now.getTime() - paidAt.getTime() < 300_000);
    const askedBack = book.orders.filter(({ complaint }) => complaint?.state === 'waiting');

    expect(toMake.length).toBeGreaterThanOrEqual(15);
    expect(late).not.toHaveLength(0);
    expect(late.length).toBeLessThan(toMake.length / 2);
    expect(justIn).not.toHaveLength(0);
    expect(askedBack.length).toBeGreaterThanOrEqual(3);
    expect(askedBack.every(({ paidAt }) => dayOf(paidAt) === dayOf(now))).toBe(true);
  });

  test('nothing lies in the future, and yesterday is done', () => {
    const moments = book.orders.flatMap(({ paidAt, handover, notifiedAt, complaint }) => [
      paidAt,
      handover?.at ?? paidAt,
      notifiedAt ?? paidAt,
      ...(complaint?.steps.map(({ at }) => at) ?? []),
    ]);
    expect(moments.filter((moment) => moment > now)).toEqual([]);

    const leftOver = book.orders.filter(
      (order) => isToMake(order) && !order.bookedFor && dayOf(order.paidAt) !== dayOf(now),
    );
    expect(leftOver).toEqual([]);
  });

  test('ids are unique, and ticket numbers rise with the day', () => {
    const ids = book.orders.map(({ id }) => id);
    expect(new Set(ids).size).toBe(ids.length);
    const numbers = book.orders
      .filter(({ paidAt }) => dayOf(paidAt) === dayOf(now))
      .map(({ shortNum }) => shortNum);
    expect(numbers).toEqual([...new Set(numbers)].sort((a, b) => b - a));
  });
});
