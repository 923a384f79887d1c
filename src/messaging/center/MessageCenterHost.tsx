import { useEffect, useState } from 'react';
import { emitEvent } from '../../platform/eventBus';
import { addSafeDeviceListener } from '../../session/appEvents';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FullScreenPageLayer } from '../../ui/layers/FullScreenPageLayer';
import { SubPageView } from '../../ui/SubPageView';
import { EVT_MESSAGE_CENTER_CLOSED, EVT_OPEN_MESSAGE_CENTER } from './messageCenter';

/** Draws the message center over everything else when it is asked for. */
export function MessageCenterHost() {
  const [open, setOpen] = useState(false);

  useEffect(() => {
    const requests = addSafeDeviceListener(EVT_OPEN_MESSAGE_CENTER, () => setOpen(true));
    return () => requests.remove();
  }, []);

  const close = () => {
    setOpen(false);
    emitEvent(EVT_MESSAGE_CENTER_CLOSED);
  };

  return (
    <FullScreenPageLayer visible={open} onRequestClose={close}>
      <SubPageView title="消息中心" onBack={close}>
        <EmptyStateView title="暂无消息" subtitle="平台通知与顾客会话将显示在这里" />
      </SubPageView>
    </FullScreenPageLayer>
  );
}
