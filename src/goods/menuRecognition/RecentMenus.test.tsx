import { act, render, screen } from '@testing-library/react-native';
import { createMenuReader } from './menuReader';
import { RecentMenus } from './RecentMenus';

test.each([
  ['the one that was read last', [1, 3, 2, 2], '已完成'],
  ['the newest where none was read', [3, 1], '失败'],
])('of the menus that were photographed one sees %s', (_, states, state) => {
  const reader = createMenuReader({ onBatchListed: jest.fn(), onClose: jest.fn() });
  render(<RecentMenus reader={reader} />);
  const jobs = states.map((status, index) => ({ recognitionNo: String(index), status }));
  act(() => void reader.recent.set(jobs));
  expect(screen.getByText(/^识别/)).toHaveTextContent(`识别 — 项 · 已上架 0 项 · ${state}`);
});
