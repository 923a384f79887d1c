import { bankAccountOf } from '../../simulator/settlement/banks';
import { deliveryStaffOf } from '../../simulator/shops/deliveryStaff';
import { licencesOf } from '../../simulator/shops/licences';
import { storefrontOf } from '../../simulator/shops/storefront';
import { tableCodesOf } from '../../simulator/shops/tableCodes';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { PATHS } from '../net/paths';
import { namesUnderWay } from '../records/underWay';
import { shopChanged } from '../session/appEvents';
import { account } from '../shop/account';
import { accountToEdit } from '../shop/editAccount';
import { ADDRESS, createShopAddress } from './address/shopAddress';
import { createBankAccount, findBankAccount } from './bankAccount/bankAccount';
import { AREAS, createDeliveryAreas } from './delivery/deliveryAreas';
import { createStaffForm, createStaffList, memberToEdit } from './delivery/deliveryStaff';
import { createBusinessHours, hoursToEdit } from './hours/businessHours';
import { createLicences, findLicences } from './licences/licences';
import { createMinePrinter } from './printer/minePrinter';
import { codesToEdit, createTableCodesForm } from './tableCodes/codesForm';
import { createTableCodes } from './tableCodes/tableCodes';

const simulator = useSimulator();
const tips = useTips();
const shopHere = () => simulator.world.at();

beforeEach(async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  await account.load();
});

/** A form that was opened, with two things that one may change on it. */
interface OpenForm {
  /** What it holds. */
  store: { getState: () => object; setState: (state: object) => void };
  one: () => void;
  other: () => void;
  save: () => Promise<unknown>;
}

async function read<Data>(opening: Promise<{ data?: Data }>): Promise<Data> {
  const { data } = await opening;
  if (data === undefined) throw new Error('The form did not open.');
  return data;
}

const CORNERS = [
  { lat: '30.500000', lng: '114.400000' },
  { lat: '30.510000', lng: '114.400000' },
  { lat: '30.510000', lng: '114.410000' },
];

/** What each form changes: how it is opened, and what is stored once both changes were saved. */
const ACCOUNT_FORMS: Form[] = [
  {
    name: '营业时间',
    path: PATHS.commercialSetting,
    async open() {
      const hours = createBusinessHours(await read(hoursToEdit()));
      return {
        store: hours.store,
        one: () => hours.toggleDay(0, 7),
        other: () => hours.removeSlot({ group: 0, slot: 1 }),
        save: () => hours.save(jest.fn()),
      };
    },
    stored: () => storefrontOf(shopHere()).hours,
    expected: [{ days: [1, 2, 3, 4, 5, 6], slots: [{ begin_time: '10:00' }] }],
  },
  {
    name: '配送区域',
    path: PATHS.commercialSetting,
    async open() {
      const areas = createDeliveryAreas(await read(accountToEdit(AREAS)));
      return {
        store: areas.store,
        one: () => areas.setFee(0, '3'),
        other: () => areas.setFee(1, '5'),
        save: areas.save,
      };
    },
    stored: () => storefrontOf(shopHere()).tiers,
    expected: [{ delivery_fee: '3' }, { delivery_fee: '5' }],
  },
  {
    name: '配送区域',
    path: PATHS.commercialSetting,
    async open() {
      const areas = createDeliveryAreas(await read(accountToEdit(AREAS)));
      return {
        store: areas.store,
        one: () => areas.setThreshold('20'),
        other: () => areas.setArea(1, CORNERS),
        save: areas.save,
      };
    },
    stored: () => storefrontOf(shopHere()),
    expected: { threshold: '20', tiers: [{ delivery_fee: '2.00' }, { area: CORNERS }] },
  },
  {
    name: '门店地址',
    path: PATHS.commercialSetting,
    async open() {
      const address = createShopAddress(await read(accountToEdit(ADDRESS)));
      return {
        store: address.store,
        one: () => address.change({ longitude: '114.5', latitude: '30.6' }),
        other: () => address.change({ address: '东区' }),
        save: () => address.save(jest.fn()),
      };
    },
    stored: () => storefrontOf(shopHere()),
    expected: { longitude: '114.5', latitude: '30.6' },
  },
];

interface Form {
  name: string;
  /** Where it is saved. */
  path: string;
  /** Where a save reads what stands there, unless that is the account. */
  readAt?: string;
  open: () => Promise<OpenForm>;
  stored: () => unknown;
  expected: object;
}

