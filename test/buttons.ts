import { fireEvent, screen } from '@testing-library/react-native';

/** The one button of that name on the screen under test. */
export const button = (name: string | RegExp) => screen.getByRole('button', { name });

export const press = (name: string | RegExp) => fireEvent.press(button(name));
