import { hasApplied } from '../application/applications';
import { perShop } from '../core/perShop';
import { service } from '../core/service';

const { post } = service('user_merchant');

/** The banks of the country, and the bank account that a shop has named. */
export const bankOperations = [
  post('/pub/bank/getBank', () => BANKS.map(([bank_id, bank_name]) => ({ bank_id, bank_name }))),

  post('/pub/bank/getBankBranch', ({ field }) => {
    const bank = BANKS.find(([id]) => String(id) === field('bank_id'));
    if (!bank) return [];
    return branchesOf(bank).filter(({ bank_branch_name }) =>
      bank_branch_name.includes(field('bank_branch_name').trim()),
    );
  }),

  post('/pub/commercial/finance', (call) => bankAccountOf(call)),

  post('/pub/commercial/financeModify', (call) => {
    const account = bankAccountOf(call);
    for (const name of Object.keys(account)) {
      if (call.data[name] !== undefined) account[name] = call.field(name);
    }
  }),
];

/** Empty until the merchant has named one. */
export const bankAccountOf = perShop((shop, world) => {
  const account: Record<string, string | null> = {
    account_type: '1',
    pay_name: shop.commercialName,
    bank_account_encryption: '6222023202018865217',
    bank_name: '中国工商银行',
    bank_id: '102',
    bank_branch_id: '102521000307',
    bank_branch_name: '中国工商银行江城洪山支行',
    // The number of the branch once the account was saved here.
    bank_no: '6222********5217',
    bank_province_code: '420000',
    bank_province_name: '湖北省',
    bank_city_code: '420100',
    bank_city_name: '江城市',
    bank_area_code: '420111',
    bank_area_name: '洪山区',
  };
  // That there is none is written in two ways.
  if (shop.id === 1068232 || !hasApplied({ shop, world })) {
    for (const name of Object.keys(account)) account[name] = shop.isNew ? null : '';
  }
  return account;
});

const BANKS: [id: number, name: string][] = [
  [102, '中国工商银行'],
  [103, '中国农业银行'],
  [104, '中国银行'],
  [105, '中国建设银行'],
  [301, '交通银行'],
  [302, '中信银行'],
  [303, '中国光大银行'],
  [304, '华夏银行'],
  [305, '中国民生银行'],
  [306, '广发银行'],
  [307, '平安银行'],
  [308, '招商银行'],
  [309, '兴业银行'],
  [310, '浦发银行'],
  [403, '中国邮政储蓄银行'],
  [402, '江城农村商业银行'],
];

const PLACES = ['洪山', '武昌', '光谷', '街道口', '关山大道', '理工大学', '东湖', '汉口', '徐东'];

function branchesOf([id, name]: [number, string]) {
  return PLACES.map((place, index) => {
    const number = `${id}521000${307 + index}`;
    return {
      bank_branch_id: number,
      bank_branch_name: `${name}江城${place}支行`,
      bank_branch_no: number,
    };
  });
}
