import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { Field, FieldButton, FieldInput } from '../../ui/forms/Field';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { isBlank, textOf } from '../../util/text';
import { typedAmount } from '../../util/typed';
import { ALL_CATEGORIES, pickCategory } from '../categories/pickCategory';
import type { GoodsDesk } from '../goodsDesk';
import { choosePicture } from './choosePicture';
import { pictureOn } from './dishChanges';
import type { MenuReader } from './menuReader';
import { PictureSheet } from './PictureSheet';

interface DishDialogProps {
  desk: GoodsDesk;
  reader: MenuReader;
  dish: MenuRecognitionItem;
  onClose: () => void;
}

/** What was touched here. */
type Typed = Pick<MenuRecognitionItem, 'gdName' | 'tagCode' | 'tagName'> & { salePrice?: string };

/** Corrects a dish that was read wrongly. */
export function DishDialog({ desk, reader, dish, onClose }: DishDialogProps) {
  const { id = '' } = dish;
  const [typed, setTyped] = useState<Typed>({});
  const [isChoosing, setIsChoosing] = useState(false);
  const isChangingPicture = useActing(pictureOn(id)) !== undefined;
  // What nobody has touched follows the menu: an earlier change may still be on its way.
  const now =
    useStore(reader.store, ({ job }) => job?.items?.find((each) => each.id === id)) ?? dish;
  const name = typed.gdName ?? now.gdName ?? '';
  const price = typed.salePrice ?? textOf(now.salePrice);
  const { tagCode = now.tagCode, tagName = now.tagName?.trim() } = typed;

  function save(): boolean | Promise<boolean> {
    const salePrice = typedAmount(price);
    if (isBlank(name)) {
      showTip('提示', '请输入商品名称');
      return false;
    }
    if (!isBlank(typed.salePrice) && !salePrice) {
      showTip('提示', '价格格式不正确');
      return false;
    }
    return reader.changeDish(id, {
      ...(typed.gdName !== undefined && { gdName: name.trim() }),
      ...(typed.salePrice !== undefined && salePrice && { salePrice }),
      ...(typed.tagCode && { tagCode }),
    });
  }

  function chooseCategory(): void {
    const { items } = desk.menu.store.getState();
    const pick = (code: string) => {
      const category = items.find((each) => each.tagCode === code);
      setTyped({ ...typed, tagCode: code, tagName: category?.tagName });
    };
    pickCategory(desk.menu, { chosen: tagCode, onPick: pick, ...ALL_CATEGORIES });
  }

  return (
    <FormDialog title="编辑商品" okText="保存" onOk={save} onClose={onClose}>
      <View style={styles.pictureRow}>
        <Text style={styles.label}>主图</Text>
        {now.thumbnail?.trim() ? (
          <Image source={{ uri: now.thumbnail }} style={styles.picture} />
        ) : (
          <Text style={[styles.picture, styles.none]}>暂无</Text>
        )}
        <Button
          look="soft"
          size="small"
          label="更换主图"
          busy={isChangingPicture}
          onPress={() => choosePicture(reader, now, () => setIsChoosing(true))}
        />
      </View>
      <Field name="分类">
        <FieldButton
          accessibilityLabel="选择分类"
          text={tagName}
          placeholder="请选择分类"
          onPress={chooseCategory}
        />
      </Field>
      <Field name="名称">
        <FieldInput
          accessibilityLabel="名称"
          placeholder="商品名称"
          value={name}
          onChangeText={(gdName) => setTyped({ ...typed, gdName })}
        />
      </Field>
      <Field name="价格">
        <FieldInput
          accessibilityLabel="价格"
          placeholder="如 14.00"
          keyboardType="decimal-pad"
          value={price}
          onChangeText={(salePrice) => setTyped({ ...typed, salePrice })}
        />
      </Field>
      {isChoosing && (
        <PictureSheet reader={reader} dish={now} onClose={() => setIsChoosing(false)} />
      )}
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  pictureRow: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m, marginVertical: SPACE.s },
  label: { flex: 1, color: INK.text, fontSize: TEXT.body },
  picture: { width: 64, height: 64, borderRadius: RADIUS.small, backgroundColor: SHADE.ground },
  none: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 64, textAlign: 'center' },
});
