/** The phone's own toast fades by itself; nothing else asks for this. */
export function fadeInAndOut(_total: number, _fade: number): object {
  return {};
}
