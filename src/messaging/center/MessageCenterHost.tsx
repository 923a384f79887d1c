import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { FullScreenPageLayer } from '../../ui/layers/FullScreenPageLayer';
import { useLinkAway } from '../../ui/layers/useLinkAway';
import { lazyNamed } from '../../ui/lazyNamed';
import { Place } from '../../ui/Place';
import { createMessageCenter } from './messageCenterModel';

interface MessageCenterHostProps {
  /** Follows one of the app's own links, or answers false. */
  openAppLink: (url: string) => boolean;
}

/** Draws the message center over everything else when it is asked for. */
export function MessageCenterHost({ openAppLink }: MessageCenterHostProps) {
  const [center] = useState(() => createMessageCenter(openAppLink));
  const isOpen = useStore(center.store, (state) => state.isOpen);
  useEffect(() => center.start(), [center]);
  useLinkAway(isOpen ? center.close : undefined);

  return (
    <FullScreenPageLayer visible={isOpen} name="messageCenter" onRequestClose={center.back}>
      <Place>
        <MessageCenterScreen center={center} onClose={center.close} />
      </Place>
    </FullScreenPageLayer>
  );
}

const MessageCenterScreen = lazyNamed(() => import('./MessageCenterScreen'), 'MessageCenterScreen');
