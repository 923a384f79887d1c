import { render, screen, waitFor } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { SettleAuditStatusStep } from './SettleAuditStatusStep';

const simulator = useSimulator();
const onAuditInfoSynced = jest.fn();
const onContinueSigning = jest.fn();
const onEditQualification = jest.fn();

function show(infoDraft: object) {
  render(
    <SettleAuditStatusStep
      infoDraft={{ ...infoDraft }}
      settleMp="13800138016"
      onAuditInfoSynced={onAuditInfoSynced}
      onContinueSigning={onContinueSigning}
      onEditQualification={onEditQualification}
      onBack={jest.fn()}
    />,
  );
}

test.each([
  [
    { audit_status: '2', refuse_reason: '照片模糊' },
    '照片模糊',
    '返回修改资质',
    onEditQualification,
  ],
  [
    { audit_status: 2, reason: ' ' },
    '暂无说明，如对结果有疑问请联系对接经理。',
    '返回修改资质',
    onEditQualification,
  ],
  [{ auditStatus: 1 }, '审核通过', '下一步：认证签约', onContinueSigning],
])('%j leads on', async (infoDraft, text, way, onWay) => {
  simulator.next({ path: PATHS.settleInfo, answer: { code: 1, msg: '系统繁忙' } });
  show(infoDraft);
  await waitFor(() => expect(screen.queryByText('加载审核结果…')).toBeNull());
  expect(screen.getByText(text)).toBeTruthy();
  press(way);
  expect(onWay).toHaveBeenCalled();
  expect(onAuditInfoSynced).not.toHaveBeenCalled();
});

test('an application in review is read anew', async () => {
  show({ audit_status: 3, shop_name: '旧名' });
  expect(screen.getByText('审核中')).toBeTruthy();
  expect(screen.queryByText('加载审核结果…')).toBeNull();
  await waitFor(() =>
    expect(onAuditInfoSynced).toHaveBeenCalledWith(
      expect.objectContaining({ audit_status: 2, shop_name: '大伟烧烤' }),
    ),
  );
});
