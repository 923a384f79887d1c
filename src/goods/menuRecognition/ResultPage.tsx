import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MenuRecognitionDetail, MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { failure } from '../../net/answer';
import { useActing } from '../../records/underWay';
import { showImageSourceOptions } from '../../ui/actionSheet';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { HELD } from '../../ui/forms/FormScrollView';
import { PlainList } from '../../ui/lists/PlainList';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk } from '../goodsDesk';
import { BatchTools } from './BatchTools';
import { DishDialog } from './DishDialog';
import { DishRow } from './DishRow';
import { menuOn } from './dishChanges';
import { MenuSummary } from './MenuSummary';
import type { MenuReader } from './menuReader';
import { chosenDishes, isAtWork, waitingDishes } from './readMenu';
import { countDishes } from './recognisedDish';

interface ResultPageProps {
  desk: GoodsDesk;
  reader: MenuReader;
  job: MenuRecognitionDetail;
}

/** The dishes that were read off a menu: the merchant corrects them and puts them on sale. */
export function ResultPage({ desk, reader, job }: ResultPageProps) {
  const trouble = useStore(reader.store, (state) => state.trouble);
  const [edited, setEdited] = useState<MenuRecognitionItem>();
  const items = waitingDishes(job);
  const isPublishing = useIsPublishing(job);

  return (
    <TabPage
      title="识别结果"
      onBack={reader.close}
      rightButton={<BarButton label="重识别" onPress={() => shootAgain(reader)} />}
    >
      <PlainList
        name="识别商品"
        rows={items}
        keyOf={({ id, gdName = '' }) => id ?? gdName}
        isLoading={isAtWork(job) && !trouble}
        // The summary tells how far it is, and what holds it up.
        failure={trouble && items.length === 0 ? failure(trouble) : undefined}
        onPull={async () => void reader.follow()}
        renderRow={(dish) => <DishRow reader={reader} dish={dish} onEdit={() => setEdited(dish)} />}
        header={
          <View style={styles.header}>
            <MenuSummary reader={reader} job={job} onShootAgain={() => shootAgain(reader)} />
            {items.length > 0 && <BatchTools desk={desk} reader={reader} job={job} />}
          </View>
        }
        empty={{
          loadingLabel: '识别中',
          title: job.publishedNum ? '商品已全部上架' : '没有识别到商品',
          subtitle: job.publishedNum ? '' : '请重新拍摄清晰、平整的菜单',
        }}
        // A price that is corrected now would not get to the menu.
        contentStyle={[styles.list, isPublishing && HELD]}
      />
      <PageFooter>
        <Foot reader={reader} job={job} />
      </PageFooter>
      {edited && (
        <DishDialog
          desk={desk}
          reader={reader}
          dish={edited}
          onClose={() => setEdited(undefined)}
        />
      )}
    </TabPage>
  );
}

/** While its dishes are put on sale, a number is wanted; while they are changed, a word. */
function useIsPublishing({ recognitionNo }: MenuRecognitionDetail): boolean {
  return typeof useActing(menuOn(recognitionNo)) === 'number';
}

function Foot({ reader, job }: Omit<ResultPageProps, 'desk'>) {
  const isPublishing = useIsPublishing(job);
  const isSaving = useStore(reader.store, ({ saving }) => saving > 0);
  const hasEnded = useStore(reader.store, ({ trouble }) => !isAtWork(job) || !!trouble);
  const chosen = chosenDishes(job).length;
  return (
    <View style={styles.foot}>
      <View style={styles.counts}>
        <Text style={styles.count}>
          已选 {chosen}/{countDishes(job).total} 项
        </Text>
        <Text style={styles.target}>批量上架到商品列表</Text>
      </View>
      <View style={styles.buttons}>
        <Button
          look="outlined"
          size="small"
          label="再拍一张"
          disabled={isPublishing}
          onPress={() => shootAgain(reader)}
        />
        <Button
          label="批量上架 →"
          accessibilityLabel="批量上架"
          busy={isPublishing}
          disabled={!hasEnded || isSaving || chosen === 0}
          onPress={reader.publish}
          labelStyle={styles.publishText}
          style={styles.publish}
        />
      </View>
    </View>
  );
}

function shootAgain(reader: MenuReader): void {
  showImageSourceOptions('重识别', [
    { label: '拍照识别', onPress: () => reader.takePhotos('camera') },
    { label: '从相册选择', onPress: () => reader.takePhotos('album') },
  ]);
}

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.s },
  header: { gap: SPACE.s },
  /** Where the words don't fit beside the buttons, they stand over them, in one line. */
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.s },
  counts: {
    flexGrow: 1,
    flexBasis: 118,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: SPACE.s,
  },
  buttons: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  count: { color: INK.secondary, fontSize: TEXT.small },
  target: { color: INK.text, fontSize: TEXT.small, fontWeight: '700' },
  publish: { flexGrow: 1 },
  publishText: { fontSize: TEXT.body },
});
