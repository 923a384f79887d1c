/** Makes a time limit of the app run out at once. The returned function gives the clock back. */
export function endAtOnce(limitMs: number): () => void {
  const realTimeout = setTimeout;
  const timers = jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation((run, ms) => realTimeout(run, ms === limitMs ? 1 : ms));
  return () => timers.mockRestore();
}
