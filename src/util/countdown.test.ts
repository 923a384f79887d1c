import { createCountdown } from './countdown';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['runs evenly', 0, [60, 59, 58]],
  ['was set back by an hour', -3_600_000, [60, 59, 58]],
  ['shows that the phone has slept', 30_000, [60, 29, 28]],
])('seconds go on being counted where the clock %s', (_, shift, told) => {
  const heard: number[] = [];
  const countdown = createCountdown((left) => heard.push(left));
  countdown.start(60);
  jest.setSystemTime(Date.now() + shift);
  jest.advanceTimersByTime(2000);
  countdown.stop();
  expect(heard).toEqual(told);
});
