import { getItem, removeItems, setItems } from '../platform/keyValueStore';
import { getSecret, removeSecret, setSecret } from '../platform/secretStore';
import { createSerialQueue } from '../util/serialQueue';
import { textOf } from '../util/text';

/** The printer's settings on this phone, kept for each brand, so that the printer form opens filled in. */
export const PRINTER_PREFERENCE_KEYS = {
  brandId: '@qiv_printer_brand_id',
  remarkLength: '@qiv_printer_remark_length',
  sn: '@qiv_printer_sn',
  contactNumber: '@qiv_printer_contact_number',
  machineNo: '@qiv_printer_machine_no',
  machineKey: '@qiv_printer_machine_key',
  contactNumber2: '@qiv_printer_contact_number2',
  mothPrintNo: '@qiv_printer_moth_print_no',
  mothPrintKey: '@qiv_printer_moth_print_key',
  mothPrintNumber: '@qiv_printer_moth_print_number',
  otNo: '@qiv_printer_ot_no',
  otKey: '@qiv_printer_ot_key',
  otNumber: '@qiv_printer_ot_number',
  otSn: '@qiv_printer_ot_sn',
} as const;

type Member = keyof typeof PRINTER_PREFERENCE_KEYS;
type Preferences = Partial<Record<Member, string>>;

/** Where a brand's values are kept. The printer key is a credential and goes to the protected store. */
interface BrandSlots {
  copies: Member;
  machineNo: Member;
  secret?: Member;
}

const SLOTS: Readonly<Record<string, BrandSlots>> = {
  '1': { copies: 'contactNumber', machineNo: 'sn' },
  '2': { copies: 'contactNumber2', machineNo: 'machineNo', secret: 'machineKey' },
  '4': { copies: 'mothPrintNumber', machineNo: 'mothPrintNo', secret: 'mothPrintKey' },
};
const OTHER_SLOTS: BrandSlots = { copies: 'otNumber', machineNo: 'otNo', secret: 'otKey' };

const MEMBERS = Object.keys(PRINTER_PREFERENCE_KEYS) as Member[];
const SECRETS: readonly Member[] = ['machineKey', 'mothPrintKey', 'otKey'];
const PLAIN_KEYS = MEMBERS.filter((member) => !SECRETS.includes(member)).map(
  (member) => PRINTER_PREFERENCE_KEYS[member],
);

/** The printer of which an account tells. */
export interface AccountPrinter {
  brand_id?: string;
  brand_name?: string;
  contact_number?: string;
  sn?: string;
  machine_no?: string;
  machine_key?: string;
  remark_length?: string;
}

export interface PrinterFormSlice {
  copies: string;
  machineNo: string;
  secret: string;
  remarkLimit: string;
  limitRemark: boolean;
}

export interface PrinterPreferencesSubmit {
  brandId: string;
  copies: string;
  machineNo: string;
  secret: string;
  /** Empty when the form sets no limit. */
  remarkLength: string;
}

const queue = createSerialQueue();

/** Replaces what is stored by what the account says. */
export function applyPrinterPrefsFromAccountPrinter(printer?: AccountPrinter): Promise<void> {
  const brandId = textOf(printer?.brand_id).trim();
  const preferences: Preferences = { brandId, remarkLength: printer?.remark_length };
  if (printer && brandId) {
    const slots = slotsOf(brandId);
    preferences[slots.copies] = printer.contact_number;
    preferences[slots.machineNo] = brandId === '1' ? printer.sn : printer.machine_no;
    if (slots.secret) preferences[slots.secret] = printer.machine_key;
    if (slots === OTHER_SLOTS) preferences.otSn = printer.sn;
  }
  return replace(filled(preferences));
}

/** Replaces what is stored by what the printer form saved; a field left empty is stored empty. */
export function savePrinterPreferencesAfterSubmit(form: PrinterPreferencesSubmit): Promise<void> {
  const brandId = form.brandId.trim();
  const preferences = filled({ brandId, remarkLength: form.remarkLength });
  if (brandId) {
    const slots = slotsOf(brandId);
    preferences[slots.copies] = form.copies.trim();
    preferences[slots.machineNo] = form.machineNo.trim();
    if (slots.secret) Object.assign(preferences, filled({ [slots.secret]: form.secret }));
  }
  return replace(preferences);
}

/** What the printer form shows for a brand. The remark limit belongs to the stored brand only. */
export async function loadPrinterFormSliceForBrand(brandId: string): Promise<PrinterFormSlice> {
  const brand = brandId.trim();
  const slots = slotsOf(brand);
  const isStoredBrand = brand !== '' && brand === (await getStoredPrinterBrandId());
  const remarkLimit = isStoredBrand ? await read('remarkLength') : '';
  return {
    copies: await read(slots.copies),
    machineNo: await read(slots.machineNo),
    secret: slots.secret ? await read(slots.secret) : '',
    remarkLimit,
    limitRemark: remarkLimit !== '',
  };
}

export function getStoredPrinterBrandId(): Promise<string> {
  return read('brandId');
}

export function clearPrinterPreferences(): Promise<void> {
  return replace({});
}

function slotsOf(brandId: string): BrandSlots {
  return SLOTS[brandId] ?? OTHER_SLOTS;
}

async function read(member: Member): Promise<string> {
  const key = PRINTER_PREFERENCE_KEYS[member];
  return textOf(await (SECRETS.includes(member) ? getSecret(key) : getItem(key))).trim();
}

function filled(preferences: Preferences): Preferences {
  const trimmed = Object.entries(preferences).map(([member, value]) => [
    member,
    textOf(value).trim(),
  ]);
  return Object.fromEntries(trimmed.filter(([, value]) => value));
}

/** What the new preferences leave out is gone afterwards, the slots of other brands included. */
function replace(preferences: Preferences): Promise<void> {
  return queue(async () => {
    await removeItems(PLAIN_KEYS);
    const plain: Record<string, string> = {};
    for (const member of MEMBERS) {
      const key = PRINTER_PREFERENCE_KEYS[member];
      const value = preferences[member];
      if (SECRETS.includes(member)) await (value ? setSecret(key, value) : removeSecret(key));
      else if (value !== undefined) plain[key] = value;
    }
    await setItems(plain);
  });
}
