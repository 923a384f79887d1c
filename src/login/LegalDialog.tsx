import { StyleSheet } from 'react-native';
import { CardDialog } from '../ui/layers/CardDialog';
import { INK, LOGIN_BLUE, TEXT } from '../ui/palette';
import { type LegalLinks, LegalText } from './LegalText';

interface LegalDialogProps extends LegalLinks {
  visible: boolean;
  title: string;
  /** The sentence around the names of the two legal texts. */
  before: string;
  after: string;
  refuseText: string;
  agreeText: string;
  /** The back key refuses too. */
  onRefuse: () => unknown;
  onAgree: () => unknown;
  maxWidth: number;
  textAlign?: 'left' | 'center';
}

/** Asks whether the user agrees to the legal texts. */
export function LegalDialog(props: LegalDialogProps) {
  const { visible, title, refuseText, agreeText, onRefuse, onAgree, maxWidth, ...text } = props;
  return (
    <CardDialog
      visible={visible}
      title={title}
      maxWidth={maxWidth}
      onRequestClose={onRefuse}
      buttons={[
        { text: refuseText, role: 'cancel', onPress: onRefuse },
        { text: agreeText, color: LOGIN_BLUE, onPress: onAgree },
      ]}
    >
      <LegalText {...text} style={[styles.text, { textAlign: text.textAlign }]} />
    </CardDialog>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: TEXT.body, lineHeight: 24, color: INK.secondary },
});
