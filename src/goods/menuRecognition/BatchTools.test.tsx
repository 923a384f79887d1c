import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { deskOf } from '../../../test/deskOf';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { BatchTools } from './BatchTools';
import { createMenuReader } from './menuReader';

const simulator = useSimulator();

test('a price for all ticked dishes stays typed until they have it', async () => {
  await logInAs('13800138000');
  const reader = createMenuReader({ onBatchListed: jest.fn(), onClose: jest.fn() });
  const tools = (selected: number) => {
    const job = { recognitionNo: '1', items: [{ id: '7', selected }] };
    reader.store.setState({ job });
    return <BatchTools desk={deskOf()} reader={reader} job={job} />;
  };
  const { rerender } = render(tools(0));
  press('批量改价');
  fireEvent.changeText(screen.getByPlaceholderText('统一售价，如 12.00'), '12');
  await act(async () => press('确定'));
  press('取消');

  rerender(tools(1));
  press('批量改价');
  expect(screen.getByDisplayValue('12')).toBeTruthy();
  simulator.next({ path: PATHS.menuRecognitionItemsBatchModify, answer: { code: 0 } });
  await act(async () => press('确定'));
  await act(allAnswered);
  press('批量改价');
  expect(screen.queryByDisplayValue('12')).toBeNull();
});
