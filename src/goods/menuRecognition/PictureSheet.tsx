import {
  ActivityIndicator,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import type { MenuRecognitionItem } from '../../api/menuRecognition';
import { useActing } from '../../ui/act';
import { Button } from '../../ui/Button';
import { DimmedLayer } from '../../ui/layers/DimmedLayer';
import { COLORS, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { dishOn } from './dishChanges';
import type { MenuReader } from './menuReader';
import { alternativesOf } from './recognisedDish';

interface PictureSheetProps {
  reader: MenuReader;
  dish: MenuRecognitionItem;
  onClose: () => void;
}

/** The pictures that were found for a dish. */
export function PictureSheet({ reader, dish, onClose }: PictureSheetProps) {
  const { id = '', thumbnail } = dish;
  const isBusy = useActing(dishOn(id)) !== undefined;
  const pictures = new Set([...alternativesOf(dish), ...(thumbnail?.trim() ? [thumbnail] : [])]);

  async function choose(picture: string): Promise<void> {
    if (await reader.changeDish(id, { thumbnail: picture })) onClose();
  }

  return (
    <DimmedLayer onClose={onClose} style={styles.layer}>
      <View style={styles.sheet}>
        <View style={styles.head}>
          <Text accessibilityRole="header" style={styles.title}>
            选择备选图
          </Text>
          {isBusy && <ActivityIndicator size="small" color={COLORS.primary} />}
        </View>
        <ScrollView contentContainerStyle={styles.grid}>
          {[...pictures].map((picture, index) => (
            <Pressable
              key={picture}
              accessibilityRole="button"
              accessibilityLabel={`备选图 ${index + 1}`}
              accessibilityState={{ selected: picture === thumbnail, disabled: isBusy }}
              disabled={isBusy}
              onPress={() => void choose(picture)}
              style={[styles.cell, picture === thumbnail && styles.chosen]}
            >
              <Image source={{ uri: picture }} style={styles.picture} />
            </Pressable>
          ))}
        </ScrollView>
        <Button look="text" label="取消" onPress={onClose} />
      </View>
    </DimmedLayer>
  );
}

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    maxHeight: '70%',
    padding: SPACE.l,
    borderTopLeftRadius: RADIUS.card,
    borderTopRightRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, marginBottom: SPACE.m },
  title: { color: SHADE.ink, fontSize: TEXT.title, fontWeight: '700' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: {
    width: '33.33%',
    aspectRatio: 1,
    padding: SPACE.xs,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: RADIUS.card,
  },
  chosen: { borderColor: COLORS.primary },
  picture: { flex: 1, borderRadius: RADIUS.small, backgroundColor: SHADE.ground },
});
