import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BalancedText } from '../ui/BalancedText';
import { FormScrollView } from '../ui/forms/FormScrollView';
import { usePageTitle } from '../ui/pageTitle';
import { INK, SHADE, SPACE, TEXT } from '../ui/palette';

interface LoginPageProps {
  /** Stands over the title. */
  top: ReactNode;
  title: string;
  subtitle: string;
  children: ReactNode;
}

/** The scrolling page of every login screen. A tap beside the controls hides the keyboard. */
export function LoginPage({ top, title, subtitle, children }: LoginPageProps) {
  const insets = useSafeAreaInsets();
  const titleRef = usePageTitle();
  return (
    <FormScrollView
      style={styles.page}
      contentContainerStyle={[
        styles.content,
        { paddingTop: insets.top + SPACE.l, paddingBottom: insets.bottom + SPACE.xl },
      ]}
    >
      {top}
      <Text ref={titleRef} accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <BalancedText style={styles.subtitle}>{subtitle}</BalancedText>
      {children}
    </FormScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.ground },
  content: { flexGrow: 1, paddingHorizontal: SPACE.xl },
  title: { marginTop: SPACE.l, fontSize: 30, fontWeight: '800', color: INK.text },
  subtitle: {
    marginTop: SPACE.s,
    fontSize: TEXT.small,
    lineHeight: 20,
    color: INK.secondary,
  },
});
