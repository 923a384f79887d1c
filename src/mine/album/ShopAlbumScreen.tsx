import { useEffect, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import type { ShopImageCategory } from '../../api/shop/album';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { ChoiceChip } from '../../ui/ChoiceChip';
import { showRemoval } from '../../ui/dialogs';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { PhotoViewer } from '../../ui/photos/PhotoViewer';
import { pickShopPhoto } from '../../ui/photos/photoPickers';
import { saveRemoteImageToPhotoAlbum } from '../../ui/photos/savePicture';
import { TabPage } from '../../ui/TabPage';
import { ALBUM, addPicture, album, removePicture } from './album';

/** 相册: the pictures in which customers look around the shop. */
export function ShopAlbumScreen({ onBack }: { onBack: () => void }) {
  useEffect(() => void album.load(), []);
  return (
    <TabPage title="相册" onBack={onBack}>
      <Loaded from={album}>
        {(categories) =>
          categories.length > 0 ? (
            <Categories categories={categories} />
          ) : (
            <EmptyStateView title="暂无图片分类" />
          )
        }
      </Loaded>
    </TabPage>
  );
}

function Categories({ categories }: { categories: readonly ShopImageCategory[] }) {
  const [chosen, setChosen] = useState(0);
  const position = Math.min(chosen, categories.length - 1);
  const isBusy = useActing(ALBUM) !== undefined;
  const category = categories[position];
  if (!category) return null;
  const { image_type } = category;
  return (
    <>
      <View>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.kinds}
        >
          {categories.map(({ title, image_type: type }, index) => (
            <ChoiceChip
              key={type}
              label={title || `分类${index + 1}`}
              isChosen={index === position}
              onPress={() => setChosen(index)}
            />
          ))}
        </ScrollView>
      </View>
      <Pictures
        key={image_type}
        title={category.title}
        pictures={category.images}
        isBusy={isBusy}
        onRemove={(picture) =>
          showRemoval('删除照片', '确定删除这张照片吗？', '删除', () =>
            removePicture(image_type, picture),
          )
        }
      />
      <PageFooter>
        <Button
          label={isBusy ? '正在保存…' : '上传照片'}
          busy={isBusy}
          onPress={() => pickShopPhoto('shopAlbum', (photo) => addPicture(image_type, photo))}
        />
      </PageFooter>
    </>
  );
}

interface PicturesProps {
  /** Names the kind of the pictures. */
  title: string;
  pictures: readonly string[];
  isBusy: boolean;
  onRemove: (picture: string) => void;
}

function Pictures({ title, pictures, isBusy, onRemove }: PicturesProps) {
  const [viewed, setViewed] = useState<number>();
  const width = (useWindowDimensions().width - 2 * SPACE.m - SPACE.s) / 2;
  if (pictures.length === 0) return <EmptyStateView title="暂无图片" style={styles.empty} />;
  return (
    <>
      <ScrollView contentContainerStyle={styles.pictures}>
        {pictures.map((picture, index) => (
          <View key={picture} style={{ width, height: width * 0.75 }}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`店铺照片 ${index + 1}`}
              onPress={() => setViewed(index)}
              style={({ pressed }) => [styles.picture, pressed && styles.pressed]}
            >
              <Image source={{ uri: picture }} resizeMode="cover" style={styles.fill} />
              {!!title && <Text style={styles.tag}>{title}</Text>}
            </Pressable>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`删除店铺照片 ${index + 1}`}
              disabled={isBusy}
              onPress={() => onRemove(picture)}
              style={({ pressed }) => [styles.remove, (pressed || isBusy) && styles.pressed]}
            >
              <View style={styles.removeFace}>
                <Text style={styles.cross}>×</Text>
              </View>
            </Pressable>
          </View>
        ))}
      </ScrollView>
      {viewed !== undefined && (
        <PhotoViewer
          photos={pictures}
          first={viewed}
          label="店铺大图，点按返回相册"
          onClose={() => setViewed(undefined)}
          actions={(picture) => <SaveButton picture={picture} />}
        />
      )}
    </>
  );
}

function SaveButton({ picture }: { picture: string }) {
  const [isSaving, setIsSaving] = useState(false);

  async function save() {
    setIsSaving(true);
    await saveRemoteImageToPhotoAlbum(picture, { emptyMessage: '图片地址无效' });
    setIsSaving(false);
  }

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="下载图片到相册"
      accessibilityState={{ busy: isSaving }}
      disabled={isSaving}
      onPress={save}
      style={({ pressed }) => [styles.save, pressed && styles.pressed]}
    >
      <Image
        source={imageSourceMap.qiv_download_icon}
        tintColor={SHADE.white}
        style={styles.saveIcon}
      />
      <Text style={styles.saveText}>{isSaving ? '保存中…' : '下载'}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  kinds: { gap: SPACE.s, paddingHorizontal: SPACE.m, paddingVertical: SPACE.s },
  empty: { flex: 1 },
  pictures: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SPACE.s,
    paddingHorizontal: SPACE.m,
    paddingBottom: SPACE.l,
  },
  picture: { flex: 1, borderRadius: RADIUS.small, backgroundColor: SHADE.line, overflow: 'hidden' },
  fill: { ...StyleSheet.absoluteFill },
  tag: {
    alignSelf: 'flex-start',
    margin: SPACE.xs,
    paddingHorizontal: SPACE.s,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
    backgroundColor: SHADE.dimmed,
    color: SHADE.white,
    fontSize: TEXT.small,
    lineHeight: 24,
  },
  pressed: { opacity: 0.6 },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: TOUCH,
    height: TOUCH,
    alignItems: 'flex-end',
    padding: SPACE.xs,
  },
  removeFace: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.dimmed,
  },
  cross: { color: SHADE.white, fontSize: TEXT.title, lineHeight: 20 },
  save: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  saveIcon: { width: 20, height: 20 },
  saveText: { color: SHADE.white, fontSize: TEXT.body },
});
