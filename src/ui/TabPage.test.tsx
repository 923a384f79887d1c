import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Text, TextInput } from 'react-native';
import { press } from '../../test/buttons';
import { useBackKey } from './androidHardwareBack';
import { Place } from './Place';
import { TabHome, TabPage } from './TabPage';

let mockPressBack: () => boolean;
jest.mock('../platform/backKey', () => ({
  addBackKeyListener(listener: () => boolean) {
    mockPressBack = listener;
    return { remove() {} };
  },
}));
const pressBackKey = () => act(() => void mockPressBack());

const backs: string[] = [];
const covered = jest.fn();

function Shell({ shown }: { shown: boolean }) {
  useBackKey(() => backs.push('shell'));
  return (
    <Place shown={shown} onCoveredChange={covered}>
      <Tab />
    </Place>
  );
}

function Tab() {
  return (
    <>
      <TabHome>
        <Text>订单列表</Text>
      </TabHome>
      <TabPage title="订单查询" onBack={() => backs.push('query')}>
        <TextInput accessibilityLabel="手机号" />
      </TabPage>
      <TabPage title="查询结果" onBack={() => backs.push('results')} />
    </>
  );
}

test('pages of a hidden tab leave the back key to what can be seen', () => {
  const { rerender } = render(<Shell shown={false} />);
  pressBackKey();
  expect(backs.splice(0)).toEqual(['shell']);
  rerender(<Shell shown />);
  pressBackKey();
  expect(backs.splice(0)).toEqual(['results']);
});

test('the home knows that it is covered, and only the topmost page can be reached', () => {
  render(<Shell shown />);
  expect(covered).toHaveBeenLastCalledWith(true);
  expect(screen.queryByText('订单列表')).toBeNull();
  expect(screen.queryByLabelText('手机号')).toBeNull();
  press('返回');
  expect(backs.splice(0)).toEqual(['results']);
});
