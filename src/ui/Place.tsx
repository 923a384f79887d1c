import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { AppState } from 'react-native';
import { listenToReconnection } from '../platform/networkState';

/**
 * Where a part of the app is drawn. A tab, or a flow that fills the screen, is a place: it has a
 * home, and pages that open over it. Whatever is drawn there learns from the place whether it can be
 * seen at all, and nothing has to be passed down for it.
 */
interface PlaceValue {
  isShown: boolean;
  /** How many places lie around this one. The back key asks the innermost first. */
  depth: number;
  /** The open pages, the topmost last. */
  pages: readonly string[];
  openPage: (page: string) => () => void;
}

const PlaceContext = createContext<PlaceValue>({
  isShown: true,
  depth: 0,
  pages: [],
  openPage: () => () => {},
});

interface PlaceProps {
  /** False while another tab or layer hides the place, which stays mounted. */
  shown?: boolean;
  /** Hears whether a page covers the home of the place. */
  onCoveredChange?: (covered: boolean) => void;
  children: ReactNode;
}

export function Place({ shown = true, onCoveredChange, children }: PlaceProps) {
  const outer = useContext(PlaceContext);
  const [pages, setPages] = useState<readonly string[]>([]);
  const [openPage] = useState(() => (page: string) => {
    setPages((open) => [...open, page]);
    return () => setPages((open) => open.filter((other) => other !== page));
  });
  const isCovered = pages.length > 0;
  const tell = useEffectEvent((covered: boolean) => onCoveredChange?.(covered));
  useLayoutEffect(() => {
    if (!isCovered) return undefined;
    tell(true);
    return () => tell(false);
  }, [isCovered]);

  return (
    <PlaceContext
      value={{ isShown: outer.isShown && shown, depth: outer.depth + 1, pages, openPage }}
    >
      {children}
    </PlaceContext>
  );
}

/** Whether the place can be seen, and how deep it lies. */
export function usePlace(): { isShown: boolean; depth: number } {
  return useContext(PlaceContext);
}

/** Whether no page lies over what is drawn here. */
export const UncoveredContext = createContext(true);

/** Whether what is drawn here can be seen: its place is shown, and no page lies over it. */
export function useIsInSight(): boolean {
  const isUncovered = useContext(UncoveredContext);
  return usePlace().isShown && isUncovered;
}

/** Whether a page lies over the home of the place. */
export function useIsHomeCovered(): boolean {
  return useContext(PlaceContext).pages.length > 0;
}

/** Counts a page among those that cover the home while `open`. Returns whether another lies over it. */
export function useCoveringPage(open = true): boolean {
  const { pages, openPage } = useContext(PlaceContext);
  const page = useId();
  useLayoutEffect(() => (open ? openPage(page) : undefined), [open, openPage, page]);
  return pages.includes(page) && pages.at(-1) !== page;
}

/**
 * Runs when the place comes back into sight, from behind another one or with the whole app, and when the
 * network is back: what it shows may be out of date.
 */
export function useReturn(onReturn: () => void): void {
  const { isShown } = usePlace();
  const wasShown = useRef(isShown);
  const returned = useEffectEvent(onReturn);
  useEffect(() => {
    if (isShown && !wasShown.current) returned();
    wasShown.current = isShown;
    if (!isShown) return undefined;
    let wasAway = false;
    const returns = AppState.addEventListener('change', (state) => {
      if (state === 'active' && wasAway) returned();
      wasAway = state !== 'active';
    });
    const stopWaiting = listenToReconnection(() => returned());
    return () => {
      returns.remove();
      stopWaiting();
    };
  }, [isShown]);
}