const FORMS: Form[] = [
  ...ACCOUNT_FORMS,
  {
    name: '打印机',
    path: PATHS.changeShopMessege,
    async open() {
      const printer = createMinePrinter();
      await printer.load();
      return {
        store: {
          getState: () => ({ ...printer.store.getState().data?.form }),
          setState: printer.change,
        },
        one: () => printer.change({ copies: '3' }),
        other: () => printer.change({ machineNo: ' 922 503\n188 ' }),
        save: printer.save,
      };
    },
    stored: () => shopHere().shop.printer,
    expected: { copies: 3, machineNo: '922503188', machineKey: 'k7d2p9xa' },
  },
  {
    name: '配送人员',
    path: PATHS.deliveryModify,
    readAt: PATHS.deliveryList,
    async open() {
      const staff = createStaffList();
      await staff.loadFromTop();
      const [first] = staff.store.getState().items;
      const member = createStaffForm(
        staff,
        await read(memberToEdit(staff, first ?? {}, jest.fn())),
      );
      return {
        store: member.store,
        one: () => member.change({ deliveryFee: '4' }),
        other: () => member.change({ deliveryName: '王军' }),
        save: () => member.save(jest.fn()),
      };
    },
    stored: () => deliveryStaffOf(shopHere())[0],
    expected: { deliveryFee: '4', deliveryName: '王军', calculateType: '0' },
  },
  {
    name: '桌贴',
    path: PATHS.scanTableQrCodeModify,
    readAt: PATHS.scanTableQrCodeList,
    async open() {
      const entries = createTableCodes();
      await entries.loadFromTop();
      const [first] = entries.store.getState().items;
      if (!first) throw new Error('There are no codes.');
      const codes = createTableCodesForm(
        entries,
        await read(codesToEdit(entries, first, jest.fn())),
      );
      return {
        store: codes.store,
        one: () => codes.change({ max_table: '20' }),
        other: () => codes.change({ table_prefix: 'B' }),
        save: () => codes.save(jest.fn()),
      };
    },
    stored: () => tableCodesOf(shopHere())[0],
    expected: { table_prefix: 'B', min_table: '1', max_table: '20' },
  },
];

/** To whom money goes is one thing: nobody gets the card of one phone under the name of the other. */
const BANK_ACCOUNT: Form = {
  name: '收款账户',
  path: PATHS.financeModify,
  readAt: PATHS.finance,
  async open() {
    const bank = createBankAccount(await read(findBankAccount()));
    return {
      store: bank.store,
      one: () => bank.change({ pay_name: '陈国强' }),
      other: () => bank.change({ bank_account_encryption: '6222 0230 1' }),
      save: () => bank.save(jest.fn()),
    };
  },
  stored: () => bankAccountOf(shopHere()),
  expected: { pay_name: '陈国强', bank_account_encryption: '622202301' },
};

/** They are handed in, and reviewed: a look finds that some are, whosever they were. */
const LICENCES: Form = {
  name: '营业证件',
  path: PATHS.addShopAptitude,
  readAt: PATHS.shopAptitude,
  async open() {
    const licences = createLicences(await read(findLicences()));
    const { business, food } = licences.store.getState();
    return {
      store: licences.store,
      one: () => business[0]?.store.setState({ number: '92420111MA4KX7QW3F' }),
      other: () => food[0]?.store.setState({ end: '2030-06-30' }),
      save: () => licences.submit(jest.fn()),
    };
  },
  stored() {
    const { business, food } = licencesOf(shopHere());
    // What the platform seeded is written otherwise, and says the same.
    return [...business, ...food].map(({ credit_code, food_license_expire = '' }) => [
      credit_code,
      String(food_license_expire).slice(0, 10),
    ]);
  },
  expected: [
    ['92420111MA4KX7QW3F', ''],
    ['JY24201110082317', '2030-06-30'],
  ],
};

test.each([...FORMS, BANK_ACCOUNT, LICENCES])(
  '$name: who opens it again during a save and changes something else puts nothing back',
  async ({ path, open, stored, expected }) => {
    const first = await open();
    first.one();
    simulator.next({ path, delay: 60 });
    const saving = first.save();
    const next = await open();
    next.other();
    await next.save();
    await saving;
    expect(stored()).toMatchObject(expected);
  },
);

