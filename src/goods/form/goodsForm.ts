import { createStore } from 'zustand/vanilla';
import type { GoodsListItem, GoodsSku } from '../../api/goods/goods';
import {
  changeGoodsStatus,
  type GoodsToSave,
  shopGoodAdd,
  shopGoodEditdetail,
  shopGoodEditModify,
} from '../../api/goods/goodsEdit';
import type { ActionResult } from '../../api/outcome';
import { type ApiResult, failure } from '../../net/answer';
import { saveOver } from '../../records/saveOver';
import { keptForShop } from '../../session/keptForShop';
import { act, newKey } from '../../ui/act';
import { showCustomConfirm, showRefusal } from '../../ui/dialogs';
import { createPhoto, type Photo } from '../../ui/photos/photo';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import { changesSince } from '../../util/changesSince';
import { offeredCategories } from '../categories/pickCategory';
import type { SpecLine } from '../editor/specLine';
import type { GoodsDesk, GoodsWay } from '../goodsDesk';
import { withSku } from '../goodsState';
import { inTurn } from '../inTurn';
import { addGoodsOnce } from './addGoodsOnce';
import {
  areAlike,
  blankGoodsValues,
  type GoodsFormValues,
  goodsToSave,
  packingFeeFault,
  readGoodsValues,
  savedGoods,
  withinPortions,
} from './goodsFormValues';
import { layGoods } from './layGoods';

interface SavedGoods extends GoodsFormValues {
  /** Its specifications as the lists show them. */
  skus: readonly GoodsSku[];
}

/** What is typed. The picture stands apart. */
interface GoodsFormState extends Omit<SavedGoods, 'thumbnail'> {
  /** The saved dish is on its way: there is nothing to edit yet. */
  isLoading: boolean;
}

interface GoodsFormOptions {
  desk: GoodsDesk;
  /** Leads on from the form: nowhere once it was left. */
  way: Pick<GoodsWay, 'back' | 'isHere'>;
  /** The dish to edit. Without it a new one is written. */
  gdCode?: string;
  /** What keeps the dish from being saved, in the words that the merchant reads. */
  faultOf: (form: GoodsFormValues) => string | undefined;
  /** What the merchant reads when it is saved, if anything. */
  done?: string;
}

/**
 * A new dish that could not be saved before its form was left: the next new form begins with it, and goes on
 * under the same key, since it may be there all the same.
 */
const unsavedDish = keptForShop<
  { form: Omit<GoodsFormValues, 'thumbnail'>; picture: Photo; on: string } | undefined
>(() => undefined);

export type GoodsForm = ReturnType<typeof createGoodsForm>;

