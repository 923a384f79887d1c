import { fireEvent, render, screen } from '@testing-library/react-native';
import { createAccountApplication } from './accountApplication';
import { ShopSection } from './ShopSection';

test('region codes are typed one after another, blanks and all', () => {
  const application = createAccountApplication();
  render(<ShopSection application={application} />);
  const field = () => screen.getByLabelText('门店省 / 市 / 区代码');
  const codes = () => {
    const { inDoorProvince, inDoorCity, inDoorArea } = application.store.getState().form;
    return [inDoorProvince, inDoorCity, inDoorArea];
  };

  fireEvent.changeText(field(), '310000 ');
  expect(field().props.value).toBe('310000 ');
  fireEvent.changeText(field(), ' 310000  310100 310115 7');
  expect(codes()).toEqual(['310000', '310100', '310115']);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('310000 310100 310115');
  fireEvent.changeText(field(), '310000 310100');
  expect(codes()).toEqual(['310000', '310100', '']);
});
