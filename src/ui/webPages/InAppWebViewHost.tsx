import { useEffect, useState } from 'react';
import { useAccountGeneration } from '../useAccountGeneration';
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
  useAccountGeneration(() => setRequest(null));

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
