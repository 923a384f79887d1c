import type { ReactNode } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { firstPicture } from '../../api/goods/goodsImageFields';
import { Field, FieldBlock, FieldButton, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { StepButton } from '../../ui/StepButton';
import { pickCategory } from '../categories/pickCategory';
import type { GoodsDesk } from '../goodsDesk';
import { GoodsCreatePictureRecommend } from './GoodsCreatePictureRecommend';
import type { GoodsForm } from './goodsForm';

export const GOODS_NAME_MAX = 20;
export const GOODS_DETAIL_MAX = 30;

interface GoodsBasicsProps {
  desk: GoodsDesk;
  form: GoodsForm;
}

/** What every dish has, whatever its sizes: category, name, picture, limit and packing. */
export function GoodsBasics({ desk, form }: GoodsBasicsProps) {
  const { name, thumbnail, detail } = useStore(form.store);
  const nameRow = (button?: ReactNode) => (
    <FieldBlock name="商品名称" isRequired>
      <View style={styles.row}>
        <FieldInput
          accessibilityLabel="商品名称"
          placeholder={`请输入不超过${GOODS_NAME_MAX}字`}
          maxLength={GOODS_NAME_MAX}
          value={name}
          onChangeText={(typed) => form.change({ name: typed })}
          style={styles.grows}
        />
        {button}
      </View>
    </FieldBlock>
  );

  return (
    <>
      <FormSection title="商品基础信息">
        <CategoryField desk={desk} form={form} />
        {form.gdCode === undefined ? (
          <GoodsCreatePictureRecommend
            goodsName={name}
            selectedUrl={thumbnail}
            onSelect={form.takePicture}
            nameRow={nameRow}
          />
        ) : (
          nameRow()
        )}
        <PictureField form={form} />
        <FieldBlock name="商品描述">
          <FieldInput
            multiline
            submitBehavior="blurAndSubmit"
            accessibilityLabel="商品描述"
            placeholder={`请输入不超过${GOODS_DETAIL_MAX}字`}
            maxLength={GOODS_DETAIL_MAX}
            value={detail}
            onChangeText={(typed) => form.change({ detail: typed })}
            style={styles.detail}
          />
        </FieldBlock>
      </FormSection>
      <FieldCard>
        <RestrictionFields form={form} />
        <PackingField form={form} />
      </FieldCard>
    </>
  );
}

function CategoryField({ desk, form }: GoodsBasicsProps) {
  const { tagCode } = useStore(form.store);
  const { items: categories } = useStore(desk.menu.store);
  const chosen = categories.find((category) => category.tagCode === tagCode);
  return (
    <Field name="商品分类" isRequired>
      <FieldButton
        accessibilityLabel={`商品分类，${chosen?.tagName ?? '请选择'}`}
        text={chosen?.tagName}
        placeholder="请选择"
        onPress={() =>
          pickCategory(desk.menu, tagCode, (picked) => form.change({ tagCode: picked }))
        }
      />
    </Field>
  );
}

function PictureField({ form }: { form: GoodsForm }) {
  const { thumbnail } = useStore(form.store);
  const isUploading = useStore(form.picture.store, ({ work }) => work !== undefined);
  const uri = firstPicture(thumbnail);
  return (
    <Field name="商品图片" isRequired>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={uri ? '更换商品图片' : '上传商品图片'}
        accessibilityState={{ busy: isUploading }}
        disabled={isUploading}
        onPress={form.choosePicture}
        style={styles.picture}
      >
        {uri ? (
          <Image source={{ uri }} style={StyleSheet.absoluteFill} />
        ) : (
          !isUploading && <Text style={styles.plus}>+</Text>
        )}
        {isUploading && <ActivityIndicator color={COLORS.primary} />}
      </Pressable>
    </Field>
  );
}

function RestrictionFields({ form }: { form: GoodsForm }) {
  const { isRestricted, restrictionNum } = useStore(form.store);
  return (
    <>
      <Field name="商品限购">
        <RadioGroup
          options={[
            [false, '不限购'],
            [true, '每单限购'],
          ]}
          chosen={isRestricted}
          onChoose={(chosen) => form.change({ isRestricted: chosen })}
          style={styles.row}
        />
      </Field>
      {isRestricted && (
        <Field name="限购件数" isRequired>
          <FieldInput
            accessibilityLabel="限购件数"
            placeholder="限购件数"
            keyboardType="number-pad"
            value={restrictionNum}
            onChangeText={(typed) => form.change({ restrictionNum: typed })}
          />
        </Field>
      )}
    </>
  );
}

function PackingField({ form }: { form: GoodsForm }) {
  const { packingFee, packingFeeRule } = useStore(form.store);
  return (
    <FieldBlock name="打包费设置">
      <View style={styles.row}>
        <FieldInput
          accessibilityLabel="打包费"
          keyboardType="decimal-pad"
          selectTextOnFocus
          value={packingFee}
          onChangeText={(typed) => form.change({ packingFee: typed })}
          style={styles.fee}
        />
        <Text style={styles.text}>元</Text>
        <View style={styles.portions}>
          <StepButton
            sign="-"
            label="减少打包份数"
            disabled={packingFeeRule <= 1}
            onPress={() => form.changePortions(-1)}
          />
          <Text style={styles.text}>{packingFeeRule}</Text>
          <StepButton
            sign="+"
            label="增加打包份数"
            disabled={packingFeeRule >= 99}
            onPress={() => form.changePortions(1)}
          />
          <Text style={styles.text}>份</Text>
        </View>
      </View>
    </FieldBlock>
  );
}

const PICTURE = 100;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: SPACE.m },
  grows: { flex: 1, textAlign: 'left' },
  detail: { textAlign: 'left', textAlignVertical: 'center' },
  picture: {
    width: PICTURE,
    height: PICTURE,
    marginVertical: SPACE.m,
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  plus: { color: INK.idle, fontSize: 32 },
  fee: { width: 60 },
  portions: { flexDirection: 'row', alignItems: 'center' },
  text: { color: INK.text, fontSize: TEXT.body },
});
