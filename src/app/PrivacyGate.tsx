import { useEffect } from 'react';
import { useStore } from 'zustand';
import { addBackKeyListener, leaveApp } from '../platform/backKey';
import type { AppModel } from './appModel';
import { FirstLaunchPrivacyModal } from './FirstLaunchPrivacyModal';

/** Holds a new user until they agree to the legal texts, or leave. */
export function PrivacyGate({ app }: { app: AppModel }) {
  const { consent } = useStore(app.store);
  const closed = consent === 'asked' || consent === 'reading';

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
      visible={consent === 'asked'}
      onReject={leaveApp}
      onAgree={app.agreeToPrivacy}
      onOpenUserAgreement={app.readUserAgreement}
      onOpenPrivacyPolicy={app.readPrivacyPolicy}
    />
  );
}
