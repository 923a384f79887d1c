import { createContext, useContext, useEffect, useState } from 'react';
import type { ViewProps } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { SteadyView } from '../SteadyView';

interface Ground {
  /** The ground that holds this one. */
  outer?: Ground;
}

const GroundContext = createContext<Ground>({});

/** Where each open layer stands. */
const openLayers = createStore<{ grounds: readonly Ground[] }>(() => ({ grounds: [] }));

/**
 * Holds screens over which full-screen layers open. While a layer is open that stands outside of it,
 * a screen reader and the Tab key pass over the ground: neither would notice what lies on top.
 */
export function LayerGround(props: ViewProps) {
  const outer = useContext(GroundContext);
  const [ground] = useState<Ground>(() => ({ outer }));
  const isCovered = useIsCovered(ground);
  return (
    <GroundContext value={ground}>
      <SteadyView {...props} aria-hidden={isCovered || props['aria-hidden']} />
    </GroundContext>
  );
}

/** Whether a full-screen layer lies over what is drawn here, as the message center over a tab. */
export function useIsUnderLayer(): boolean {
  return useIsCovered(useContext(GroundContext));
}

function useIsCovered(ground: Ground): boolean {
  return useStore(openLayers, ({ grounds }) => grounds.some((layer) => !isWithin(layer, ground)));
}

/** Marks an open layer, which covers every ground but those that hold it. */
export function useCoveringLayer(): void {
  const outer = useContext(GroundContext);
  useEffect(() => {
    const layer = { outer };
    openLayers.setState(({ grounds }) => ({ grounds: [...grounds, layer] }));
    return () =>
      openLayers.setState(({ grounds }) => ({ grounds: grounds.filter((it) => it !== layer) }));
  }, [outer]);
}

function isWithin(place: Ground, ground: Ground): boolean {
  return place === ground || (!!place.outer && isWithin(place.outer, ground));
}
