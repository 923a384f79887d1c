import { waitFor } from '@testing-library/react-native';
import { createCategories } from '../src/goods/categories/categories';
import { createGoodsForm } from '../src/goods/form/goodsForm';
import { OPENING_GOODS_FORM } from '../src/goods/form/openingGoodsForm';
import { addPicture } from '../src/mine/album/album';
import { createStaffForm, createStaffList } from '../src/mine/delivery/deliveryStaff';
import { createFeedbackForm } from '../src/mine/feedback/feedbackForm';
import { setShopOpen } from '../src/mine/home/shopOpen';
import { saveShopAvatar } from '../src/mine/shop/shopAvatar';
import { saveShopText } from '../src/mine/shop/shopTexts';
import { PATHS } from '../src/net/paths';
import { createBooking } from '../src/operation/packages/booking';
import { createGroupBuyForm } from '../src/promotions/groupBuy/groupBuyForm';
import { shopChanged } from '../src/session/appEvents';
import { clearAuth, setShopId } from '../src/session/session';
import { secondTap } from '../src/ui/layers/tapGuard';
import { deskOf, wayOf } from './deskOf';
import { logInAs, useSimulator } from './simulator';
import { useTips } from './tips';

const simulator = useSimulator();
const UPLOAD = '/img/upload/';
useTips();

interface Change {
  /** The step that takes long: the merchant is elsewhere by the time it is answered. */
  slow: string;
  /** What must not be sent then. */
  sent: string;
  press: () => unknown;
  /** Pressed once before, without an answer: the next press looks first whether it was done. */
  isPressedAgain?: true;
}

/** Changes of all rooms that take several requests. */
const CHANGES: Record<string, Change> = {
  'the shop closed again': {
    slow: PATHS.accountInfo,
    sent: PATHS.changeShopMessege,
    press: () => setShopOpen(false),
    isPressedAgain: true,
  },
  'its phone number saved again': {
    slow: PATHS.accountInfo,
    sent: PATHS.changeShopMessege,
    press: () => saveShopText('servicePhone', '027-87654321', () => {}),
    isPressedAgain: true,
  },
  'its picture': {
    slow: UPLOAD,
    sent: PATHS.changeShopMessege,
    press: () => saveShopAvatar('file:///shop.jpg'),
  },
  'a picture of its album': {
    slow: UPLOAD,
    sent: PATHS.uploadShopImages,
    press: () => addPicture(1, 'file:///hall.jpg'),
  },
  'a picture of its album, the others being read': {
    slow: PATHS.getShopImages,
    sent: PATHS.uploadShopImages,
    press: () => addPicture(1, 'file:///hall.jpg'),
  },
  'a new dish': {
    slow: PATHS.goodsList,
    sent: PATHS.shopGoodAdd,
    press: () => newDish().save(),
  },
  'a new category': {
    slow: PATHS.shopTagList,
    sent: PATHS.shopTagAdd,
    press: () =>
      createCategories({ getState: () => ({ requestType: '0' }) }, () => {}).save(
        { businessType: '' },
        '早餐',
      ),
  },
  'a new delivery person': {
    slow: PATHS.deliveryList,
    sent: PATHS.deliveryAdd,
    press: () => newStaff().save(() => {}),
  },
  'a group-buy': {
    slow: PATHS.shopActivityListURL,
    sent: PATHS.urlGroupActCreate,
    press: () => newGroupBuy().publish(),
  },
  'a package': {
    slow: PATHS.benefitPayRecord,
    sent: PATHS.benefitOrderInfo,
    press: orderPackage,
  },
  'a package, the account being read': {
    slow: PATHS.accountInfo,
    sent: PATHS.benefitOrderInfo,
    press: orderPackage,
  },
  'feedback with a picture': {
    slow: UPLOAD,
    sent: PATHS.shopFeedback,
    press: () => newFeedback().submit(() => {}),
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
    const { slow, sent, press, isPressedAgain } = CHANGES[name] as Change;
    await logInAs('13800138000');
    if (isPressedAgain) {
      simulator.next({ path: sent, cut: true });
      await press();
      await secondTap();
    }
    const callsTo = (path: string) => simulator.log.filter((call) => call.path.includes(path));
    const before = { slow: callsTo(slow).length, sent: callsTo(sent).length };
    simulator.next({ path: slow, delay: 100, times: 9 });
    const pressed = press();
    await waitFor(() => expect(callsTo(slow).length).toBeGreaterThan(before.slow), { interval: 5 });
    await PLACES[place]?.();
    await pressed;
    expect(callsTo(sent).length - before.sent).toBe(place === 'the same shop' ? 1 : 0);
  });
});

function newDish() {
  const desk = deskOf();
  desk.pages.open({ name: 'goodsAdd' });
  const form = createGoodsForm({ desk, way: wayOf(desk), ...OPENING_GOODS_FORM });
  form.change({ name: '番茄牛腩饭', tagCode: '1', thumbnail: 'https://a/1.png' });
  form.changeOnlySpec({ salePrice: '18' });
  return form;
}

function newStaff() {
  const form = createStaffForm(createStaffList());
  form.change({ deliveryName: '小周', deliveryTel: '13900139000', deliveryFee: '3' });
  return form;
}

function newGroupBuy() {
  const form = createGroupBuyForm({ onSuccess() {}, isShown: () => true });
  form.change({
    name: '宿舍拼团',
    period: { begin: '2098-01-01 09:30', end: '2099-01-01 09:30' },
    tiers: [{ number: '3', discount: '85' }],
    isAgreed: true,
  });
  return form;
}

function orderPackage() {
  const booking = createBooking({ type: '1', title: '首页推荐', price: '299' });
  booking.store.setState({ start: '2098-01-01', end: '2098-01-07' });
  return booking.order(() => {});
}

function newFeedback() {
  const form = createFeedbackForm();
  form.change({ content: '打印太慢' });
  form.attach([{ uri: 'file:///slip.jpg', kind: 'image' }]);
  return form;
}
