import { StyleSheet, View } from 'react-native';
import { SPACE } from '../palette';
import { TextLink } from '../TextLink';
import { CheckOption } from './CheckOption';

interface AgreementLineProps {
  /** As it is called in the line, which opens it: "《商家自营销协议》". */
  agreement: string;
  openLabel?: string;
  linkColor?: string;
  text?: string;
  /** What the box is called when it is spoken. */
  accessibilityLabel?: string;
  isAgreed: boolean;
  onChange: (isAgreed: boolean) => void;
  onOpen: () => unknown;
  /** It is on its way. */
  isOpening?: boolean;
}

/** A box to tick, and what one agrees to with it. */
export function AgreementLine({
  agreement,
  openLabel = agreement,
  linkColor,
  text = '我已阅读并同意',
  accessibilityLabel,
  isAgreed,
  onChange,
  onOpen,
  isOpening,
}: AgreementLineProps) {
  return (
    <View style={styles.row}>
      <CheckOption
        label={text}
        accessibilityLabel={accessibilityLabel}
        isChecked={isAgreed}
        onChange={onChange}
      />
      <TextLink
        label={agreement}
        accessibilityLabel={openLabel}
        color={linkColor}
        disabled={isOpening}
        onPress={onOpen}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: SPACE.s },
});
