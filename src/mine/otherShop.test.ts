import { logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { DOMAINS } from '../net/domains';
import { PATHS } from '../net/paths';
import { whenActed } from '../records/underWay';
import { shopChanged } from '../session/appEvents';
import { setShopId } from '../session/session';
import { account, accountToEdit } from '../shop/account';
import { addPicture } from './album/album';
import { createStaffForm, createStaffList } from './delivery/deliveryStaff';
import { createFeedbackForm } from './feedback/feedbackForm';
import { setShopOpen } from './home/shopOpen';
import { createBusinessHours, HOURS } from './hours/businessHours';
import { saveShopAvatar } from './shop/shopAvatar';
import { saveShopText } from './shop/shopTexts';
import { createTableCodesForm } from './tableCodes/codesForm';
import { createTableCodes } from './tableCodes/tableCodes';

const simulator = useSimulator();
useTips();

beforeEach(async () => {
  await logInAs('13800138000');
  shopChanged.emit();
  await account.load();
});

const UPLOAD = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));
const PHOTO = 'file:///1.jpg';

/** A press that is repeated after a lost answer looks first whether it was done. */
async function pressedAgain(press: () => Promise<unknown>): Promise<() => Promise<unknown>> {
  simulator.next({ path: PATHS.changeShopMessege, cut: true });
  simulator.next({ path: PATHS.accountInfo, cut: true });
  await press();
  await whenActed(() => true);
  await account.load();
  return press;
}

test.each<[what: string, step: string, change: string, begin: () => Promise<() => unknown>]>([
  [
    '营业中',
    PATHS.accountInfo,
    PATHS.changeShopMessege,
    () => pressedAgain(() => setShopOpen(false)),
  ],
  [
    '店铺电话',
    PATHS.accountInfo,
    PATHS.changeShopMessege,
    () => pressedAgain(() => saveShopText('servicePhone', '027-87540162', jest.fn())),
  ],
  [
    '营业时间',
    PATHS.accountInfo,
    PATHS.commercialSetting,
    async () => {
      const { data = {} } = await accountToEdit(HOURS);
      const hours = createBusinessHours(data);
      hours.toggleDay(0, 7);
      return () => hours.save(jest.fn());
    },
  ],
  [
    '配送人员',
    PATHS.deliveryList,
    PATHS.deliveryAdd,
    async () => {
      const form = createStaffForm(createStaffList());
      form.change({ deliveryName: '赵敏', deliveryTel: '13900139009', deliveryFee: '4' });
      return () => form.save(jest.fn());
    },
  ],
  [
    '桌贴',
    PATHS.scanTableQrCodeList,
    PATHS.scanTableQrCodeAdd,
    async () => {
      const form = createTableCodesForm(createTableCodes());
      form.type('table_no', '9');
      return () => form.save(jest.fn());
    },
  ],
  ['店铺头像', UPLOAD, PATHS.changeShopMessege, async () => () => saveShopAvatar(PHOTO)],
  ['店铺照片', UPLOAD, PATHS.uploadShopImages, async () => () => addPicture(1, PHOTO)],
  [
    '意见反馈',
    UPLOAD,
    PATHS.shopFeedback,
    async () => {
      const form = createFeedbackForm();
      form.change({ content: '打印机经常离线' });
      form.attach([{ uri: PHOTO, kind: 'image' }]);
      return () => form.submit(jest.fn());
    },
  ],
])('%s that was begun in one shop never arrives in the next', async (_, step, change, begin) => {
  const press = await begin();
  const sent = () => simulator.log.filter(({ path }) => path === change).length;
  const before = sent();
  simulator.next({ path: step, delay: 50 });
  const pressed = press();
  await new Promise((resolve) => setTimeout(resolve, 20));
  await setShopId('1068232');
  shopChanged.emit();
  await pressed;
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(sent()).toBe(before);
});
