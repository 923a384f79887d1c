import { useLayoutEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { lastPressed, readFrom } from '../../platform/screenReader';

/** What lies below is in sight again by then, and the next of several dialogs has come. */
const CLOSED_MS = 50;

/** Counts pages and dialogs: one that makes way for another leads nowhere back. */
let opened = 0;

/** For every page and dialog: once it closes, a screen reader and the Tab key go on from what has opened it. */
export function useWayBack(): void {
  const [opener] = useState(lastPressed);
  useLayoutEffect(() => {
    countOpened();
    return () => goBack(opener);
  }, [opener]);
}

function countOpened(): void {
  opened += 1;
}

function goBack(opener: HostInstance | null): void {
  const openedBefore = opened;
  setTimeout(() => {
    if (opened === openedBefore) readFrom(opener);
  }, CLOSED_MS);
}
