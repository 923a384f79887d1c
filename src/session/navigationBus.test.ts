import { parseStoreProgressNavPayload } from './navigationBus';

test.each<[unknown, string, string[]]>([
  ['notification', 'notification', []],
  [{ tab: 'mine', standaloneShopDelivery: 1 }, 'mine', ['standaloneShopDelivery']],
  [{ tab: 'shop', standaloneShopDelivery: true }, 'home', []],
  ['pending', 'home', []],
  [null, 'home', []],
])('%j leads to %s with the flows %j', (payload, tab, flows) => {
  const { tab: parsedTab, ...flags } = parseStoreProgressNavPayload(payload);
  expect(parsedTab).toBe(tab);
  expect(Object.entries(flags).flatMap(([name, asked]) => (asked ? [name] : []))).toEqual(flows);
});
