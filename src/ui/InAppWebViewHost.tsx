import { useEffect, useState } from 'react';
import { addSafeDeviceListener, EVT_ACCOUNT_OR_SHOP_CHANGED } from '../session/appEvents';
import { InAppWebViewModal } from './InAppWebViewModal';
import {
  type InAppWebViewRequest,
  notifyInAppWebViewDismissed,
  registerInAppWebViewPresenter,
} from './webPages';

/** Draws the in-app web page. A login or a shop switch closes it without telling anybody. */
export function InAppWebViewHost() {
  const [request, setRequest] = useState<InAppWebViewRequest | null>(null);
  useEffect(() => registerInAppWebViewPresenter(setRequest), []);
  useEffect(() => {
    const close = () => setRequest(null);
    const subscription = addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, close);
    return () => subscription.remove();
  }, []);

  return (
    <InAppWebViewModal
      {...request}
      visible={request !== null}
      url={request?.url ?? ''}
      onClose={() => {
        setRequest(null);
        notifyInAppWebViewDismissed();
      }}
    />
  );
}
