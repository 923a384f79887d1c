import { smsCodesOf } from '../simulator/accounts/smsCodes';
import { insuranceOf } from '../simulator/insurance/insurance';
import { addPicture } from '../src/mine/album/album';
import { saveShopText } from '../src/mine/shop/shopTexts';
import { PATHS } from '../src/net/paths';
import { createWizard } from '../src/onboarding/application/wizard';
import { createDispatch } from '../src/operation/dispatch/dispatch';
import { createInsurance } from '../src/operation/insurance/insurance';
import { createPickupScreen } from '../src/operation/pickupScreen/pickupScreen';
import { whenActed } from '../src/records/underWay';
import { account } from '../src/shop/account';
import { registerAlertPresenter } from '../src/ui/dialogs';
import { deskOf } from './deskOf';
import { allAnswered, logInAs, useSimulator } from './simulator';

const simulator = useSimulator();
const APPLICANT = '13900139000';

beforeEach(async () => {
  // Presses the last button of every dialog: "确定".
  registerAlertPresenter(({ buttons }) => void buttons.at(-1)?.onPress?.(''));
  await logInAs('13800138000');
  await account.load();
});

interface Row {
  /** Whose first answer is lost. */
  path: string;
  /** Where it is then looked in vain. */
  look: string;
  isReadFirst?: boolean;
  /** Returns the press, which gets the values to send. */
  open: () => Promise<(isSecond: boolean) => unknown>;
}

/** Each is pressed twice, for two different things. */
const CHANGES: Record<string, Row> = {
  'a pick-up number': {
    path: PATHS.bigSEdit,
    look: PATHS.bigSList,
    async open() {
      const screen = createPickupScreen();
      screen.enter({ number: 'A7' });
      await screen.add();
      return (isSecond) => screen.change('A7', isSecond ? 3 : 1);
    },
  },
  'goods that the platform supplies': {
    path: PATHS.changeGoodsStatus,
    look: PATHS.increaseGoodsURL,
    isReadFirst: true,
    async open() {
      const { rows, toggle } = createDispatch();
      return async () => {
        await rows.loadFromTop();
        toggle(rows.store.getState().items[0] ?? {});
      };
    },
  },
  'a category that is hidden and shown': {
    path: PATHS.shopTagModify,
    look: PATHS.shopTagList,
    async open() {
      const { menu, categories } = deskOf();
      return async () => {
        await menu.loadFromTop();
        categories.toggle(menu.store.getState().items[0] ?? ({} as never));
      };
    },
  },
  'a certificate whose number was corrected': {
    path: PATHS.zsdOpen,
    look: PATHS.accountInfo,
    async open() {
      insuranceOf(simulator.world.at()).isOn = false;
      const { certificate } = createInsurance();
      await certificate.load();
      return (isSecond) => {
        certificate.change({ number: isSecond ? '92420111MA4KX7QW2E' : '92420111MA4KX7QW2A' });
        return certificate.submit(jest.fn());
      };
    },
  },
  'an application with an invite code': {
    path: PATHS.settleSave,
    look: PATHS.settleInfo,
    async open() {
      const wizard = createWizard({ onClose: jest.fn(), onCompleteToStoreProgress: jest.fn() });
      wizard.start();
      smsCodesOf(simulator).send(APPLICANT);
      const invited = { invite_code: 'XUEXIAO3', school_id: 3340 };
      return (isSecond) => {
        const way = wizard.steps.store.getState().at(-1)?.way;
        const applicant = { phone: APPLICANT, captcha: '123456', ...(isSecond && invited) };
        return way && wizard.apply(way, applicant);
      };
    },
  },
  'one picture for two kinds of the album': {
    path: PATHS.uploadShopImages,
    look: PATHS.getShopImages,
    isReadFirst: true,
    open: async () => (isSecond) => addPicture(isSecond ? 2 : 1, 'file:///1.jpg'),
  },
};

test.each(Object.entries(CHANGES))('%s: the second change is sent', async (_, change) => {
  const press = await change.open();
  await allAnswered();
  const sent = () => simulator.log.filter(({ path }) => path.endsWith(change.path));
  const before = sent().length;
  simulator.next({ path: change.path, lost: true });
  // The list that is shown, or changed as a whole, is read first.
  if (change.isReadFirst) simulator.next({ path: change.look });
  simulator.next({ path: change.look, cut: true });
  await press(false);
  await whenActed();
  await press(true);
  await whenActed();
  expect(sent().length - before).toBe(2);
});

test('two texts of the shop, and two new categories, need not wait for each other', async () => {
  const { save } = deskOf().categories;
  await Promise.all([
    saveShopText('announcement', '今日有新菜', jest.fn()),
    saveShopText('servicePhone', '027-87654321', jest.fn()),
    save({ businessType: '' }, '早餐'),
    save({ businessType: '' }, '夜宵'),
  ]);
  const sent = (path: string) => simulator.log.filter((call) => call.path.endsWith(path)).length;
  expect([sent(PATHS.changeShopMessege), sent(PATHS.shopTagAdd)]).toEqual([2, 2]);
});
