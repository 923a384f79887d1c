import { fireEvent, render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Text, TextInput } from 'react-native';
import { press } from '../../test/buttons';
import { allAnswered, useSimulator } from '../../test/simulator';
import { activityCreated } from '../session/appEvents';
import { navigation, prepareNavigateToOperationPage } from '../session/navigationBus';
import { Place } from '../ui/Place';
import type { PlainPage } from '../ui/pages';
import { TabPage } from '../ui/TabPage';
import { OperationHomeScreen } from './OperationHomeScreen';
import { operationPanel, type PanelPageProps } from './operationPanel';
import { createOperationTab } from './operationTab';
import { PANELS } from './panels';

let mockPressBack: () => boolean;
jest.mock('../platform/backKey', () => ({
  addBackKeyListener(listener: () => boolean) {
    mockPressBack = listener;
    return { remove() {} };
  },
}));

interface Checks {
  opened: number;
}

let created = 0;
let lookUp = Promise.resolve();

type ChecksPage = PlainPage<'main' | 'scan' | 'detail'>;

PANELS.set('订单核销', async () => ({
  panel: operationPanel<Checks, ChecksPage>({
    linked: ['scan', 'detail'],
    create: (): Checks => {
      created += 1;
      return { opened: created };
    },
    pages: {
      main: ({ model, panel }: PanelPageProps<Checks, ChecksPage>) => (
        <TabPage title="核销" onBack={panel.back}>
          <Text>{`model ${model.opened}`}</Text>
          <TextInput accessibilityLabel="手机号" />
          <Text accessibilityRole="button" onPress={() => panel.open({ name: 'scan' })}>
            扫码
          </Text>
        </TabPage>
      ),
      scan: ({ panel }: PanelPageProps<Checks, ChecksPage>) => (
        <TabPage title="扫一扫" onBack={panel.back}>
          <Text
            accessibilityRole="button"
            onPress={() => void lookUp.then(() => panel.replace({ name: 'detail' }))}
          >
            扫到
          </Text>
        </TabPage>
      ),
      detail: ({ panel }: PanelPageProps<Checks, ChecksPage>) => (
        <TabPage title="详情" onBack={panel.back} />
      ),
    },
  }),
}));

PANELS.set('我的活动', async () => ({
  panel: operationPanel<{ titles: string[] }>({
    create: () => ({ titles: [] }),
    enter: ({ titles }, page) => titles.push(page === 'list' ? '已创建的活动' : '新建活动'),
    pages: {
      main: ({ model, panel }) => <TabPage title={model.titles.at(-1)} onBack={panel.back} />,
    },
  }),
}));

useSimulator();

/** What the shell hears, last. */
const covered = jest.fn();
const openProgress = jest.fn();

beforeEach(async () => {
  render(
    <Place onCoveredChange={covered}>
      <OperationHomeScreen onOpenStoreOpeningProgress={openProgress} />
    </Place>,
  );
  await answers();
});
afterEach(answers);

/** What the home page asks for, every time that one returns to it. */
async function answers() {
  await act(allAnswered);
}

async function follow(page: string) {
  prepareNavigateToOperationPage(page);
  act(() => navigation.emit('operation'));
  await answers();
}

const title = () => screen.getAllByRole('header')[0]?.props.children;
const backs: [string, () => void][] = [
  ['arrow', () => press('返回')],
  ['key', () => act(() => void mockPressBack())],
];

test.each(backs)('the back %s leads to where one came from', async (_, goBack) => {
  const back = async () => {
    goBack();
    await answers();
  };
  await follow('订单核销');
  fireEvent.changeText(screen.getByLabelText('手机号'), '138');
  press('扫码');
  press('扫到');
  await answers();
  expect(title()).toBe('详情');
  await back();
  expect(title()).toBe('核销');
  expect(covered).toHaveBeenLastCalledWith(true);
  await back();
  expect(title()).toBe('店铺运营');
  expect(covered).toHaveBeenLastCalledWith(false);
});

test('an answer that comes after one has left its page leads nowhere', async () => {
  await follow('订单核销/scan');
  lookUp = new Promise((resolve) => setTimeout(resolve, 30));
  press('扫到');
  press('返回');
  await answers();
  expect(title()).toBe('核销');
  press('扫码');
  press('扫到');
  press('返回');
  press('返回');
  await answers();
  expect(title()).toBe('店铺运营');
  await follow('订单核销');
  expect(title()).toBe('核销');
});

test('a link opens a page of a panel at once, with the way back through the panel', async () => {
  await follow('订单核销/detail');
  expect(title()).toBe('详情');
  press('返回');
  await answers();
  expect(title()).toBe('核销');
});

test.each(['优惠/满减', 'constructor'])(
  'a link to %s, which is no tool, opens an empty page',
  async (name) => {
    await follow(name);
    expect(title()).toBe(name);
    press('返回');
    await answers();
    expect(title()).toBe('店铺运营');
  },
);

test('a link to the opening of the shop leaves the open panel as it is', async () => {
  await follow('订单核销');
  await follow('开店进度');
  expect(openProgress).toHaveBeenCalledTimes(1);
  expect(title()).toBe('核销');
});

test('a link leads to its page, not below a settlement that was left open', async () => {
  const tab = createOperationTab();
  tab.openDaySettlement({ mode: 'real', date: '2027-01-01' });
  prepareNavigateToOperationPage('订单核销');
  let stop = () => {};
  act(() => {
    stop = tab.start(() => {});
  });
  await answers();
  expect(tab.store.getState()).toMatchObject({ panelName: '订单核销', daySettlement: undefined });
  stop();
});

test('a created activity is shown in its list, whatever panel is open', async () => {
  await follow('订单核销');
  act(() => activityCreated.emit());
  await answers();
  expect(title()).toBe('已创建的活动');
  press('返回');
  await answers();
  expect(title()).toBe('店铺运营');
});
