import { Modal, type ModalProps } from 'react-native';
import { TapGuard, useDialogChange } from './tapGuard';

type ModalLayerProps = Omit<ModalProps, 'visible' | 'transparent' | 'statusBarTranslucent'>;

/**
 * What every dialog and sheet lies on. It is open while it is drawn: built anew at every opening, it
 * lies above the layers that are open already.
 */
export function ModalLayer({ children, ...modal }: ModalLayerProps) {
  useDialogChange();
  return (
    <Modal transparent statusBarTranslucent animationType="fade" {...modal}>
      <TapGuard>{children}</TapGuard>
    </Modal>
  );
}
