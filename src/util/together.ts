/** One end for what was begun together: `return together(ordersChanged.listen(reload), stopClock)`. */
export function together(...ends: (() => void)[]): () => void {
  return () => {
    for (const end of ends) end();
  };
}
