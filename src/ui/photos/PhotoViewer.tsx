import { type ReactNode, useRef, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { displayUri } from '../../platform/imagePicker';
import { ModalLayer } from '../layers/ModalLayer';
import { SHADE, SPACE, TEXT, TOUCH } from '../palette';

interface PhotoViewerProps {
  photos: readonly string[];
  /** The position of the one that is shown first. */
  first?: number;
  /** What a photo says of itself to who cannot see it. A press on it closes the viewer. */
  label?: string;
  onClose: () => void;
  /** A photo was pressed for long. */
  onLongPress?: (photo: string) => void;
  /** What can be done with the photo that is shown, beside the button that closes. */
  actions?: (photo: string) => ReactNode;
}

/** Photos as large as the screen, one at a time: a swipe leads to the next. Open while it is drawn. */
export function PhotoViewer({
  photos,
  first = 0,
  label = '关闭预览',
  onClose,
  onLongPress,
  actions,
}: PhotoViewerProps) {
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const pager = useRef<ScrollView>(null);
  const [position, setPosition] = useState(first);
  /** The room for the buttons, and as much below. */
  const bar = insets.top + TOUCH + 2 * SPACE.s;
  const shown = photos[position] ?? photos[0];

  return (
    <ModalLayer name="查看大图" onRequestClose={onClose}>
      <View style={styles.layer}>
        <ScrollView
          // Built anew for a phone that is turned, which shows the same photo first.
          key={width}
          ref={pager}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={100}
          onLayout={() => pager.current?.scrollTo({ x: position * width, animated: false })}
          onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
            // While the phone turns, it moves photos that are still as wide as before.
            const isTurning = Math.abs(layoutMeasurement.width - width) > width / 4;
            if (!isTurning) setPosition(Math.round(contentOffset.x / width));
          }}
        >
          {photos.map((photo, index) => (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: The same photo may come twice.
              key={index}
              accessibilityRole="button"
              accessibilityLabel={label}
              onPress={onClose}
              onLongPress={onLongPress && (() => onLongPress(photo))}
              delayLongPress={400}
              style={[styles.page, { width, height }]}
            >
              <Image
                source={{ uri: displayUri(photo) }}
                resizeMode="contain"
                style={{ width, height: height - 2 * bar }}
              />
            </Pressable>
          ))}
        </ScrollView>
        <View style={[styles.top, { top: insets.top + SPACE.s }]}>
          {shown !== undefined && actions?.(shown)}
          <Pressable accessibilityRole="button" onPress={onClose} style={styles.button}>
            <Text style={styles.text}>关闭</Text>
          </Pressable>
        </View>
        {photos.length > 1 && (
          <Text style={[styles.text, styles.count, { bottom: insets.bottom + SPACE.xl }]}>
            {position + 1} / {photos.length}
          </Text>
        )}
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, backgroundColor: '#000000' },
  page: { alignItems: 'center', justifyContent: 'center' },
  top: { position: 'absolute', right: SPACE.s, flexDirection: 'row', gap: SPACE.s },
  button: {
    minWidth: TOUCH,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.m,
  },
  text: { color: SHADE.white, fontSize: TEXT.body },
  count: { position: 'absolute', alignSelf: 'center' },
});
