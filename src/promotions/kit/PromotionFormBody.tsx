import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useActing } from '../../records/underWay';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { unended } from './publishOnce';

interface PromotionFormBodyProps {
  /** Names the saving of the form. */
  on: string;
  /** The sections with the fields. */
  children: ReactNode;
  /** The agreement and the buttons, always in reach. */
  footer: ReactNode;
}

export function PromotionFormBody({ on, children, footer }: PromotionFormBodyProps) {
  const acting = useActing(on);
  useEffect(() => {
    void unended.ask();
    return unended.clear;
  }, []);
  return (
    <>
      <FormScrollView
        isSaving={acting !== undefined && acting !== 'draft'}
        style={styles.page}
        contentContainerStyle={styles.content}
      >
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
