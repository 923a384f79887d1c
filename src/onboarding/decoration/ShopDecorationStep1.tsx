import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { SHOP_IMAGE_CATEGORIES } from '../../api/application/decoration';
import { displayUri } from '../../platform/imagePicker';
import { ShopMapPickModal } from '../../shop/map/ShopMapPickModal';
import { ChoiceChip } from '../../ui/ChoiceChip';
import { imageSourceMap } from '../../ui/images';
import { Place } from '../../ui/Place';
import { RADIUS, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { PhotoRow } from '../../ui/photos/PhotoRow';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import { TabHome } from '../../ui/TabPage';
import { DecField, DecProgress, DecTextInput } from './DecField';
import { DecorationNext } from './DecorationButtons';
import { DecPickerRow } from './DecPickerRow';
import { ShopDecorationPageChrome } from './ShopDecorationPageChrome';
import { useIsSavingPage } from './saving';
import { SHOP_DECORATION } from './shopDecorationPalette';
import { createShopProfile, type ShopProfile } from './shopProfile';

interface ShopDecorationStep1Props {
  onBack: () => unknown;
  /** The page was saved under this mobile. The button waits until what follows has ended. */
  onNext: (mobile: string) => unknown;
  /** The applicant's mobile, where it is known already. */
  initialMpHint?: string;
}

/** Page 1 of the decoration: the shop's name, phone, place and pictures. */
export function ShopDecorationStep1({ onBack, onNext, initialMpHint }: ShopDecorationStep1Props) {
  const [profile] = useState(() => createShopProfile(initialMpHint));
  const { name, phone, address, point, avatar, pictures } = useStore(profile.store);
  const isSaving = useIsSavingPage();
  const [isPicking, setIsPicking] = useState(false);
  useEffect(() => void profile.known.load(), [profile]);
  const typed = (field: keyof ShopProfile) => (text: string) => profile.change({ [field]: text });

  return (
    <Place>
      <TabHome>
        <ShopDecorationPageChrome
          onBack={onBack}
          stepIndex={1}
          headline="店铺门面很重要！"
          sub="完善门头信息与店铺图片，让顾客第一眼就想进店下单。"
          tip="审核通过后，先把店铺「颜值」和「信息」补全，门面决定转化。"
          footer={<DecorationNext known={profile.known} onPress={() => profile.save(onNext)} />}
        >
          <DecField label="店铺名称" required hint="示例：禾嘉乐·麻辣烫店（学府路店）">
            <DecTextInput
              accessibilityLabel="店铺名称"
              placeholder="请输入店铺名称"
              value={name}
              onChangeText={typed('name')}
            />
          </DecField>
          <DecField label="商家联系电话" required hint="11位手机号">
            <DecTextInput
              accessibilityLabel="商家联系电话"
              placeholder="请输入联系电话"
              keyboardType="phone-pad"
              value={phone}
              onChangeText={typed('phone')}
            />
          </DecField>
          <DecField label="店铺头像" required hint="请上传正方形门头图（店铺主图）">
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="上传店铺头像"
              accessibilityValue={{ text: avatar ? '已选择' : '未选择' }}
              onPress={() => pickPhotoFromAlbumOrCamera(typed('avatar'))}
              style={({ pressed }) => [styles.avatarRow, pressed && styles.pressed]}
            >
              <Image
                source={avatar ? { uri: displayUri(avatar) } : imageSourceMap.shop_info_icon}
                resizeMode={avatar ? 'cover' : 'center'}
                style={styles.avatar}
              />
              <Text style={styles.avatarText}>
                {avatar ? '点击更换头像' : '轻点上传正方形门头图'}
              </Text>
            </Pressable>
          </DecField>
          <DecField label="店铺定位标注" required hint="须在地图选点获取经纬度">
            <DecPickerRow
              label="店铺定位标注"
              value={point && `已选坐标 ${point}`}
              placeholder="在地图上选择位置"
              onPress={() => setIsPicking(true)}
            />
          </DecField>
          <DecField
            label="店铺地址"
            required
            hint="示例：青禾市学府区文汇路88号（勿填「地址」等占位字）"
          >
            <DecTextInput
              multiline
              accessibilityLabel="店铺地址"
              placeholder="请输入详细地址"
              value={address}
              onChangeText={typed('address')}
            />
          </DecField>
          <DecField
            label="店铺图片"
            required
            hint="四门分类均可上传多张；四门合计至少传一张场景图即可。"
          >
            <Pictures
              pictures={pictures}
              onAdd={profile.addPicture}
              onRemove={profile.removePicture}
            />
          </DecField>
          {isSaving && <DecProgress text="正在上传并保存…" />}
        </ShopDecorationPageChrome>
      </TabHome>
      {isPicking && (
        <ShopMapPickModal
          lngLatText={point}
          onConfirm={(longitude, latitude) => profile.change({ point: `${longitude},${latitude}` })}
          onClose={() => setIsPicking(false)}
        />
      )}
    </Place>
  );
}

interface PicturesProps {
  pictures: ShopProfile['pictures'];
  onAdd: (category: number, uri: string) => void;
  onRemove: (category: number, uri: string) => void;
}

/** The pictures of one category at a time. */
function Pictures({ pictures, onAdd, onRemove }: PicturesProps) {
  const [category, setCategory] = useState(0);
  const shown = SHOP_IMAGE_CATEGORIES[category]?.title ?? '';
  return (
    <>
      <View accessibilityRole="radiogroup" style={styles.categories}>
        {SHOP_IMAGE_CATEGORIES.map(({ title }, index) => (
          <ChoiceChip
            key={title}
            label={title}
            isChosen={index === category}
            onPress={() => setCategory(index)}
          />
        ))}
      </View>
      <PhotoRow
        uris={pictures[category] ?? []}
        addLabel={`添加${shown}照片`}
        onAdd={() => pickPhotoFromAlbumOrCamera((uri) => onAdd(category, uri))}
        onRemove={(uri) => onRemove(category, uri)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  avatarRow: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  avatar: {
    width: 72,
    height: 72,
    borderRadius: RADIUS.small,
    backgroundColor: SHOP_DECORATION.tipBg,
  },
  avatarText: { flex: 1, color: SHOP_DECORATION.primary, fontSize: TEXT.body },
  pressed: { opacity: 0.7 },
  categories: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.s },
});
