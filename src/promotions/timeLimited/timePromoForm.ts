import { createStore } from 'zustand/vanilla';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import {
  createShopTimePromotion,
  type ShopTimePromotionBody,
  saveShopTimePromotionDraft,
  type TimePromotionActResult,
  updateShopTimePromotion,
} from '../../api/promotions/storePromotion';
import { act } from '../../ui/act';
import { showCustomConfirm, showTip } from '../../ui/dialogs';
import { changedAt, withoutAt } from '../../util/listParts';
import { confirmPublishing } from '../kit/confirmPublishing';
import { refGoodsForLine } from '../kit/goodsCodes';
import type { PublishHost } from '../kit/promotionFormHost';
import { publishOnce, titleOf } from '../kit/publishOnce';
import type { ShopCreateOutcome } from '../kit/ShopCreateSuccessLayer';
import { createSavedPromotion } from '../kit/savedPromotion';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import {
  isStrongDiscount,
  type TimePromoGoodsLine,
  type TimePromoType,
  timePromoLineDisplaySellingPrice,
} from './goodsLine';
import { createPromotionMenu } from './promotionMenu';
import { linesWithout, refusedNames } from './refusedGoods';
import {
  type TimePromoForm,
  timePromoBody,
  timePromoFault,
  timePromoValues,
  withoutLimits,
} from './timePromoBody';

export interface TimePromoState extends TimePromoForm {
  isAgreed: boolean;
  config?: PromotionActConfig;
  /** Set once the promotion is published. */
  outcome?: ShopCreateOutcome;
}

interface TimePromoFormOptions extends PublishHost {
  initial?: PromotionEditHandOff;
  opensDrafts?: boolean;
}

export type TimePromoFormModel = ReturnType<typeof createTimePromoForm>;

export function createTimePromoForm({ onSuccess, isShown, ...opening }: TimePromoFormOptions) {
  const store = createStore<TimePromoState>(() => ({
    ...timePromoValues({}, []),
    isAgreed: false,
  }));
  const { getState, setState } = store;
  const menu = createPromotionMenu();
  const menuGoods = () => menu.store.getState().goods;
  const saved = createSavedPromotion({
    ...opening,
    isShown,
    type: '1',
    async fill(detail, isWanted) {
      // The specifications of its dishes are known from the menu.
      if (menuGoods().length === 0) await menu.load();
      if (!isWanted()) return;
      const values = timePromoValues(detail, menuGoods());
      const isWhole = detail !== opening.initial?.shown;
      setState({ ...(isWhole ? values : withoutLimits(values)), isAgreed: false });
    },
    bodyOf: (detail) => timePromoBody(timePromoValues(detail, menuGoods()), menuGoods()),
  });
  let isOpen = false;

  return {
    store,
    saved,
    menu,
    change: (change: Partial<TimePromoState>) => setState(change),
    chooseType,
    changeLine,
    changeAllLines: (change: Partial<TimePromoGoodsLine>) =>
      setState({ lines: getState().lines.map((line) => ({ ...line, ...change })) }),
    removeLine: (index: number) => setState({ lines: withoutAt(getState().lines, index) }),
    saveDraft,
    confirm,
    publish,
    start,
  };

  /** Loads the menu. The returned function is called when the merchant leaves the form. */
  function start(): () => void {
    isOpen = true;
    void menu.load();
    return () => {
      isOpen = false;
    };
  }

  /** A price in yuan is no discount in percent: the dishes begin anew. */
  function chooseType(type: TimePromoType): void {
    if (type === getState().type) return;
    showCustomConfirm('确定切换吗', '切换商品的部分信息会重置', '取消', '知道了', () =>
      setState({ type, lines: getState().lines.map((line) => ({ ...line, discount: '' })) }),
    );
  }

  function changeLine(index: number, change: Partial<TimePromoGoodsLine>): void {
    setState({ lines: changedAt(getState().lines, index, change) });
  }

  async function saveDraft(): Promise<void> {
    const body = checkedBody({ isDraft: true });
    if (body) await saved.saveDraft(body, saveShopTimePromotionDraft);
  }

  function confirm(): void {
    const body = checkedBody({ isDraft: false });
    if (body) confirmPublishing(hasStrongDiscount(), () => publish(body));
  }

  /** Nothing when the merchant was told of a fault. */
  function checkedBody({ isDraft }: { isDraft: boolean }): ShopTimePromotionBody | undefined {
    const form = getState();
    const fault = timePromoFault(form, { ...form, isDraft, menu: menuGoods() });
    if (fault) showTip('', fault);
    return fault ? undefined : timePromoBody(form, menuGoods());
  }

  function hasStrongDiscount(): boolean {
    const { type, lines } = getState();
    return lines.some((line) => {
      const price = timePromoLineDisplaySellingPrice(line, refGoodsForLine(menuGoods(), line));
      return isStrongDiscount(type, line.discount, price);
    });
  }

  async function publish(body: ShopTimePromotionBody): Promise<void> {
    const type = body.type === 2 ? '2' : '1';
    const isChange = saved.store.getState().handOff?.mode === 'edit';
    await act({
      on: saved.on(),
      ...publishOnce({ ...body, type, isChange }, () => saved.send(body, sendPromotion), isShown),
      refused: saved.isStored() ? '保存失败' : '创建失败',
      onDone: (result) => finish(body, result),
    });
  }

  function finish(
    body: ShopTimePromotionBody,
    {
      promotionId,
      repeatGoodsList = [],
      soldOutGoodsList = [],
    }: Partial<TimePromotionActResult> = {},
  ): void {
    const refused = [...repeatGoodsList, ...soldOutGoodsList];
    if (refused.length === 0) {
      onSuccess(titleOf(body));
      setState({ outcome: { promotionId, promotionType: body.type === 2 ? '2' : '1' } });
      return;
    }
    const names = refusedNames(refused).join('\n');
    if (isOpen) {
      showCustomConfirm(
        '活动未提交',
        `以下商品已售罄或已参加其他活动，移除后请重新提交：\n${names}`,
        '取消',
        '移除',
        () => setState({ lines: linesWithout(getState().lines, refused, menuGoods()) }),
      );
    } else {
      const title = titleOf(body);
      showTip('提示', `${title}未发布，以下商品已售罄或已参加其他活动：\n${names}`);
    }
  }
}

function sendPromotion(body: ShopTimePromotionBody) {
  return body.promotion_id ? updateShopTimePromotion(body) : createShopTimePromotion(body);
}
