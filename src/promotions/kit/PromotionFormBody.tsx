import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useActing } from '../../records/underWay';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { isDraftSaved } from './savedPromotion';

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
  return (
    <>
      <FormScrollView
        isSaving={acting !== undefined && !isDraftSaved(acting)}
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
