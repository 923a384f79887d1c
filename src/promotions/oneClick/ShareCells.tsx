import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { safeAsyncHandler } from '../../ui/handlers';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import type { OneClickPromotion } from './oneClickPromotion';
import { POSTER_SHARE, type ShareWay, sharePoster } from './sharePoster';

/** The ways of the poster to the customers. */
export function ShareCells({ promotion }: { promotion: OneClickPromotion }) {
  const isSaving = useStore(promotion.store, (state) => state.isSaving);
  const sharedTo = useActing(POSTER_SHARE);
  const share = (to: ShareWay) => sharePoster(to, promotion.store.getState());
  return (
    <SectionCard title="一键分享">
      <View style={styles.cells}>
        <ShareCell
          label="微信好友"
          picture="share_chat"
          hint="分享到微信好友"
          isBusy={sharedTo === 'chat'}
          isDisabled={sharedTo !== undefined}
          onPress={() => share('chat')}
        />
        <ShareCell
          label="朋友圈"
          picture="share_moments"
          hint="分享到朋友圈"
          isBusy={sharedTo === 'moments'}
          isDisabled={sharedTo !== undefined}
          onPress={() => share('moments')}
        />
        <ShareCell
          label="保存海报"
          picture="share_save"
          hint={isSaving ? '正在写入相册' : '保存海报到相册'}
          isBusy={isSaving}
          isDisabled={isSaving}
          onPress={promotion.savePoster}
        />
      </View>
    </SectionCard>
  );
}

interface ShareCellProps {
  label: string;
  picture: ImageKey;
  hint: string;
  isBusy: boolean;
  isDisabled: boolean;
  onPress: () => unknown;
}

function ShareCell({ label, picture, hint, isBusy, isDisabled, onPress }: ShareCellProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}。${hint}`}
      accessibilityState={{ busy: isBusy, disabled: isDisabled }}
      disabled={isDisabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.cell, (pressed || (isDisabled && !isBusy)) && styles.faint]}
    >
      <View style={styles.icon}>
        {isBusy ? (
          <ActivityIndicator color={COLORS.primary} />
        ) : (
          <Image source={imageSourceMap[picture]} style={styles.picture} />
        )}
      </View>
      <Text numberOfLines={2} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cells: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.xs },
  faint: { opacity: 0.5 },
  icon: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: SHADE.ground,
  },
  picture: { width: 26, height: 26 },
  label: { color: INK.text, fontSize: TEXT.small, textAlign: 'center' },
});
