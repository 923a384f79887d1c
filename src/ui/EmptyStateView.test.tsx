import { render, screen } from '@testing-library/react-native';
import { EmptyStateView } from './EmptyStateView';

test.each([
  [{ loading: true, title: '暂无订单' }, '内容加载中'],
  [{ title: '暂无订单', subtitle: '换个日期试试' }, '暂无订单。换个日期试试'],
  [{ title: '  ', subtitle: '换个日期试试' }, '换个日期试试'],
  [{}, '暂无数据'],
  [{ title: '暂无订单', accessibilityLabel: '今天没有订单' }, '今天没有订单'],
])('%j is read out as one text: %s', (props, spoken) => {
  render(<EmptyStateView {...props} />);
  expect(screen.getByLabelText(spoken)).toBeTruthy();
});
