import { sealMobile } from '../core/cipher';
import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';

const atPictures = service('imgsvc', { access: 'open', read: readPlain });
const atPayment = service('payment', { access: 'open', read: readPlain });

/** What licences and identity cards say, and the payment firm's own ids of their pictures. */
export const documentOperations = [
  atPictures.post('/img/orc/v1', (call) => {
    if (!call.field('url')) throw new Refusal('没有图片地址');
    const read = READ[call.field('type')];
    if (!read) throw new Refusal('不支持的证件类型');
    const counts = readingsOf(call);
    const count = counts.get(read) ?? 0;
    counts.set(read, count + 1);
    return read(count);
  }),

  atPayment.post('/payment/v1/kuaiqian/file/upload/url', (call) => {
    if (!/^https?:/.test(call.field('url'))) throw new Refusal('文件地址无效');
    const files = filesOf(call);
    files.push(call.field('url'));
    return `KQ${String(files.length).padStart(8, '0')}`;
  }),
];

const filesOf = perWorld((): string[] => []);
const readingsOf = perWorld(() => new Map<Reading, number>());

/** The same document reads differently from time to time. */
type Reading = (count: number) => Record<string, string>;

const READ: Record<string, Reading> = {
  '1': () => ({
    companyName: '江城老陈家餐饮管理有限公司',
    creditCode: '92420111MA4KX7QW2E',
    legalPerson: '陈国强',
    validTo: '长期',
  }),
  '2': () => ({
    operatorName: '老陈家麻辣香锅',
    legalPerson: '陈国强',
    licenceNumber: 'JY24201110098231',
    validTo: '2028年6月30日',
  }),
  '3': (count) => {
    const write = count % 2 ? sealMobile : (text: string) => text;
    return { name: write('陈国强'), idNumber: write('420111198606150038') };
  },
  '4': (count) => ({ validTo: VALIDITIES[count % VALIDITIES.length] ?? '' }),
};

const VALIDITIES = ['2015.03.10-2035.03.10', '2015年3月10日至2026年3月9日', '2015.03.10-长期'];
