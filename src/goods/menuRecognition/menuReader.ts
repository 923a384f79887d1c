import { createStore } from 'zustand/vanilla';
import {
  type MenuRecognitionDetail,
  type MenuRecognitionItem,
  type MenuRecognitionJob,
  menuRecognitionDetail,
  menuRecognitionPublish,
  menuRecognitionRecent,
  menuRecognitionStart,
} from '../../api/goods/menuRecognition';
import { failure } from '../../net/answer';
import { createLoad, type Load } from '../../records/load';
import { act } from '../../ui/act';
import { showConfirm, showTip } from '../../ui/dialogs';
import { uploadPhoto } from '../../ui/photos/photo';
import {
  pickAiMenuPhotosFromAlbum,
  pickAiMenuPhotosFromCamera,
} from '../../ui/photos/photoPickers';
import { createLatest } from '../../util/latest';
import { createDishChanges, type DishesState, menuOn } from './dishChanges';
import { publishedText } from './publishedText';
import { chosenDishes, isAtWork, mayBeOnMenu } from './readMenu';

interface MenuReaderState extends DishesState {
  /** Photos of the menu that is read next, and whether they were taken (0) or chosen (1). */
  photos: readonly string[];
  source: 0 | 1;
  /** Which of them is being uploaded, counted from 1. */
  uploading?: number;
  /** Why no more of its dishes come, although it isn't read to the end. */
  trouble?: string;
}

export type MenuReader = ReturnType<typeof createMenuReader>;

/** For `useActing`: photos are being read. */
export const READING = 'photos of a menu';

const LOOK_EVERY_MS = 2000;
const MOST_LOOKS = 45;
/** So many looks in a row may fail on a poor line. */
const MOST_MISSES = 3;

interface MenuReaderOptions {
  /** Dishes were put on sale. */
  onBatchListed: () => void;
  /** And with that the merchant is done here. */
  onClose: () => void;
}

