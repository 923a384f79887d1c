import { useStore } from 'zustand';
import { EditorSection } from '../../goods/editor/EditorSection';
import type { MultiSpecEditorState } from '../../goods/editor/multiSpecEditor';
import { stocksFault } from '../../goods/editor/multiSpecFault';
import { PriceField, StockInput } from '../../goods/editor/SpecLineCard';
import { DEFAULT_SPEC_NAME, hasPrice } from '../../goods/editor/specLine';
import type { GoodsFormKind } from '../../goods/form/GoodsFormPage';
import type { GoodsForm } from '../../goods/form/goodsForm';
import { type GoodsFormValues, lacksRestriction } from '../../goods/form/goodsFormValues';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { Field, FieldBlock, FieldCard, FieldInput } from '../../ui/forms/Field';
import { SpecSummary } from './SpecSummary';

/** The form of a dish in the operations tab: a dish with one price has it on the form itself. */
export const PANEL_GOODS_FORM: GoodsFormKind = {
  faultOf,
  categoryTitle: '请选择商品分类',
  Specs,
  Buttons,
};

function faultOf(form: GoodsFormValues): string | undefined {
  if (!form.tagCode) return '请选择商品分类';
  if (!form.name.trim()) return '请输入商品名称';
  if (!form.thumbnail.trim()) return '请上传商品图片';
  if (lacksRestriction(form)) return '请填写每单限购数量';
  const { specLines } = form.specs;
  if (specLines.every(hasPrice)) return stocksFault(specLines);
  return specLines.length > 1 ? '请补全商品规格' : '请输入有效售价';
}

function Specs({ form, onEdit }: { form: GoodsForm; onEdit: () => void }) {
  const { specs, skus } = useStore(form.store);
  const isSummary = shouldShowGoodsEditSpecAttrHub(specs, skus.length);
  return (
    <EditorSection
      title="商品规格属性设置"
      isRequired
      example="可设置如「大杯 / 中杯」等不同规格；在「规格管理」中可编辑各规格的售价与库存；库存留空表示不限库存。"
      addText={isSummary ? undefined : '+添加多规格属性'}
      onAdd={onEdit}
    >
      {isSummary ? <SpecSummary specs={specs} onEdit={onEdit} /> : <OnlySpec form={form} />}
    </EditorSection>
  );
}

/** Whether there is more to a dish than one price and one stock. */
export function shouldShowGoodsEditSpecAttrHub(
  { specLines, attrNoFeed, attrFeed }: MultiSpecEditorState,
  skuCount: number,
): boolean {
  return specLines.length > 1 || skuCount > 1 || attrNoFeed.length + attrFeed.length > 0;
}

function OnlySpec({ form }: { form: GoodsForm }) {
  const line = useStore(form.store, ({ specs }) => specs.specLines[0]);
  return (
    <FieldCard>
      <Field name="规格名称">
        <FieldInput
          accessibilityLabel="规格名称"
          editable={false}
          value={line?.specification.trim() || DEFAULT_SPEC_NAME}
        />
      </Field>
      <PriceField
        label="商品售价"
        value={line?.salePrice ?? ''}
        onChange={(salePrice) => form.changeOnlySpec({ salePrice })}
      />
      <FieldBlock name="规格库存">
        <StockInput
          label="规格库存"
          placeholder="非必填，若不填则默认不限制"
          value={line?.stock ?? ''}
          onChange={(stock) => form.changeOnlySpec({ stock })}
        />
      </FieldBlock>
    </FieldCard>
  );
}

function Buttons({ form }: { form: GoodsForm }) {
  const isSaving = useActing(form.on) !== undefined;
  const isUploading = useStore(form.picture.store, ({ work }) => work !== undefined);
  return (
    <Button
      label="发布商品"
      accessibilityLabel={isSaving ? '正在发布商品' : '发布商品'}
      busy={isSaving}
      disabled={isUploading}
      onPress={form.save}
    />
  );
}
