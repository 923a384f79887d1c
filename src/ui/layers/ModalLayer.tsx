import { createContext, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { NEEDS_WINDOW } from '../../platform/keyboard';
import { hasJustPressed } from './lastTaps';
import { TapGuard } from './TapGuard';
import { TapPause } from './TapPause';
import { useLayerChange } from './useLayerChange';
import { useLinkAway } from './useLinkAway';
import { useWayBack } from './wayBack';

/** Whether the window of a dialog is up. Before that, a field in it gets the focus, but no keyboard. */
export const WindowShownContext = createContext(true);

type ModalLayerProps = Omit<
  ModalProps,
  'visible' | 'transparent' | 'statusBarTranslucent' | 'onRequestClose'
> & {
  /** What a screen reader calls it: its title, where it has one. */
  name: string | undefined;
  /** It tells something, and must be read. */
  tells?: boolean;
  /** The back key was pressed, or a link leads elsewhere. */
  onRequestClose?: () => unknown;
};

/**
 * What every dialog and sheet lies on. It is open while it is drawn: built anew at every opening, it
 * lies above the layers that are open already.
 */
export function ModalLayer({ name, tells = false, children, ...modal }: ModalLayerProps) {
  // One that comes with an answer or by itself lies where a tap may have been meant for what it covers, and
  // while one slides up, nobody can aim at it.
  const [isSurprise] = useState(
    () => tells || modal.animationType === 'slide' || !hasJustPressed(),
  );
  const [isShown, setIsShown] = useState(!NEEDS_WINDOW);
  useLayerChange();
  useWayBack();
  useLinkAway(modal.onRequestClose);
  return (
    <Modal
      transparent
      statusBarTranslucent
      animationType="fade"
      onShow={() => setIsShown(true)}
      {...modal}
      aria-label={name || undefined}
    >
      <TapGuard>
        <WindowShownContext value={isShown}>{children}</WindowShownContext>
        {isSurprise && <TapPause atFirst />}
      </TapGuard>
    </Modal>
  );
}
