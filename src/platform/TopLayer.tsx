import type { ReactNode } from 'react';

/** What lies above everything else that the app draws. */
export function TopLayer({ children }: { children: ReactNode }) {
  return children;
}
