import { useEffect, useState } from 'react';
import { listenToNewOwner } from '../../session/appEvents';
import { useLinkAway } from '../layers/useLinkAway';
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
  useEffect(() => listenToNewOwner(() => setRequest(null)), []);
  useLinkAway(request ? close : undefined);

  function close() {
    setRequest(null);
    notifyInAppWebViewDismissed();
  }

  return (
    <InAppWebViewModal
      {...request}
      visible={request !== null}
      url={request?.url ?? ''}
      onClose={close}
    />
  );
}