export function createGoodsForm({ desk, way, gdCode, faultOf, done }: GoodsFormOptions) {
  const unsaved = gdCode === undefined ? unsavedDish.now : undefined;
  const store = createStore<GoodsFormState>(() => ({
    ...(unsaved?.form ?? blankGoodsValues()),
    isLoading: gdCode !== undefined,
    skus: [],
  }));
  const { getState, setState } = store;
  const picture = unsaved?.picture ?? createPhoto();
  const on = gdCode === undefined ? (unsaved?.on ?? newKey('new dish')) : `dish ${gdCode}`;
  /** The dish as it was when the form opened. What differs from it was touched here. */
  let opened = blankGoodsValues();
  let changes = changesSince(opened, layGoods);

  return {
    store,
    gdCode,
    picture,
    /** For `useActing`: what is saved, or taken off the shelf. */
    on,
    start,
    change: (change: Partial<GoodsFormState>) => setState(change),
    changeOnlySpec,
    changePortions,
    choosePicture: () => pickPhotoFromAlbumOrCamera(picture.add),
    save,
    takeOffShelf,
  };

  /** Loads the dish. The returned function ends the form. */
  function start(): () => void {
    if (gdCode === undefined) unsavedDish.now = undefined;
    else void load(gdCode);
    const stopListening = desk.menu.store.subscribe(chooseOnlyCategory);
    chooseOnlyCategory();
    return () => {
      stopListening();
      // Whoever leaves for want of a category comes back with one.
      const hasCategory = offeredCategories(desk.menu.store.getState().items).length > 0;
      if (gdCode === undefined && !hasCategory) unsavedDish.now = { form: getState(), picture, on };
      picture.leave();
    };
  }

  /** Who has just made their first category needs no other one. */
  function chooseOnlyCategory(): void {
    const [only, ...others] = offeredCategories(desk.menu.store.getState().items);
    const isChoice = gdCode !== undefined || getState().tagCode || others.length > 0;
    if (only?.tagCode && !isChoice) setState({ tagCode: only.tagCode });
  }

  async function load(code: string): Promise<void> {
    const answer = await inTurn([code], () => read(code));
    if (!way.isHere()) return;
    if (!answer.success) {
      showRefusal('加载失败', answer.message);
      way.back();
      return;
    }
    const { thumbnail, ...goods } = answer.data;
    picture.know(thumbnail);
    setState({ ...goods, isLoading: false });
    opened = seen();
    changes = changesSince(opened, layGoods);
  }

  /** Without both its detail and its row, what is missing would be wiped by the next save. */
  async function read(code: string): Promise<ApiResult<SavedGoods>> {
    const [detail, row] = await Promise.all([shopGoodEditdetail(code), desk.readGoods(code)]);
    if (!detail.success) return detail;
    if (!row.success) return row;
    const data = { ...readGoodsValues(detail.data, row.data), skus: row.data.skuList };
    return { success: true, data };
  }

  function changeOnlySpec(change: Partial<SpecLine>): void {
    const { specs } = getState();
    const specLines = specs.specLines.map((line) => ({ ...line, ...change }));
    setState({ specs: { ...specs, specLines } });
  }

  function changePortions(step: 1 | -1): void {
    setState({ packingFeeRule: withinPortions(getState().packingFeeRule + step) });
  }

  function seen(): GoodsFormValues {
    return { ...getState(), thumbnail: picture.store.getState().photo };
  }

  /** A picture that is not there yet goes first. */
  async function withPicture(
    form: GoodsFormValues,
    send: (goods: GoodsFormValues) => Promise<ActionResult>,
  ): Promise<ActionResult> {
    const sent = await picture.upload();
    return sent.success ? send({ ...form, thumbnail: sent.data.url }) : sent;
  }

  async function save(): Promise<void> {
    const form = seen();
    const add = () => withPicture(form, (goods) => shopGoodAdd(toSave(goods)));
    await act({
      on,
      fault: faultOf(form) ?? packingFeeFault(form, opened),
      wanted: 'save',
      ...(gdCode
        ? { send: () => saveChanges(gdCode, form) }
        : addGoodsOnce(desk, form.name.trim(), add)),
      // Who is here sees it on the menu.
      done: () => done ?? (way.isHere() ? undefined : '保存成功'),
      refused: '保存失败',
      about,
      onDone(saved?: GoodsFormValues) {
        // One who does not see the new dish on the menu would write it again.
        if (way.isHere() && gdCode === undefined) desk.showCategory(form.tagCode);
        finish((row) => (saved ? savedGoods(row, saved) : row));
      },
      onRefused() {
        if (!way.isHere() && gdCode === undefined) unsavedDish.now = { form, picture, on };
      },
    });
  }

  /** Names the dish to whoever has left its form. */
  function about(): string | undefined {
    return way.isHere() ? undefined : `商品「${getState().name.trim()}」`;
  }

  function toSave(form: GoodsFormValues): GoodsToSave {
    return { ...goodsToSave(form), businessType: desk.businessType() };
  }

  function saveChanges(code: string, form: GoodsFormValues) {
    return inTurn([code], () =>
      withPicture(form, (typed) =>
        saveOver<GoodsFormValues>({
          read: () => read(code),
          changes,
          typed,
          send: (goods) => shopGoodEditModify(code, toSave(goods)),
          areAlike,
        }),
      ),
    );
  }

  function takeOffShelf(): void {
    if (!gdCode) return;
    showCustomConfirm('下架商品', '确定下架该商品？可在列表中再次上架。', '取消', '下架', () =>
      act({
        on,
        wanted: 'off',
        async send() {
          const row = await desk.readGoods(gdCode);
          if (!row.success) return row;
          const skus = row.data.skuList.filter(({ skuCode }) => skuCode);
          if (skus.length === 0) return failure('无法获取规格信息');
          const changes = skus.map(({ skuCode }) => ({ skuCode, display: 0 as const }));
          return inTurn([gdCode], () => changeGoodsStatus(changes));
        },
        done: '已下架',
        refused: '操作失败',
        verb: '下架',
        about,
        onDone: () => finish(withSku({ display: 0 })),
      }),
    );
  }

  /** Shows on the menu what was done. Whoever has left the form meanwhile stays where they are. */
  function finish(update: (row: GoodsListItem) => GoodsListItem): void {
    if (gdCode === undefined) void desk.menu.readNewGoods(getState().name.trim());
    else desk.goodsChanged(gdCode, update);
    if (way.isHere()) way.back();
  }
}
