import { createStore } from 'zustand/vanilla';
import { shownOfShop } from '../../api/accounts/accountInfo';
import {
  COPY_TEXT_LENGTH,
  fetchOneClickPromotionAiCopy,
  fetchOneClickPromotionPreview,
  fetchOneClickPromotionTargets,
  type OneClickTargetRow,
  type OneClickTargetType,
  type OneClickTemplateRow,
} from '../../api/promotions/oneClickPromotion';
import { type ApiFailure, noAnswer } from '../../net/answer';
import { account } from '../../shop/account';
import { showRefusal, showTip } from '../../ui/dialogs';
import { saveRemoteImageToPhotoAlbum } from '../../ui/photos/savePicture';
import { createLatest } from '../../util/latest';
import { cutText } from '../../util/text';
import { prefetchShopSharePayload } from '../share/shopSharePayload';

type TargetKind = 'shop' | 'activity' | 'goods';

const TARGET_TYPES: Record<TargetKind, OneClickTargetType> = { shop: 1, activity: 2, goods: 3 };

export interface OneClickState {
  isLoadingShop: boolean;
  shopName: string;
  shopPicture: string;
  kind: TargetKind;
  /** While those of another kind load, the old ones stay. */
  isLoadingTargets: boolean;
  /** Why they did not come. */
  targetsFailure?: ApiFailure;
  targets: OneClickTargetRow[];
  target?: OneClickTargetRow;
  /** The shop itself is always promoted: nothing takes its place. */
  isShopLocked: boolean;
  /** Those that suit the targets. */
  templates: OneClickTemplateRow[];
  template?: OneClickTemplateRow;
  copyText: string;
  /** What the merchant wrote last: it comes back when the words of the service go. */
  ownText: string;
  /** The id of the target for which the service wrote what stands there. */
  writtenFor?: string;
  isWriting: boolean;
  /** While the next one is drawn, the old one stays. */
  posterUrl?: string;
  isDrawing: boolean;
  /** Why no poster could be drawn. */
  posterFailure?: ApiFailure;
  isSaving: boolean;
}

const SLOGAN = '新店开业好礼多，同学快来逛逛吧！';

const NOTHING_YET: OneClickState = {
  isLoadingShop: true,
  shopName: '',
  shopPicture: '',
  kind: 'shop',
  isLoadingTargets: false,
  targetsFailure: undefined,
  targets: [],
  target: undefined,
  isShopLocked: false,
  templates: [],
  template: undefined,
  copyText: SLOGAN,
  ownText: SLOGAN,
  writtenFor: undefined,
  isWriting: false,
  posterUrl: undefined,
  isDrawing: false,
  posterFailure: undefined,
  isSaving: false,
};

const TYPING_PAUSE_MS = 400;

export type OneClickPromotion = ReturnType<typeof createOneClickPromotion>;

