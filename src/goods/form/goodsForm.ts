import { createStore } from 'zustand/vanilla';
import type { GoodsSku } from '../../api/goods/goods';
import { findGoods, isMarketCatalogue } from '../../api/goods/goodsCatalogue';
import {
  changeGoodsStatus,
  type GoodsToSave,
  shopGoodAdd,
  shopGoodEditdetail,
  shopGoodEditModify,
} from '../../api/goods/goodsEdit';
import { failure } from '../../net/answer';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import { whenActed } from '../../records/underWay';
import { act, newKey } from '../../ui/act';
import { showCustomConfirm, showRefusal, showTip } from '../../ui/dialogs';
import { createPhoto } from '../../ui/photos/photo';
import { pickPhotoFromAlbumOrCamera } from '../../ui/photos/photoPickers';
import { offeredCategories } from '../categories/pickCategory';
import type { SpecLine } from '../editor/specLine';
import type { GoodsDesk } from '../goodsDesk';
import {
  blankGoodsValues,
  type GoodsFormValues,
  goodsToSave,
  readGoodsValues,
  withinPortions,
} from './goodsFormValues';

interface GoodsFormState extends GoodsFormValues {
  /** The saved dish is on its way: there is nothing to edit yet. */
  isLoading: boolean;
  /** Its specifications as the service knows them. */
  skus: readonly GoodsSku[];
}

interface GoodsFormOptions {
  desk: GoodsDesk;
  /** The dish to edit. Without it a new one is written. */
  gdCode?: string;
  /** What keeps the dish from being saved, in the words that the merchant reads. */
  faultOf: (form: GoodsFormValues) => string | undefined;
  /** What the merchant reads when it is saved, if anything. */
  done?: string;
}

export type GoodsForm = ReturnType<typeof createGoodsForm>;

export function createGoodsForm({ desk, gdCode, faultOf, done }: GoodsFormOptions) {
  const unsaved = gdCode === undefined ? desk.unsavedDish : undefined;
  const store = createStore<GoodsFormState>(() => ({
    ...(unsaved?.form ?? blankGoodsValues()),
    isLoading: gdCode !== undefined,
    skus: [],
  }));
  const { getState, setState } = store;
  const picture = createPhoto({ onSent: ({ url }) => setState({ thumbnail: url }) });
  const on = gdCode === undefined ? (unsaved?.on ?? newKey('new dish')) : `dish ${gdCode}`;
  let isOpen = false;

  return {
    store,
    gdCode,
    /** On its way to the picture service. */
    picture,
    /** For `useActing`: what is saved, or taken off the shelf. */
    on,
    start,
    change: (change: Partial<GoodsFormValues>) => setState(change),
    changeOnlySpec,
    changePortions,
    choosePicture: () => pickPhotoFromAlbumOrCamera(picture.add),
    takePicture,
    save,
    takeOffShelf,
  };

  /** Loads the dish. The returned function ends the form: late answers then change nothing. */
  function start(): () => void {
    isOpen = true;
    if (gdCode === undefined) desk.unsavedDish = undefined;
    else void load(gdCode);
    return () => {
      isOpen = false;
      // Whoever leaves for want of a category comes back with one.
      const hasCategory = offeredCategories(desk.menu.store.getState().items).length > 0;
      if (gdCode === undefined && !hasCategory) desk.unsavedDish = { form: getState(), on };
      picture.leave();
    };
  }

  /** Without both its detail and its row, what is missing would be wiped by the next save. */
  async function load(code: string): Promise<void> {
    await whenActed(isAboutDish);
    if (!isOpen) return;
    const [detail, row] = await Promise.all([shopGoodEditdetail(code), desk.readGoods(code)]);
    if (!isOpen) return;
    if (!detail.success || !row.success) {
      showRefusal('加载失败', detail.message ?? row.message);
      desk.back();
      return;
    }
    setState({
      ...readGoodsValues(detail.data, row.data),
      skus: row.data.skuList,
      isLoading: false,
    });
  }

  /** A price that was just typed, or a name, stock or picture that was changed beside the menu. */
  function isAboutDish(acted: string): boolean {
    const goods = desk.menu.store
      .getState()
      .items.flatMap(({ goodsList }) => goodsList)
      .find((each) => each.gdCode === gdCode);
    return acted === on || !!goods?.skuList.some(({ skuCode }) => acted.endsWith(` of ${skuCode}`));
  }

  function changeOnlySpec(change: Partial<SpecLine>): void {
    const { specs } = getState();
    const specLines = specs.specLines.map((line) => ({ ...line, ...change }));
    setState({ specs: { ...specs, specLines } });
  }

  function changePortions(step: 1 | -1): void {
    setState({ packingFeeRule: withinPortions(getState().packingFeeRule + step) });
  }

  /** Takes a picture that the platform suggests, in place of one that is still on its way. */
  function takePicture(thumbnail: string): void {
    picture.show(thumbnail);
    setState({ thumbnail });
  }

  async function save(): Promise<void> {
    const form = getState();
    const goods = { ...goodsToSave(form), businessType: desk.businessType() };
    await act({
      on,
      button: 'save',
      fault: faultOf(form),
      ...(gdCode ? { send: () => shopGoodEditModify({ ...goods, gdCode }) } : addOnce(goods)),
      // Who is here sees it on the menu.
      done: () => done ?? (isOpen ? undefined : '保存成功'),
      refused: '保存失败',
      about: () => (isOpen ? undefined : `商品「${goods.name}」`),
      onDone() {
        // One who does not see the new dish on the menu would write it again.
        if (isOpen && gdCode === undefined) desk.showCategory(form.tagCode);
        finish();
      },
      onRefused() {
        if (!isOpen && gdCode === undefined) desk.unsavedDish = { form, on };
      },
    });
  }

  /**
   * For `act`: adds a dish, and finds it on the menu when the answer was lost. A second one could not be
   * deleted.
   */
  function addOnce(goods: GoodsToSave) {
    const { name = '' } = goods;
    const { requestType } = desk.account.getState();
    // The menu of a market is read in parts, of which some may be missing.
    const menu = () => (isMarketCatalogue(requestType) ? undefined : rowsOnShow(desk.menu));
    const dishes = createNewcomers(
      () => findGoods(name, requestType),
      ({ gdCode: code = '' }) => code,
      () => menu()?.flatMap(({ goodsList }) => goodsList),
    );
    return {
      send: () => dishes.sendAfterLook(() => shopGoodAdd(goods)),
      async wasDone(isPressedAgain: boolean) {
        const found = await dishes.find(({ gdName }) => gdName === name);
        if (found && isPressedAgain) showTip('提示', '上次提交的商品已发布，请核对商品内容');
        return found && true;
      },
    };
  }

  function takeOffShelf(): void {
    if (!gdCode) return;
    showCustomConfirm('下架商品', '确定下架该商品？可在列表中再次上架。', '取消', '下架', () =>
      act({
        on,
        button: 'off',
        async send() {
          const row = await desk.readGoods(gdCode);
          if (!row.success) return row;
          const skus = row.data.skuList.filter(({ skuCode }) => skuCode);
          if (skus.length === 0) return failure('无法获取规格信息');
          return changeGoodsStatus(skus.map(({ skuCode }) => ({ skuCode, display: 0 })));
        },
        done: '已下架',
        refused: '操作失败',
        onDone: finish,
      }),
    );
  }

  /** Whoever has left the form meanwhile stays where they are. */
  function finish(): void {
    if (isOpen) desk.back();
    else void desk.menu.reload();
  }
}
