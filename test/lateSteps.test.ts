import { waitFor } from '@testing-library/react-native';
import { menuOf } from '../simulator/goods/menu';
import { changeGoodsPicture } from '../src/goods/changeGoodsPicture';
import { createGoodsForm } from '../src/goods/form/goodsForm';
import { addPicture } from '../src/mine/album/album';
import { createStaffForm, createStaffList } from '../src/mine/delivery/deliveryStaff';
import { createFeedbackForm } from '../src/mine/feedback/feedbackForm';
import { setShopOpen } from '../src/mine/home/shopOpen';
import { createBusinessHours, HOURS } from '../src/mine/hours/businessHours';
import { saveShopAvatar } from '../src/mine/shop/shopAvatar';
import { saveShopText } from '../src/mine/shop/shopTexts';
import { createTableCodesForm } from '../src/mine/tableCodes/codesForm';
import { createTableCodes } from '../src/mine/tableCodes/tableCodes';
import { PATHS } from '../src/net/paths';
import { createBooking } from '../src/operation/packages/booking';
import { createGroupBuyForm } from '../src/promotions/groupBuy/groupBuyForm';
import { whenActed } from '../src/records/underWay';
import { shopChanged } from '../src/session/appEvents';
import { clearAuth, setShopId } from '../src/session/session';
import { account } from '../src/shop/account';
import { accountToEdit } from '../src/shop/editAccount';
import { pickNewPhoto } from '../src/ui/photos/photoPickers';
import { deskOf, wayOf } from './deskOf';
import { logInAs, useSimulator } from './simulator';
import { useTips } from './tips';

jest.mock('../src/ui/photos/photoPickers', () => ({ pickNewPhoto: jest.fn() }));

const simulator = useSimulator();
const tips = useTips();
const UPLOAD = '/img/upload/';
const PHOTO = 'file:///1.jpg';

interface Change {
  /** The step that takes long: the merchant is elsewhere by the time it is answered. */
  slow: string;
  /** What must not be sent then. */
  sent: string;
  /** Gets everything ready, and gives what the merchant presses. */
  begin: () => Press | Promise<Press>;
}

type Press = () => unknown;

/** Changes of all rooms that take several requests. */
const CHANGES: Record<string, Change> = {
  'whether the shop is open': {
    slow: PATHS.accountInfo,
    sent: PATHS.changeShopMessege,
    begin: () => pressedAgain(() => setShopOpen(false)),
  },
  'its phone number': {
    slow: PATHS.accountInfo,
    sent: PATHS.changeShopMessege,
    begin: () => pressedAgain(() => saveShopText('servicePhone', '027-87654321', () => {})),
  },
  'its opening hours': {
    slow: PATHS.accountInfo,
    sent: PATHS.commercialSetting,
    async begin() {
      const { data = {} } = await accountToEdit(HOURS);
      const hours = createBusinessHours(data);
      hours.toggleDay(0, 7);
      return () => hours.save(() => {});
    },
  },
  'its face': {
    slow: UPLOAD,
    sent: PATHS.changeShopMessege,
    begin: () => () => saveShopAvatar(PHOTO),
  },
  'its album, with a new picture': {
    slow: UPLOAD,
    sent: PATHS.uploadShopImages,
    begin: () => () => addPicture(1, PHOTO),
  },
  'its album, as it stands there': {
    slow: PATHS.getShopImages,
    sent: PATHS.uploadShopImages,
    begin: () => () => addPicture(1, PHOTO),
  },
  'a new delivery person': {
    slow: PATHS.deliveryList,
    sent: PATHS.deliveryAdd,
    begin() {
      const form = createStaffForm(createStaffList());
      form.change({ deliveryName: '小周', deliveryTel: '13900139000', deliveryFee: '3' });
      return () => form.save(() => {});
    },
  },
  'new table codes': {
    slow: PATHS.scanTableQrCodeList,
    sent: PATHS.scanTableQrCodeAdd,
    begin() {
      const form = createTableCodesForm(createTableCodes());
      form.change({ table_no: '9' });
      return () => form.save(() => {});
    },
  },
  'a new category': {
    slow: PATHS.shopTagList,
    sent: PATHS.shopTagAdd,
    begin: () => () => deskOf().categories.save({ businessType: '' }, '早餐'),
  },
  'a new dish': {
    slow: PATHS.goodsList,
    sent: PATHS.shopGoodAdd,
    begin: async () => (await openDish()).form.save,
  },
  'a dish': {
    slow: PATHS.shopGoodListInfo,
    sent: PATHS.shopGoodEditModify,
    begin: async () => (await openDish(firstDish().code)).form.save,
  },
  'a dish that goes off the shelf': {
    slow: PATHS.shopGoodListInfo,
    sent: PATHS.changeGoodsStatus,
    async begin() {
      (await openDish(firstDish().code)).form.takeOffShelf();
      return () => tips.press('下架');
    },
  },
  'a dish that waits for the save of its form': {
    slow: PATHS.shopGoodEditModify,
    sent: PATHS.shopGoodBatchLaunch,
    async begin() {
      const { desk, form } = await openDish(firstDish().code);
      desk.batch.toggle(firstDish().code);
      return () => Promise.all([form.save(), desk.batch.launch(0)]);
    },
  },
  'the picture of a dish': {
    slow: UPLOAD,
    sent: PATHS.changeGoodsStatus,
    begin() {
      const { code, size } = firstDish();
      jest.mocked(pickNewPhoto).mockImplementationOnce((take) => take(PHOTO));
      return () => {
        changeGoodsPicture({ gdCode: code, skuList: [] }, size, () => {});
        return whenActed();
      };
    },
  },
  'a group-buy': {
    slow: PATHS.shopActivityListURL,
    sent: PATHS.urlGroupActCreate,
    begin() {
      const form = createGroupBuyForm({ onSuccess() {}, isShown: () => true });
      form.change({
        name: '宿舍拼团',
        period: { begin: '2098-01-01 09:30', end: '2099-01-01 09:30' },
        tiers: [{ number: '3', discount: '85' }],
        isAgreed: true,
      });
      return form.publish;
    },
  },
  'a package, which may be bought already': {
    slow: PATHS.benefitPayRecord,
    sent: PATHS.benefitOrderInfo,
    begin: bookPackage,
  },
  'a package, for the shop that the account names': {
    slow: PATHS.accountInfo,
    sent: PATHS.benefitOrderInfo,
    begin: bookPackage,
  },
  'feedback with a picture': {
    slow: UPLOAD,
    sent: PATHS.shopFeedback,
    begin() {
      const form = createFeedbackForm();
      form.change({ content: '打印太慢' });
      form.attach([{ uri: PHOTO, kind: 'image' }]);
      return () => form.submit(() => {});
    },
  },
};

