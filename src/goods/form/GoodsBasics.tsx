import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { firstPicture } from '../../api/goods/goodsImageFields';
import { Field, FieldBlock, FieldButton, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { RadioGroup } from '../../ui/forms/RadioGroup';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { PhotoFrame } from '../../ui/photos/PhotoFrame';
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
  categoryTitle?: string;
}

/** What every dish has, whatever its sizes: category, name, picture, limit and packing. */
export function GoodsBasics({ desk, form, categoryTitle }: GoodsBasicsProps) {
  const { name, detail } = useStore(form.store);
  const picture = useStore(form.picture.store, ({ url }) => url);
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
        <CategoryField desk={desk} form={form} categoryTitle={categoryTitle} />
        {form.gdCode === undefined ? (
          <GoodsCreatePictureRecommend
            goodsName={name}
            selectedUrl={picture}
            onSelect={form.picture.know}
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

function CategoryField({ desk, form, categoryTitle }: GoodsBasicsProps) {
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
          pickCategory(desk.menu, {
            title: categoryTitle,
            chosen: tagCode,
            onPick: (picked) => form.change({ tagCode: picked }),
            onNone: () => desk.pages.open({ name: 'categoryEdit' }),
          })
        }
      />
    </Field>
  );
}

function PictureField({ form }: { form: GoodsForm }) {
  const { photo, work, outcome } = useStore(form.picture.store);
  const state = outcome === 'notUploaded' ? '上传失败' : '';
  const label = photo ? '更换商品图片' : '上传商品图片';
  return (
    <Field name="商品图片" isRequired>
      <PhotoFrame
        photo={firstPicture(photo)}
        busy={!!work}
        state={state}
        hasFailed
        accessibilityLabel={state ? `${label}，${state}` : label}
        onPress={form.choosePicture}
        style={styles.picture}
      />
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
  },
  fee: { width: 60 },
  portions: { flexDirection: 'row', alignItems: 'center' },
  text: { color: INK.text, fontSize: TEXT.body },
});
