import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BalancedText } from '../BalancedText';
import {
  type AlertButton,
  type AlertRequest,
  registerAlertPresenter,
  runAlertCallback,
} from '../dialogs';
import { INK, TEXT } from '../palette';
import { doAlertsStandAbove } from './alertPlace';
import { CardDialog } from './CardDialog';
import { DialogInput } from './DialogInput';
import { holdTappedPlace } from './tappedPlace';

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
  useHoldBetween(alert);
  return alert ? <Alert key={alert.id} {...alert} onClose={close} /> : null;
}

/** Two alerts in a row look alike: who presses once more takes the second for the first, and has read nothing. */
const READING_MS = 1000;

function useHoldBetween(alert?: WaitingAlert): void {
  const before = useRef<WaitingAlert>(undefined);
  useLayoutEffect(() => {
    if (before.current && alert && alert.buttons.length > 1) holdTappedPlace(READING_MS);
    before.current = alert;
  }, [alert]);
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
  const [isAbove] = useState(doAlertsStandAbove);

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
      isAbove={isAbove}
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