test.each([...FORMS, LICENCES])(
  '$name: two phones change different things, and both stay',
  async ({ open, stored, expected }) => {
    const [here, there] = [await open(), await open()];
    there.one();
    await there.save();
    here.other();
    await here.save();
    expect(stored()).toMatchObject(expected);
  },
);

test.each(ACCOUNT_FORMS)(
  '$name: what was saved is there again, also when the account can not be loaded',
  async ({ open, stored, expected }) => {
    const first = await open();
    first.one();
    // The save reads it. Neither the load after that has an answer, nor the one for the next form.
    simulator.next({ path: PATHS.accountInfo, delay: 0 });
    simulator.next({ path: PATHS.accountInfo, times: 2, cut: true });
    await first.save();
    await allAnswered();
    const next = await open();
    next.other();
    await next.save();
    expect(stored()).toMatchObject(expected);
  },
);

test.each([...FORMS, BANK_ACCOUNT, LICENCES])(
  '$name: who saves it without a touch changes nothing',
  async ({ path, open, stored }) => {
    const before = structuredClone(stored());
    const form = await open();
    await form.save();
    expect(simulator.log.some((call) => call.path === path)).toBe(true);
    expect(stored()).toEqual(before);
  },
);

test.each(ACCOUNT_FORMS)(
  '$name: nothing is taken out because an answer does not tell it',
  async ({ open, stored, expected }) => {
    const form = await open();
    form.one();
    simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data: { shop_id: 1068231 } } });
    await form.save();
    const next = await open();
    next.other();
    await next.save();
    expect(stored()).toMatchObject(expected);
  },
);

test.each([...FORMS, BANK_ACCOUNT, LICENCES])(
  '$name: a save whose answer was lost is not told as failed',
  async ({ path, open }) => {
    const form = await open();
    form.other();
    simulator.next({ path, lost: true });
    await form.save();
    expect(tips().join()).not.toContain('网络');
  },
);

test.each([...FORMS, BANK_ACCOUNT])(
  '$name: what is put back after a save without an answer is as it was before',
  async ({ path, readAt = PATHS.accountInfo, open, stored }) => {
    const before = structuredClone(stored());
    const form = await open();
    const opened = form.store.getState();
    form.one();
    simulator.next({ path, lost: true });
    // The save has read it by then. The look whether it arrived has no answer, either.
    simulator.next({ path: readAt });
    simulator.next({ path: readAt, cut: true });
    await form.save();
    expect(tips().at(-1)).toContain('网络');
    expect(stored()).not.toEqual(before);
    form.store.setState(opened);
    await form.save();
    expect(stored()).toEqual(before);
  },
);

test.each([...FORMS, BANK_ACCOUNT])(
  '$name: values are sent, although the same ones once had no answer and others came since',
  async ({ path, readAt = PATHS.accountInfo, open, stored }) => {
    const before = structuredClone(stored());
    const first = await open();
    simulator.next({ path, lost: true });
    simulator.next({ path: readAt });
    simulator.next({ path: readAt, cut: true });
    await first.save();
    const second = await open();
    second.one();
    await second.save();
    const third = await open();
    third.store.setState(first.store.getState());
    await third.save();
    expect(stored()).toEqual(before);
  },
);

test.each([
  ['门店地址', () => shopHere().shop, 'address'],
  ['配送人员', () => deliveryStaffOf(shopHere())[0], 'deliveryName'],
  ['收款账户', () => bankAccountOf(shopHere()), 'pay_name'],
])('%s: blanks around a text that nobody touched stay', async (name, stored, field) => {
  Object.assign(stored() ?? {}, { [field]: ' 东 区 ' });
  await account.load();
  const form = await [...FORMS, BANK_ACCOUNT].find((each) => each.name === name)?.open();
  await form?.save();
  expect(stored()).toMatchObject({ [field]: ' 东 区 ' });
});

test.each([...FORMS, BANK_ACCOUNT, LICENCES])(
  '$name: who leaves the shop during a save reads what it was',
  async ({ name, path, open }) => {
    const form = await open();
    simulator.next({ path, delay: 20 });
    const saving = form.save();
    expect(namesUnderWay()).toEqual([expect.stringContaining(`：${name}`)]);
    await saving;
  },
);
