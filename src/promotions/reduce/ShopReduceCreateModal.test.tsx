import { act, render, screen } from '@testing-library/react-native';
import { promotionHost } from '../../../test/promotionHost';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { ShopReduceCreateModal } from './ShopReduceCreateModal';

useSimulator();
beforeEach(() => logInAs('13800138001'));

test.each([
  ['10001', ['活动名称:', '* 活动时间:', '订单满:', '元', '减:', '元']],
  ['10005', ['活动名称', '* 活动时间', '元']],
])('a shop of kind %s reads these words', async (businessCode, words) => {
  render(<ShopReduceCreateModal {...promotionHost} businessCode={businessCode} groveKeeper="0" />);
  await act(allAnswered);
  const found = screen.getAllByText(/^(\* )?(活动名称:?|活动时间:?|订单满:|减:|元)$/);
  expect(found).toHaveLength(words.length);
  for (const [index, word] of words.entries()) expect(found[index]).toHaveTextContent(word);
});
