import { act, render, screen } from '@testing-library/react-native';
import { createMenuReader } from './menuReader';
import { RecentMenus } from './RecentMenus';

test.each([
  ['the one still being read', [1, 2], '识别中'],
  ['the one before a photo that could not be read', [3, 2, 1], '已完成'],
  ['the newest where none could be read', [3, 3], '失败'],
])('of the menus that were photographed one sees %s', (_, states, state) => {
  const reader = createMenuReader({ onBatchListed: jest.fn(), onClose: jest.fn() });
  render(<RecentMenus reader={reader} />);
  const jobs = states.map((status, index) => ({ recognitionNo: String(index), status }));
  act(() => void reader.recent.set(jobs));
  expect(screen.getByText(/^识别/)).toHaveTextContent(`识别 — 项 · 已上架 0 项 · ${state}`);
});
