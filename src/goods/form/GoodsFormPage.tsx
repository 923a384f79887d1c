import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk, GoodsWay } from '../goodsDesk';
import { GoodsBasics } from './GoodsBasics';
import { createGoodsForm, type GoodsForm } from './goodsForm';
import type { GoodsFormValues } from './goodsFormValues';

/** Where the form differs between a shop that is being opened and the operations tab. */
export interface GoodsFormKind {
  /** What keeps a dish from being saved, in the words that the merchant reads. */
  faultOf: (form: GoodsFormValues) => string | undefined;
  /** What the merchant reads when a new or a changed dish is saved. */
  added?: string;
  changed?: string;
  /** Stands over the categories that one can choose. */
  categoryTitle?: string;
  /** Stands over the fields of a dish that is known already. */
  Head?: ComponentType<{ form: GoodsForm }>;
  /** Shows the sizes, flavours and add-ons, and opens their editor. */
  Specs: ComponentType<{ form: GoodsForm; onEdit: () => void }>;
  Buttons: ComponentType<{ way: GoodsWay; form: GoodsForm }>;
}

interface GoodsFormPageProps {
  desk: GoodsDesk;
  way: GoodsWay;
  /** The dish to edit. Without it a new one is written. */
  gdCode?: string;
  kind: GoodsFormKind;
}

export function GoodsFormPage({ desk, way, gdCode, kind }: GoodsFormPageProps) {
  const isNew = gdCode === undefined;
  const { faultOf, added, changed, categoryTitle, Head, Specs, Buttons } = kind;
  const [form] = useState(() =>
    createGoodsForm({ desk, way, gdCode, faultOf, done: isNew ? added : changed }),
  );
  const { isLoading, specs } = useStore(form.store);
  const isSaving = useActing(form.on) !== undefined;
  useEffect(() => form.start(), [form]);
  const editSpecs = () =>
    way.open({ name: 'goodsMultiSpec', specs, onSave: (edited) => form.change({ specs: edited }) });

  return (
    <TabPage title={isNew ? '新增商品' : '编辑商品'} onBack={way.back}>
      {isLoading ? (
        <EmptyStateView loading accessibilityLabel="商品表单加载中" />
      ) : (
        <>
          <FormScrollView
            isSaving={isSaving}
            style={styles.page}
            contentContainerStyle={styles.content}
          >
            {!isNew && Head && <Head form={form} />}
            <GoodsBasics desk={desk} form={form} categoryTitle={categoryTitle} />
            <Specs form={form} onEdit={editSpecs} />
          </FormScrollView>
          <PageFooter>
            <Buttons way={way} form={form} />
          </PageFooter>
        </>
      )}
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: SPACE.m, paddingBottom: SPACE.xxl, gap: SPACE.m },
});
