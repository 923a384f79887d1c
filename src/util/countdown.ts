/**
 * Counts whole seconds down to nothing, and tells each. It reckons from the clock, so that it is
 * right again as soon as the phone has slept.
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
      const tell = () => {
        const secondsLeft = Math.max(0, Math.ceil((end - Date.now()) / 1000));
        if (secondsLeft === 0) stop();
        onSecond(secondsLeft);
      };
      clock = setInterval(tell, 1000);
      tell();
    },
    stop,
  };
}
