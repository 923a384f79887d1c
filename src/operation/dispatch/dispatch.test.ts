import { waitFor } from '@testing-library/react-native';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { registerAlertPresenter } from '../../ui/dialogs';
import { createDispatch, isOnShelf } from './dispatch';

const simulator = useSimulator();
const tips: string[] = [];

beforeEach(async () => {
  tips.length = 0;
  // Presses the last button of every dialog: "确定".
  registerAlertPresenter(({ message, buttons }) => {
    tips.push(message);
    void buttons.at(-1)?.onPress?.('');
  });
  await logInAs('13800138000');
});

test('what the platform supplies is switched off and on with every digit of its code', async () => {
  const { rows, toggle } = createDispatch();
  await rows.reload();
  const first = () => rows.store.getState().items[0] ?? {};
  const press = async () => {
    toggle(first());
    await allAnswered();
  };
  expect(isOnShelf(first())).toBe(true);
  await press();
  const change = simulator.log.find(({ path }) => path.endsWith(PATHS.changeGoodsStatus));
  expect(change?.data?.goodsList).toEqual([{ skuCode: '1068231000000000700', display: 0 }]);
  await rows.loadFromTop();
  expect(isOnShelf(first())).toBe(false);

  simulator.next({ path: PATHS.changeGoodsStatus, answer: { code: 1 } });
  await press();
  expect(isOnShelf(first())).toBe(false);
  expect(tips).toEqual(['要修改状态为"下架"吗？', '要修改状态为"上架"吗？', expect.any(String)]);
});

test('what was switched although the answer was lost is not to be pressed again', async () => {
  const { rows, toggle } = createDispatch();
  await rows.reload();
  const [first = {}] = rows.store.getState().items;
  simulator.next({ path: PATHS.changeGoodsStatus, lost: true });
  toggle(first);
  await waitFor(() => expect(isOnShelf(rows.store.getState().items[0] ?? {})).toBe(false));
  expect(tips).toEqual(['要修改状态为"下架"吗？']);
});
