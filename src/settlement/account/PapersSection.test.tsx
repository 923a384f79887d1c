import { render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { IosStyleActionSheetHost } from '../../ui/layers/IosStyleActionSheetHost';
import { createAccountApplication } from './accountApplication';
import { PapersSection } from './PapersSection';
import { PHOTO_NAMES } from './settleForm';

test.each([
  ['lease', undefined, false],
  ['lease', 'notUploaded', true],
  ['openWill', 'notUploaded', false],
] as const)('a photo of the %s (%s) can be taken away: %j', (name, outcome, isOffered) => {
  const application = createAccountApplication();
  application.photos[name].store.setState({ photo: 'file:///1.jpg', outcome });
  render(
    <>
      <PapersSection application={application} />
      <IosStyleActionSheetHost />
    </>,
  );
  press(new RegExp(`^${PHOTO_NAMES[name]}，`));
  expect(screen.queryByText('移除照片') !== null).toBe(isOffered);
  press('取消');
});
