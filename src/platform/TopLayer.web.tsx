import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';

/** Modal layers are drawn outside the app's own element, so what lies above them must be too. */
export function TopLayer({ children }: { children: ReactNode }) {
  return createPortal(children, document.body);
}
