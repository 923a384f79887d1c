import { isCode } from '../../api/goods/goodsCode';
import type { MenuRecognitionDetail, MenuRecognitionItem } from '../../api/goods/menuRecognition';
import { leadingAmount, toNumber } from '../../util/numbers';
import { isBlank, textOf } from '../../util/text';

type PictureState = 'needImage' | 'matched' | 'alternatives';

/** Whether a dish has its picture, needs one, or has several to choose from. */
export function pictureStateOf(dish: MenuRecognitionItem): PictureState {
  const { thumbnail, imageMatchStatus } = dish;
  if (isBlank(thumbnail) || imageMatchStatus === 2) return 'needImage';
  if (imageMatchStatus === 1 || imageMatchStatus === 3) return 'matched';
  return alternativesOf(dish).length > 0 ? 'alternatives' : 'matched';
}

export function alternativesOf({ candidateThumbnails = [] }: MenuRecognitionItem): string[] {
  return candidateThumbnails.filter((address) => !isBlank(address));
}

/** The category of a dish, and whether the merchant should look at it. */
export function categoryMark(dish: MenuRecognitionItem): { text: string; isSure: boolean } {
  const name = dish.tagName?.trim();
  const picture = pictureStateOf(dish);
  if (picture === 'needImage' || dish.tagMatchStatus === 2) return NO_MATCH;
  if (dish.tagMatchStatus === 1) return { text: name || '未分类', isSure: true };
  if (picture === 'alternatives' || (dish.tagMatchStatus === 0 && name)) {
    return { text: `自动分类：${name || '未分类'}`, isSure: false };
  }
  return name || isCode(dish.tagCode) ? { text: name || '未分类', isSure: true } : NO_MATCH;
}

const NO_MATCH = { text: '库无匹配', isSure: false };

/** "¥14.00" */
export function priceText({ salePrice }: MenuRecognitionItem): string {
  return `¥${leadingAmount(salePrice) ?? (textOf(salePrice) || '—')}`;
}

/** What the merchant should look at before the dish goes on sale. */
export function noteOf(dish: MenuRecognitionItem): string {
  const picture = pictureStateOf(dish);
  if (picture === 'needImage') return '上架前请先为它配图';
  const isOpen = picture === 'alternatives';
  const confidence = toNumber(dish.confidence);
  if (confidence === undefined) return isOpen ? '建议确认分类与主图' : '';
  const percent = Math.round(Math.min(100, Math.max(0, confidence)) * 10) / 10;
  return `置信度 ${percent}%${isOpen ? ' · 建议确认' : ''}`;
}

/** How many dishes there are, and how many of them have their picture. */
export function countDishes({ status, matchedNum, totalNum = 0, items }: MenuRecognitionDetail) {
  const total = items?.length ?? totalNum;
  const withPicture = items?.filter((dish) => pictureStateOf(dish) !== 'needImage').length ?? 0;
  const matched = (status === 2 ? matchedNum : undefined) ?? withPicture;
  return { total, matched, pending: Math.max(0, total - matched) };
}
