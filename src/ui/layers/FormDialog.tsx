import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { CardDialog } from './CardDialog';

interface FormDialogProps {
  title: string;
  okText?: string;
  /** How that button is spoken, where its text alone says too little. */
  okLabel?: string;
  /** Takes what was entered. The dialog closes once this answers true, at once or later. */
  onOk: () => boolean | Promise<boolean>;
  onClose: () => void;
  children: ReactNode;
}

/** A card with a few fields. What is refused stays in them. */
export function FormDialog({
  title,
  okText = '确定',
  okLabel,
  onOk,
  onClose,
  children,
}: FormDialogProps) {
  const [isBusy, setIsBusy] = useState(false);
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  async function confirm(): Promise<void> {
    const answer = onOk();
    if (answer === true) onClose();
    if (typeof answer === 'boolean') return;
    setIsBusy(true);
    const isDone = await answer;
    // Closed by hand meanwhile: the next dialog must not close in its place.
    if (!isOpen.current) return;
    setIsBusy(false);
    if (isDone) onClose();
  }

  /** While the keyboard is up, a tap beside the card is meant for it: what was typed stays. */
  function pressOutside(): void {
    if (Keyboard.isVisible()) Keyboard.dismiss();
    else onClose();
  }

  return (
    <CardDialog
      visible
      title={title}
      onRequestClose={onClose}
      onPressOutside={pressOutside}
      buttons={[
        { text: '取消', role: 'cancel', onPress: onClose },
        { text: okText, accessibilityLabel: okLabel, busy: isBusy, onPress: confirm },
      ]}
    >
      {children}
    </CardDialog>
  );
}
