import { render, screen } from '@testing-library/react-native';
import * as permissions from '../../platform/permissions';
import { VoicePage } from './VoicePage';

test.each([
  [34, true, '已开启'],
  [34, false, '未开启'],
  // An older phone does not say what its settings allow.
  [30, false, '以手机设置为准'],
])('on API level %i, allowed: %s, notices are %s', async (level, isAllowed, state) => {
  jest.spyOn(permissions, 'androidApiLevel').mockReturnValue(level);
  jest.spyOn(permissions, 'holdsPermission').mockResolvedValue(isAllowed);
  render(<VoicePage onBack={jest.fn()} />);
  expect(await screen.findByText(state)).toBeOnTheScreen();
});
