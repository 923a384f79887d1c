/**
 * Counts whole seconds down to nothing, and tells each. It reckons from the clock, so that it is
 * right again as soon as the phone has slept. A clock that is set back holds it up by nothing.
 */
export function createCountdown(onSecond: (secondsLeft: number) => void) {
  let clock: ReturnType<typeof setInterval> | undefined;

  function stop(): void {
    clearInterval(clock);
  }

  return {
    /** Without a whole second left there is nothing to count. */
    start(seconds: number): void {
      stop();
      if (seconds <= 0) return;
      const end = Date.now() + seconds * 1000;
      let secondsLeft = seconds;
      clock = setInterval(() => {
        const byClock = Math.ceil((end - Date.now()) / 1000);
        secondsLeft = Math.max(0, Math.min(secondsLeft - 1, byClock));
        if (secondsLeft === 0) stop();
        onSecond(secondsLeft);
      }, 1000);
      onSecond(seconds);
    },
    stop,
  };
}
