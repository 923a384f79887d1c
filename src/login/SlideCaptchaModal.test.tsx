import { fireEvent, render, screen } from '@testing-library/react-native';
import { SlideCaptchaModal } from './SlideCaptchaModal';

const told: string[] = [];

beforeEach(() => {
  told.length = 0;
  render(
    <SlideCaptchaModal
      visible
      onVerified={() => told.push('verified')}
      onClose={() => told.push('closed')}
    />,
  );
});

const knob = () => screen.getByLabelText('向右滑吃掉豆子');
const at = (pageX: number) => ({ nativeEvent: { pageX } });

/** The way to the end is 196 long. */
test.each([
  { what: 'short of the end', moves: [150, 195], verified: false },
  { what: 'to the end and back', moves: [196, 120], verified: false },
  { what: 'to the end', moves: [100, 196], verified: true },
  { what: 'past the end', moves: [100, 300], verified: true },
])('a slide $what', ({ moves, verified }) => {
  fireEvent(knob(), 'responderGrant', at(80));
  for (const move of moves) fireEvent(knob(), 'responderMove', at(80 + move));
  expect(knob().props.accessibilityValue.now).toBe(Math.min(230, 34 + Number(moves.at(-1))));
  fireEvent(knob(), 'responderRelease', at(80 + Number(moves.at(-1))));
  expect(told).toEqual(verified ? ['verified', 'closed'] : []);
  if (!verified) expect(knob().props.accessibilityValue.now).toBe(34);
});

test('a touch that the system takes away does not count', () => {
  fireEvent(knob(), 'responderGrant', at(80));
  fireEvent(knob(), 'responderMove', at(400));
  fireEvent(knob(), 'responderTerminate', at(400));
  expect(told).toEqual([]);
  expect(knob().props.accessibilityValue.now).toBe(34);
});
