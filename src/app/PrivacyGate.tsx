import { useEffect } from 'react';
import { useStore } from 'zustand';
import { addBackKeyListener, leaveApp } from '../platform/backKey';
import type { AppModel } from './appModel';
import { FirstLaunchPrivacyModal } from './FirstLaunchPrivacyModal';

/** Holds a new user until they agree to the legal texts, or leave. */
export function PrivacyGate({ app }: { app: AppModel }) {
  const closed = useStore(app.store, (state) => state.privacyLoaded && !state.privacyAgreed);
  const legalDocOpen = useStore(app.store, (state) => state.legalDocOpen);

  useEffect(() => {
    if (!closed) return;
    const backKey = addBackKeyListener(() => {
      leaveApp();
      return true;
    });
    return () => backKey.remove();
  }, [closed]);

  return (
    <FirstLaunchPrivacyModal
      visible={closed && !legalDocOpen}
      onReject={leaveApp}
      onAgree={app.agreeToPrivacy}
      onOpenUserAgreement={app.readUserAgreement}
      onOpenPrivacyPolicy={app.readPrivacyPolicy}
    />
  );
}
