import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { FieldCard } from '../../ui/forms/Field';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { EditorSection } from '../editor/EditorSection';
import { specLinesFault, stocksFault } from '../editor/multiSpecFault';
import type { GoodsWay } from '../goodsDesk';
import { goodsSaleStateOf, SALE_STATE_MARKS } from '../goodsState';
import { GOODS_DETAIL_MAX, GOODS_NAME_MAX } from './GoodsBasics';
import type { GoodsFormKind } from './GoodsFormPage';
import type { GoodsForm } from './goodsForm';
import { type GoodsFormValues, lacksRestriction } from './goodsFormValues';

/** The form of a dish while a shop is being opened. */
export const OPENING_GOODS_FORM: GoodsFormKind = {
  faultOf,
  added: '发布成功',
  changed: '已保存修改',
  Head,
  Specs,
  Buttons,
};

function faultOf(form: GoodsFormValues): string | undefined {
  const name = form.name.trim();
  if (!name) return '请填写商品名称';
  if (name.length > GOODS_NAME_MAX) return `商品名称不超过${GOODS_NAME_MAX}个字`;
  if (!form.tagCode) return '请选择店内分类';
  if (form.detail.trim().length > GOODS_DETAIL_MAX) {
    return `商品描述不超过${GOODS_DETAIL_MAX}个字`;
  }
  if (!form.thumbnail.trim()) return '请上传商品图片';
  if (lacksRestriction(form)) return '请填写每单限购数量';
  const { specLines } = form.specs;
  return specLinesFault(specLines, true) ?? stocksFault(specLines);
}

function Head({ form }: { form: GoodsForm }) {
  const state = useStore(form.store, ({ skus }) => goodsSaleStateOf(skus[0]));
  return (
    <View style={styles.head}>
      <Text style={[styles.state, state !== 'isNormal' && styles.idle]}>
        {state === 'isNormal' ? '在售' : SALE_STATE_MARKS[state].word}
      </Text>
      <Text selectable style={styles.code}>
        ID {form.gdCode}
      </Text>
    </View>
  );
}

function Specs({ form, onEdit }: { form: GoodsForm; onEdit: () => void }) {
  const { specLines, attrNoFeed, attrFeed } = useStore(form.store, ({ specs }) => specs);
  const counts = `${specLines.length} 个规格 · ${attrNoFeed.length} 组属性 · ${attrFeed.length} 组加料`;
  return (
    <EditorSection
      title="商品规格属性"
      isRequired
      example="可设置如「大杯 / 中杯」等不同规格；在「多规格属性」页可继续配置属性与加料；库存留空表示不限库存。"
      addText="+添加多规格属性"
      onAdd={onEdit}
    >
      <FieldCard>
        <Pressable accessibilityRole="button" onPress={onEdit} style={styles.specs}>
          <Text style={styles.specsTitle}>规格、属性与加料</Text>
          <Text style={styles.counts}>{counts} · 点此编辑</Text>
        </Pressable>
      </FieldCard>
    </EditorSection>
  );
}

function Buttons({ way, form }: { way: GoodsWay; form: GoodsForm }) {
  const acting = useActing(form.on);
  const isUploading = useStore(form.picture.store, ({ work }) => work !== undefined);
  const isSaving = acting !== undefined && acting !== 'off';
  const save = { busy: isSaving, disabled: isUploading || !!acting, onPress: form.save };
  if (form.gdCode === undefined) {
    return <Button label={isSaving ? '提交中…' : '发布商品'} {...save} />;
  }
  return (
    <>
      <View style={styles.buttons}>
        <Button label="返回列表" look="outlined" onPress={() => way.show()} style={styles.button} />
        <Button label={isSaving ? '保存中…' : '保存修改'} {...save} style={styles.button} />
      </View>
      <Button
        label="下架商品"
        look="text"
        size="small"
        color={SHADE.wrong}
        busy={acting === 'off'}
        disabled={!!acting}
        onPress={form.takeOffShelf}
      />
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  state: {
    paddingVertical: 2,
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.tiny,
  },
  idle: { backgroundColor: INK.idle },
  code: { color: INK.secondary, fontSize: TEXT.small },
  specs: { gap: SPACE.xs, paddingVertical: SPACE.m },
  specsTitle: { color: INK.text, fontSize: TEXT.body },
  counts: { color: INK.link, fontSize: TEXT.small },
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
});
