import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { displayUri } from '../../platform/imagePicker';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';
import { TextLink } from '../../ui/TextLink';
import { type MenuReader, READING } from './menuReader';
import { RecentMenus } from './RecentMenus';
import { ShootingGuide } from './ShootingGuide';

interface CapturePageProps {
  reader: MenuReader;
  onBack: () => void;
}

/** Where the menu is photographed. */
export function CapturePage({ reader, onBack }: CapturePageProps) {
  const isBusy = useActing(READING) !== undefined;
  const hasPhotos = useStore(reader.store, ({ photos }) => photos.length > 0);
  const [isGuideOpen, setIsGuideOpen] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was under way is listed afterwards.
  useEffect(() => void reader.recent.load(), [reader, isBusy]);
  return (
    <TabPage title="智能拍菜单" onBack={onBack}>
      {isBusy && <Progress reader={reader} />}
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.intro}>
          <View style={styles.introHead}>
            <Text style={styles.kicker}>智能识别</Text>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="拍摄指引"
              onPress={() => setIsGuideOpen(true)}
              style={styles.help}
            >
              <Text style={styles.helpMark}>?</Text>
            </Pressable>
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            拍下菜单，一键建菜
          </Text>
          <Text style={styles.kicker}>智能识别菜名、分类和价格</Text>
        </View>
        <View style={styles.sources}>
          <Source
            picture="icon_add_photo"
            label="拍照识别"
            disabled={isBusy}
            onPress={() => reader.takePhotos('camera')}
          />
          <Source
            picture="icon_addImg"
            label="从相册选择"
            disabled={isBusy}
            onPress={() => reader.takePhotos('album')}
          />
        </View>
        {hasPhotos && <ChosenPhotos reader={reader} isBusy={isBusy} />}
        <RecentMenus reader={reader} />
      </ScrollView>
      {isGuideOpen && (
        <ShootingGuide
          onClose={() => setIsGuideOpen(false)}
          onShoot={() => {
            setIsGuideOpen(false);
            reader.takePhotos('camera');
          }}
        />
      )}
    </TabPage>
  );
}

interface SourceProps {
  picture: ImageKey;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

function Source({ picture, label, disabled, onPress }: SourceProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.source, (pressed || disabled) && styles.faint]}
    >
      <Image source={imageSourceMap[picture]} tintColor={COLORS.primary} style={styles.icon} />
      <Text style={styles.sourceText}>{label}</Text>
    </Pressable>
  );
}

/** How far the photos are. Also there for who has left the page meanwhile, and came back. */
function Progress({ reader }: { reader: MenuReader }) {
  const { photos, uploading } = useStore(reader.store);
  return (
    <View accessibilityLiveRegion="polite" style={styles.progress}>
      <ActivityIndicator size="small" color={COLORS.primary} />
      <Text style={styles.progressText}>
        上传并启动识别…{uploading && `（第 ${uploading}/${photos.length} 张）`}
      </Text>
    </View>
  );
}

/** The photos that are read next. */
function ChosenPhotos({ reader, isBusy }: { reader: MenuReader; isBusy: boolean }) {
  const photos = useStore(reader.store, (state) => state.photos);
  return (
    <SectionCard
      title={`已选 ${photos.length} 张菜单图`}
      aside={
        <TextLink
          label="清除"
          accessibilityLabel="清除已选"
          disabled={isBusy}
          onPress={reader.clearPhotos}
        />
      }
    >
      <ScrollView horizontal contentContainerStyle={styles.photos}>
        {photos.map((photo) => (
          <Image key={photo} source={{ uri: displayUri(photo) }} style={styles.photo} />
        ))}
      </ScrollView>
      <Button label="开始识别" busy={isBusy} onPress={reader.read} />
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACE.m, paddingBottom: SPACE.xxl, gap: SPACE.m },
  intro: {
    padding: SPACE.l,
    borderRadius: RADIUS.card,
    backgroundColor: COLORS.primary,
    gap: SPACE.xs,
  },
  introHead: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  kicker: { color: 'rgba(255, 255, 255, 0.85)', fontSize: TEXT.small },
  title: { color: SHADE.white, fontSize: TEXT.figure, fontWeight: '700' },
  /** Reaches out of the row, so that the card keeps its height. */
  help: {
    width: TOUCH,
    height: TOUCH,
    margin: -10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  helpMark: {
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: SHADE.white,
    color: SHADE.white,
    fontSize: TEXT.body,
    lineHeight: 22,
    textAlign: 'center',
  },
  sources: { flexDirection: 'row', gap: SPACE.m },
  source: { ...CARD, flex: 1, alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.xl },
  faint: { opacity: 0.5 },
  icon: { width: 36, height: 36 },
  sourceText: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  photos: { gap: SPACE.s },
  photo: { width: 88, height: 88, borderRadius: RADIUS.small, backgroundColor: SHADE.ground },
  progress: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
    paddingVertical: SPACE.m,
    backgroundColor: SHADE.white,
  },
  progressText: { color: INK.secondary, fontSize: TEXT.small },
});
