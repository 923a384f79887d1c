import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { unended } from './publishOnce';

interface PromotionFormBodyProps {
  /** The sections with the fields. */
  children: ReactNode;
  /** The agreement and the buttons, always in reach. */
  footer: ReactNode;
}

export function PromotionFormBody({ children, footer }: PromotionFormBodyProps) {
  useEffect(() => {
    void unended.ask();
    return unended.clear;
  }, []);
  return (
    <>
      <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
        {children}
      </FormScrollView>
      <PageFooter>{footer}</PageFooter>
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: SPACE.m, paddingBottom: SPACE.xxl, gap: SPACE.l },
});