const PLACES: Record<string, () => unknown> = {
  'the same shop': () => {},
  'another shop': async () => {
    await setShopId('1068232');
    shopChanged.emit();
  },
  'the shop of somebody else': async () => {
    await clearAuth();
    await logInAs('13800138001');
    shopChanged.emit();
  },
};

describe.each(Object.keys(PLACES))('who is in %s by the second step', (place) => {
  test.each(Object.keys(CHANGES))('changes nothing but their own shop: %s', async (name) => {
    const { slow, sent, begin } = CHANGES[name] as Change;
    await logInAs('13800138000');
    await account.load();
    const press = await begin();
    const countSent = () => simulator.log.filter(({ path }) => path.includes(sent)).length;
    const before = countSent();
    const step = holdBack(slow);
    const pressed = press();
    await step.isAsked;
    await PLACES[place]?.();
    step.answer();
    await pressed;
    expect(countSent() - before).toBe(place === 'the same shop' ? 1 : 0);
  });
});

/** Lets no request of that path through until it is to be answered. */
function holdBack(path: string) {
  const send = fetch;
  let answer = () => {};
  const isHeld = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const isAsked = new Promise<void>((resolve) => {
    globalThis.fetch = async (...request) => {
      if (String(request[0]).includes(path)) {
        resolve();
        await isHeld;
      }
      return send(...request);
    };
  });
  return { isAsked, answer };
}

/** After a lost answer the next press looks first whether it was done. */
async function pressedAgain(press: Press): Promise<Press> {
  simulator.next({ path: PATHS.changeShopMessege, cut: true });
  await press();
  await whenActed();
  return press;
}

function firstDish() {
  const [dish] = menuOf(simulator.world.at()).dishes;
  return { code: String(dish?.code), size: String(dish?.sizes[0]?.code) };
}

async function openDish(gdCode?: string) {
  const desk = deskOf();
  desk.pages.open(gdCode ? { name: 'goodsEdit', gdCode } : { name: 'goodsAdd' });
  const form = createGoodsForm({ desk, way: wayOf(desk), gdCode, faultOf: () => undefined });
  form.start();
  await waitFor(() => expect(form.store.getState().isLoading).toBe(false));
  return { desk, form };
}

function bookPackage(): Press {
  const booking = createBooking({ type: '1', title: '首页推荐', price: '299' });
  booking.store.setState({ start: '2098-01-01', end: '2098-01-07' });
  return () => booking.order(() => {});
}
