import { normalizeAccountPrinterFromApi } from './accountPrinter';

test.each([
  [null, undefined],
  [[{ sn: '1' }], undefined],
  [{}, undefined],
  [{ sn: ' ', brand_id: null }, undefined],
  [{ brand_id: '', brandId: 2, machineNo: ' 7 ' }, { machine_no: '7' }],
])('the account printer %j', (raw, printer) => {
  expect(normalizeAccountPrinterFromApi(raw)).toEqual(printer);
});
