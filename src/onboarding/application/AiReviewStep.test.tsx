import { render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { AiReviewStep } from './AiReviewStep';

const simulator = useSimulator();
useTips();

test.each([
  ['refused', { can_pass: false, reasons: ['照片模糊'] }, '资质需要修改'],
  ['not answered', undefined, '暂未获取到审核结果'],
])('who was %s may decorate the shop first', async (_, data, headline) => {
  if (data) simulator.next({ path: PATHS.settleAudit, answer: { code: 0, data } });
  else simulator.next({ path: PATHS.settleInfo, cut: true });
  const onSkipToDecoration = jest.fn();
  render(
    <AiReviewStep
      settleMp="13800138013"
      settleApplicationId={data ? 7104 : null}
      onContinue={jest.fn()}
      onSkipToDecoration={onSkipToDecoration}
      onBack={jest.fn()}
    />,
  );
  await screen.findByText(headline);
  press('先去店铺装修，稍后补充');
  expect(onSkipToDecoration).toHaveBeenCalledTimes(1);
});
