import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BalancedText } from '../BalancedText';
import {
  type AlertButton,
  type AlertRequest,
  registerAlertPresenter,
  runAlertCallback,
} from '../dialogs';
import { INK, TEXT } from '../palette';
import { CardDialog } from './CardDialog';
import { DialogInput } from './DialogInput';

interface WaitingAlert extends AlertRequest {
  id: number;
}

/** Draws the alerts one after the other, in the order they came. Only its buttons close an alert. */
export function AlertHost() {
  const [waiting, setWaiting] = useState<WaitingAlert[]>([]);
  useEffect(() => {
    let id = 0;
    return registerAlertPresenter((request) => {
      id += 1;
      const alert = { ...request, id };
      setWaiting((earlier) => [...earlier, alert]);
    });
  }, []);

  const close = () => setWaiting((all) => all.slice(1));
  const [alert] = waiting;
  return alert ? <Alert key={alert.id} {...alert} onClose={close} /> : null;
}

function Alert({
  title,
  message,
  buttons,
  defaultValue,
  onClose,
}: AlertRequest & { onClose: () => void }) {
  const [typed, setTyped] = useState(defaultValue ?? '');
  const answered = useRef(false);

  // A hurried second tap must not answer twice.
  const answer = (button: AlertButton) => {
    if (answered.current) return;
    answered.current = true;
    onClose();
    runAlertCallback(() => button.onPress?.(typed));
  };

  return (
    <CardDialog
      visible
      title={title}
      buttons={buttons.map((button) => ({ ...button, onPress: () => answer(button) }))}
    >
      {!!message && <BalancedText style={styles.message}>{message}</BalancedText>}
      {defaultValue !== undefined && (
        <DialogInput
          accessibilityLabel={message || title}
          autoFocus
          value={typed}
          onChangeText={setTyped}
        />
      )}
    </CardDialog>
  );
}

const styles = StyleSheet.create({
  message: {
    fontSize: TEXT.body,
    lineHeight: 22,
    color: INK.secondary,
    textAlign: 'center',
  },
});
