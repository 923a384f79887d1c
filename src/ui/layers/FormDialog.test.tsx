import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard, TextInput, View } from 'react-native';
import { press } from '../../../test/buttons';
import { linkFollowed } from '../../session/navigationBus';
import { FormDialog } from './FormDialog';

test('a tap beside the card puts the keyboard away first, and not what was typed', () => {
  const isKeyboardUp = jest.spyOn(Keyboard, 'isVisible').mockReturnValue(true);
  const hideKeyboard = jest.spyOn(Keyboard, 'dismiss').mockReturnValue();
  const onClose = jest.fn();
  render(
    <FormDialog title="编辑商品" onOk={() => true} onClose={onClose}>
      <TextInput />
    </FormDialog>,
  );
  fireEvent.press(screen.getByRole('button', { name: '关闭' }));
  expect(hideKeyboard).toHaveBeenCalled();
  expect(onClose).not.toHaveBeenCalled();

  isKeyboardUp.mockReturnValue(false);
  fireEvent.press(screen.getByRole('button', { name: '关闭' }));
  expect(onClose).toHaveBeenCalled();
});

test('a dialog closes where a link leads to a page below it', () => {
  const onClose = jest.fn();
  render(
    <FormDialog title="编辑商品" onOk={() => true} onClose={onClose}>
      <TextInput />
    </FormDialog>,
  );
  act(linkFollowed.emit);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a late answer does not close the dialog that was opened next', async () => {
  const onClose = jest.fn();
  let answer = (_isDone: boolean) => {};
  const onOk = () => new Promise<boolean>((resolve) => (answer = resolve));
  const dialog = (name: string) => (
    <View>
      <FormDialog key={name} title={name} onOk={onOk} onClose={onClose}>
        <TextInput />
      </FormDialog>
    </View>
  );
  const { rerender } = render(dialog('改库存'));
  press('确定');
  const late = answer;
  rerender(dialog('改名称'));
  await act(async () => late(true));
  expect(onClose).not.toHaveBeenCalled();

  press('确定');
  await act(async () => answer(true));
  expect(onClose).toHaveBeenCalledTimes(1);
});
