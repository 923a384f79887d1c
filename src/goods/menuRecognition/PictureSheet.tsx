import { Image, Pressable, ScrollView, StyleSheet } from 'react-native';
import type { MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { COLORS, RADIUS, SHADE, SPACE } from '../../ui/palette';
import { pictureOn } from './dishChanges';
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
  const isBusy = useActing(pictureOn(id)) !== undefined;
  const pictures = new Set([...alternativesOf(dish), ...(thumbnail?.trim() ? [thumbnail] : [])]);

  async function choose(picture: string): Promise<void> {
    if (await reader.choosePicture(id, picture)) onClose();
  }

  return (
    <BottomSheet title="选择备选图" onClose={onClose} style={styles.sheet}>
      <ScrollView contentContainerStyle={styles.grid} style={isBusy && styles.faint}>
        {[...pictures].map((picture, index) => (
          <Pressable
            key={picture}
            accessibilityRole="button"
            accessibilityLabel={`备选图 ${index + 1}`}
            accessibilityState={{ selected: picture === thumbnail, disabled: isBusy, busy: isBusy }}
            disabled={isBusy}
            onPress={() => void choose(picture)}
            style={[styles.cell, picture === thumbnail && styles.chosen]}
          >
            <Image source={{ uri: picture }} style={styles.picture} />
          </Pressable>
        ))}
      </ScrollView>
      <Button look="text" label="取消" onPress={onClose} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { maxHeight: '70%' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: SPACE.m },
  faint: { opacity: 0.5 },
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