/** Makes dishes of a photographed menu: takes the photos, follows the reading, corrects, publishes. */
export function createMenuReader({ onBatchListed, onClose }: MenuReaderOptions) {
  const store = createStore<MenuReaderState>(() => ({
    photos: [],
    source: 0,
    saving: 0,
    stock: 100,
  }));
  const { getState, setState } = store;
  /** What was read lately. None of it is ever taken away: an empty list says nothing new. */
  const recent: Load<MenuRecognitionJob[]> = createLoad(async () => {
    const answer = await menuRecognitionRecent({ pageNo: 1, pageSize: 5 });
    const { data } = recent.store.getState();
    return data && answer.data?.length === 0 ? { success: true, data } : answer;
  });
  const looks = createLatest();
  const follows = createLatest();
  let isOpen = false;
  const { withTicks, changes } = createDishChanges({
    getState,
    setState,
    look,
    dropLooks: looks.drop,
  });

  return {
    store,
    recent,
    start,
    takePhotos,
    clearPhotos: () => setState({ photos: [] }),
    read,
    open,
    close,
    follow,
    ...changes,
    publish() {
      const { job } = getState();
      if (!mayBeOnMenu(job)) return publish();
      const known = `此菜单已有 ${job?.publishedNum} 项上架`;
      return showConfirm('提示', `${known}，再次上架可能重复，是否继续？`, publish);
    },
  };

  /** The returned function stops the reader: answers that are still on their way are dropped. */
  function start(): () => void {
    isOpen = true;
    return () => {
      isOpen = false;
      follows.drop();
      looks.drop();
    };
  }

  /** New photos stand in place of those that were chosen before. */
  function takePhotos(from: 'camera' | 'album'): void {
    const take = (photos: string[]) => {
      close();
      setState({ photos, source: from === 'camera' ? 0 : 1 });
    };
    if (from === 'camera') pickAiMenuPhotosFromCamera(take);
    else pickAiMenuPhotosFromAlbum(take);
  }

  /** Has the photos read. */
  async function read(): Promise<void> {
    const { photos, source } = getState();
    const imageUrls: string[] = [];
    await act({
      on: READING,
      wanted: photos.join(),
      fault: photos.length > 0 ? undefined : '请先拍照或从相册选择菜单图',
      async send() {
        for (const [index, photo] of photos.entries()) {
          setState({ uploading: index + 1 });
          const sent = await uploadPhoto(photo);
          if (!sent.success) return sent;
          imageUrls[index] = sent.data.url;
        }
        const answer = await menuRecognitionStart({ imageUrls, source });
        const isStarted = !answer.success || answer.data.recognitionNo?.trim();
        return isStarted ? answer : failure('启动识别失败');
      },
      refused: '启动识别失败',
      wasDone: () => findReading(imageUrls),
      onDone(job) {
        setState({ photos: [] });
        if (isOpen && job) open(job);
      },
    });
    setState({ uploading: undefined });
  }

  /** The reading of these photos, where the service has begun one: a second would bring each dish twice. */
  async function findReading(urls: readonly string[]) {
    const { data, kind } = await menuRecognitionRecent({ pageNo: 1, pageSize: 5 });
    const job = data?.find(({ imageUrls }) => imageUrls?.join() === urls.join());
    if (job) return { data: job };
    return kind === 'noAnswer' ? undefined : false;
  }

  /** Shows a menu, and its dishes as they are found. */
  function open(job: MenuRecognitionDetail): void {
    setState({ job });
    void follow();
  }

  function close(): void {
    follows.drop();
    looks.drop();
    setState({ job: undefined, trouble: undefined });
    void recent.load();
  }

  /** Looks again and again until the menu is read, or somebody looks at another one. */
  async function follow(): Promise<void> {
    const isFollowed = follows.take();
    setState({ trouble: undefined });
    let misses = 0;
    for (let count = 0; count < MOST_LOOKS; count += 1) {
      if (count > 0) await new Promise((resume) => setTimeout(resume, LOOK_EVERY_MS));
      const message = isFollowed() ? await look() : undefined;
      if (!isFollowed()) return;
      misses = message === undefined ? 0 : misses + 1;
      if (misses === MOST_MISSES) {
        setState({ trouble: message });
        return;
      }
      const { job } = getState();
      if (misses > 0 || isAtWork(job)) continue;
      if (job?.status === 3) showTip('提示', job.errorMsg?.trim() || '识别失败');
      return;
    }
    setState({ trouble: '识别时间较长，请稍后点「重试」查看' });
  }

  /** Brings the shown menu up to date. Returns why that failed. */
  async function look(): Promise<string | undefined> {
    const { recognitionNo = '' } = getState().job ?? {};
    const isNewest = looks.take();
    const answer = await menuRecognitionDetail(recognitionNo);
    if (!isNewest()) return undefined;
    if (!answer.success) return answer.message.trim() || '加载失败';
    setState({ job: withTicks({ ...answer.data, recognitionNo }) });
    return undefined;
  }

  /** Puts the ticked dishes on sale. */
  async function publish(): Promise<void> {
    const { job, stock: defaultStock, saving } = getState();
    const { recognitionNo, publishedNum = 0 } = job ?? {};
    if (!recognitionNo || saving > 0) return;
    // The service knows what is ticked. Only what is on the menu already must not get there twice.
    const itemIds = publishedNum ? chosenDishes(job).flatMap(({ id }) => id ?? []) : undefined;
    await act({
      on: menuOn(recognitionNo),
      // How many were on the menu: once some are known to be, a press is for the others.
      wanted: publishedNum,
      async send() {
        // Another phone may have put them on sale: nobody could take a second one of each away again.
        const now = await menuRecognitionDetail(recognitionNo);
        if (!now.success) return now;
        if ((now.data.publishedNum ?? 0) !== publishedNum) {
          return failure('此菜单刚在别处上架过，请核对后再上架');
        }
        return menuRecognitionPublish({
          recognitionNo,
          itemIds,
          defaultStock,
          defaultDisplay: 1,
        });
      },
      refused: '上架失败',
      wasMade: () => publishedNow(recognitionNo, chosenDishes(job), publishedNum),
      onDone(result) {
        const { title, message } = publishedText(result);
        showTip(title, message);
        onBatchListed();
        // Whoever has gone on to something else meanwhile stays there.
        if (isOpen && getState().job?.recognitionNo === recognitionNo) onClose();
      },
      onRefused: () => void look(),
    });
  }
}

/** What became of dishes that were waiting: false when none of them is on the menu. */
async function publishedNow(
  recognitionNo: string,
  waiting: readonly MenuRecognitionItem[],
  publishedBefore = 0,
) {
  const { data } = await menuRecognitionDetail(recognitionNo);
  if (!data) return undefined;
  const ids = new Set(waiting.map(({ id }) => id));
  const now = data.items?.filter(({ id }) => ids.has(id)) ?? [];
  const marked = now.filter(({ publishStatus }) => publishStatus === 1).length;
  // Where the dishes themselves are marked in another way, their count tells.
  const successNum = Math.max(marked, (data.publishedNum ?? 0) - publishedBefore);
  if (successNum === 0) return false;
  const failNum = Math.max(0, now.length - successNum);
  return { data: { successNum, failNum, failedItems: [] } };
}
