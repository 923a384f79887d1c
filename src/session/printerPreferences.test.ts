import { storage } from '../../test/storage';
import {
  applyPrinterPrefsFromAccountPrinter,
  clearPrinterPreferences,
  getStoredPrinterBrandId,
  loadPrinterFormSliceForBrand,
  savePrinterPreferencesAfterSubmit,
} from './printerPreferences';

const EMPTY = { copies: '', machineNo: '', secret: '', remarkLimit: '', limitRemark: false };
const form = { brandId: '2', copies: '3', machineNo: '7001', secret: 'key', remarkLength: '' };

beforeEach(clearPrinterPreferences);

test.each([
  ['1', { sn: 'S1', machine_no: 'M1', machine_key: 'K1' }, { machineNo: 'S1', secret: '' }],
  ['1', { machine_no: 'M1' }, { machineNo: '', secret: '' }],
  ['2', { sn: 'S1', machine_no: 'M1', machine_key: 'K1' }, { machineNo: 'M1', secret: 'K1' }],
  ['4', { machine_no: 'M1', machine_key: ' ' }, { machineNo: 'M1', secret: '' }],
  ['9', { sn: 'S1', machine_no: 'M1', machine_key: 'K1' }, { machineNo: 'M1', secret: 'K1' }],
])('the account’s printer of brand %s fills its own form', async (brand, printer, slice) => {
  await applyPrinterPrefsFromAccountPrinter({
    brand_id: ` ${brand} `,
    contact_number: '2',
    ...printer,
  });
  expect(await getStoredPrinterBrandId()).toBe(brand);
  expect(await loadPrinterFormSliceForBrand(brand)).toEqual({ ...EMPTY, copies: '2', ...slice });
});

test('the remark limit belongs to the stored brand', async () => {
  await savePrinterPreferencesAfterSubmit({ ...form, remarkLength: ' 20 ' });
  expect(await loadPrinterFormSliceForBrand('2')).toMatchObject({
    remarkLimit: '20',
    limitRemark: true,
  });
  expect(await loadPrinterFormSliceForBrand('4')).toEqual(EMPTY);
});

test('a saved form replaces all that was stored; other brands share one place', async () => {
  await savePrinterPreferencesAfterSubmit(form);
  await savePrinterPreferencesAfterSubmit({ ...form, brandId: '8', machineNo: '' });
  expect(await loadPrinterFormSliceForBrand('2')).toEqual(EMPTY);
  const slice = { ...EMPTY, copies: '3', secret: 'key' };
  expect(await loadPrinterFormSliceForBrand('8')).toEqual(slice);
  expect(await loadPrinterFormSliceForBrand('9')).toEqual(slice);
});

test('printer keys stand in the protected store only', async () => {
  await savePrinterPreferencesAfterSubmit(form);
  const stored = await storage.getMany(await storage.getAllKeys());
  expect(Object.values(stored)).not.toContain('key');
});

test('overlapping replacements never mix two printers', async () => {
  await Promise.all([
    savePrinterPreferencesAfterSubmit(form),
    applyPrinterPrefsFromAccountPrinter({ brand_id: '4', machine_no: 'M4', machine_key: 'K4' }),
  ]);
  expect(await getStoredPrinterBrandId()).toBe('4');
  expect(await loadPrinterFormSliceForBrand('2')).toEqual(EMPTY);
  expect(await loadPrinterFormSliceForBrand('4')).toMatchObject({ machineNo: 'M4', secret: 'K4' });
});
