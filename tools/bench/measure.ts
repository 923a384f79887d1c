import { orderPage } from '../../src/api/orders/orders';
import { judgeBody, judgeBodyWithBigInt } from '../../src/net/answer';
import { buildGetQuery } from '../../src/net/envelope';
import { orderListItemToOrderItem } from '../../src/orders/orderItem';

/** How many times as long as `JSON.parse` the same text takes on each road, in this one run. */
function measure(body: string) {
  const ask = () => buildGetQuery({ token: 'token', supplierId: '1', pageNo: '1' });
  const readCards = () => {
    const answer = judgeBody(body);
    return orderPage(answer.data).data.map(orderListItemToOrderItem);
  };
  return medianRatios(() => JSON.parse(body), {
    'signing, judging and reading an answer': () => [ask(), judgeBody(body)],
    'the same with long ids kept as text': () => [ask(), judgeBodyWithBigInt(body)],
    'from an answer to the records of its order cards': readCards,
  });
}

/** Takes turns between the roads, so that a busy moment of the machine hits all alike. */
function medianRatios(base: () => unknown, roads: Record<string, () => unknown>) {
  const times = Object.fromEntries(Object.keys(roads).map((name) => [name, [] as number[]]));
  for (let round = 0; round < 60; round += 1) {
    const baseTime = timeOf(base);
    for (const [name, road] of Object.entries(roads)) times[name]?.push(timeOf(road) / baseTime);
  }
  return Object.fromEntries(Object.entries(times).map(([name, ratios]) => [name, median(ratios)]));
}

function timeOf(work: () => unknown): number {
  const start = performance.now();
  for (let turn = 0; turn < 10; turn += 1) work();
  return performance.now() - start;
}

function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
}

Object.assign(globalThis, { measure });