/** A poster for the shop, a promotion or a dish, drawn anew with every choice, and what it is for. */
export function createOneClickPromotion() {
  const store = createStore<OneClickState>(() => NOTHING_YET);
  const { getState, setState } = store;
  const visits = createLatest();
  const targetLoads = createLatest();
  const drawings = createLatest();
  const writings = createLatest();
  let typingPause: ReturnType<typeof setTimeout> | undefined;

  return {
    store,
    start,
    askAgain,
    loadTargets,
    drawPoster,
    losePoster,
    selectKind,
    selectTarget,
    selectTemplate,
    write,
    writeByAi,
    savePoster,
  };

  /** Nothing of a visit is left for the next. */
  function start(): () => void {
    void loadShop();
    void prefetchShopSharePayload();
    void loadTargets();
    return () => {
      for (const late of [visits, targetLoads, drawings, writings]) late.drop();
      clearTimeout(typingPause);
      setState(NOTHING_YET, true);
    };
  }

  /** The words that the service wrote for another target go with it. Those that it still writes are dropped. */
  function choose(target?: OneClickTargetRow): void {
    const { target: last, writtenFor, ownText } = getState();
    if (target?.id !== last?.id) stopWriting();
    setState({ target });
    if (writtenFor && writtenFor !== target?.id) {
      setState({ copyText: ownText, writtenFor: undefined });
    }
  }

  async function loadShop(): Promise<void> {
    const isSameVisit = visits.watch();
    const data = await account.load();
    if (!isSameVisit()) return;
    setState({
      isLoadingShop: false,
      ...(data && {
        shopName: shownOfShop(data, 'shop_name') ?? '未命名店铺',
        shopPicture: data.shop_detail?.pic?.trim() ?? '',
      }),
    });
  }

  async function loadTargets(): Promise<void> {
    const isLatest = targetLoads.take();
    const { kind, target, template } = getState();
    const type = TARGET_TYPES[kind];
    setState({ isLoadingTargets: true, targetsFailure: undefined });
    drawPoster();
    const answer = await fetchOneClickPromotionTargets(type);
    if (!isLatest()) return;
    const { list = [], templates = [], locked = false } = answer.data ?? {};
    const fitting = templates.filter(({ target_type }) => [0, type].includes(target_type));
    setState({
      isLoadingTargets: false,
      targetsFailure: answer.success ? undefined : answer,
      targets: list,
      isShopLocked: locked && kind === 'shop',
      templates: fitting,
      template: fitting.find(({ id }) => id === template?.id) ?? fitting[0],
    });
    choose(list.find(({ id }) => id === target?.id) ?? list[0]);
    drawPoster();
    if (answer.message) showRefusal('加载失败', answer.message);
  }

  /** What failed may work now. What the service draws no poster for may be gone: then others are on offer. */
  function askAgain(): void {
    const { targetsFailure, posterFailure } = getState();
    if (targetsFailure || (posterFailure && !posterFailure.kind)) void loadTargets();
    else if (posterFailure) drawPoster();
  }

  function selectKind(kind: TargetKind): void {
    if (kind === getState().kind) return;
    choose(undefined);
    setState({ kind, template: undefined });
    void loadTargets();
  }

  function selectTarget(target: OneClickTargetRow): void {
    if (target === getState().target) return;
    choose(target);
    drawPoster();
  }

  function selectTemplate(template: OneClickTemplateRow): void {
    if (template === getState().template) return;
    setState({ template });
    drawPoster();
  }

  function write(typed: string): void {
    stopWriting();
    setCopyText(typed);
    setState({ ownText: getState().copyText, writtenFor: undefined });
  }

  function setCopyText(text: string): void {
    const copyText = cutText(text, COPY_TEXT_LENGTH);
    if (copyText === getState().copyText) return;
    setState({ copyText });
    drawPoster();
  }

  async function writeByAi(): Promise<void> {
    const { target, kind } = getState();
    if (!target) {
      showTip('', '请先选择推广对象');
      return;
    }
    const isLatest = writings.take();
    setState({ isWriting: true });
    const answer = await fetchOneClickPromotionAiCopy({
      targetType: TARGET_TYPES[kind],
      targetId: target.id,
    });
    if (!isLatest()) return;
    setState({ isWriting: false });
    if (answer.success) {
      setCopyText(answer.data);
      setState({ writtenFor: target.id });
    } else showRefusal('推广语生成失败，请重试或自行填写', answer.message);
  }

  /** What the merchant types, or chooses instead, is not overwritten by words that come late. */
  function stopWriting(): void {
    writings.drop();
    setState({ isWriting: false });
  }

  /** Draws what is chosen now, once the merchant pauses. */
  function drawPoster(): void {
    const isLatest = drawings.take();
    clearTimeout(typingPause);
    const { kind, target, template, copyText, isLoadingTargets } = getState();
    if (isLoadingTargets || !target || !template) {
      setState({ posterUrl: undefined, isDrawing: false, posterFailure: undefined });
      return;
    }
    setState({ isDrawing: true, posterFailure: undefined });
    typingPause = setTimeout(async () => {
      const answer = await fetchOneClickPromotionPreview({
        targetType: TARGET_TYPES[kind],
        targetId: target.id,
        templateId: template.id,
        copyText,
      });
      if (!isLatest()) return;
      const posterUrl = answer.data?.poster_url || answer.data?.preview?.background_url;
      const posterFailure = answer.success ? undefined : answer;
      setState({ isDrawing: false, posterFailure, posterUrl });
    }, TYPING_PAUSE_MS);
  }

  /** Called when the picture of the poster cannot be loaded: the page then offers to draw it again. */
  function losePoster(url: string): void {
    if (url !== getState().posterUrl) return;
    setState({ posterUrl: undefined, posterFailure: noAnswer('') });
  }

  async function savePoster(): Promise<void> {
    const { isDrawing, posterUrl, isSaving } = getState();
    if (isDrawing) {
      showTip('提示', '海报生成中，请稍候');
    } else if (!posterUrl) {
      showTip('提示', '请等待海报预览生成后再保存');
    } else if (!isSaving) {
      const isSameVisit = visits.watch();
      setState({ isSaving: true });
      await saveRemoteImageToPhotoAlbum(posterUrl);
      if (isSameVisit()) setState({ isSaving: false });
    }
  }
}
