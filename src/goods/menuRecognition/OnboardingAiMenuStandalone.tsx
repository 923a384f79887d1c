import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useReturn } from '../../ui/Place';
import type { GoodsDesk } from '../goodsDesk';
import { CapturePage } from './CapturePage';
import { createMenuReader } from './menuReader';
import { ResultPage } from './ResultPage';

interface OnboardingAiMenuStandaloneProps {
  desk: GoodsDesk;
  onBack: () => void;
}

/** Makes dishes of a photographed menu: the photos first, and over them what was read. */
export function OnboardingAiMenuStandalone({ desk, onBack }: OnboardingAiMenuStandaloneProps) {
  const [reader] = useState(() =>
    createMenuReader({ onBatchListed: () => void desk.menu.reload(), onClose: onBack }),
  );
  const job = useStore(reader.store, (state) => state.job);
  useEffect(() => reader.start(), [reader]);
  // What could not be followed while the phone was away goes on now.
  useReturn(() => {
    if (reader.store.getState().trouble) void reader.follow();
  });
  return (
    <>
      <CapturePage reader={reader} onBack={onBack} />
      {job && <ResultPage desk={desk} reader={reader} job={job} />}
    </>
  );
}
