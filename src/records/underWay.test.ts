import { shopChanged } from '../session/appEvents';
import { beginChange, readToEdit } from './underWay';

test('a form that waits for a save reads nothing once another shop is open', async () => {
  beginChange('fees', { wanted: '', name: () => '保存' });
  const read = jest.fn();
  const opened = readToEdit('fees', read);
  shopChanged.emit();
  expect(await opened).toMatchObject({ kind: 'noAnswer' });
  expect(read).not.toHaveBeenCalled();
});
