import { typedAmount } from '../../util/typed';
import { type AttrGroup, type AttrGroups, saysAnything } from './attrGroup';
import { findDuplicatesItem } from './findDuplicatesItem';
import { DEFAULT_SPEC_NAME, hasPrice, hasStock, type SpecLine } from './specLine';

export const MIN_OVER_MAX = '最少选择数量不能大于最多选择数量';

/** What keeps the lists of a dish from being saved, in the words that the merchant reads. */
export function multiSpecFault({
  specLines,
  attrNoFeed,
  attrFeed,
}: AttrGroups & { specLines: readonly SpecLine[] }): string | undefined {
  const attributes = attrNoFeed.filter(saysAnything);
  const addOns = attrFeed.filter(saysAnything);
  return (
    specLinesFault(specLines) ??
    stocksFault(specLines) ??
    firstFault(attributes, attributeFault) ??
    firstFault(addOns, addOnFault) ??
    repeated([...attributes, ...addOns].map(nameOf), (name) => `属性/加料组名称「${name}」重复`)
  );
}

/** The form of a dish says two of them in words of its own. */
export function specLinesFault(lines: readonly SpecLine[], isForm = false): string | undefined {
  return (
    firstFault(lines, (line, index) => {
      const name = line.specification.trim();
      if (!name) return `请填写规格 ${index + 1} 的名称`;
      if (lines.length > 1 && name === DEFAULT_SPEC_NAME) {
        return `多规格下，第 ${index + 1} 个规格名称不可为「默认」${isForm ? '' : '或空白'}`;
      }
      return hasPrice(line) ? undefined : `请为规格「${name}」填写有效售价`;
    }) ??
    repeated(
      lines.map(({ specification }) => specification),
      (name) => `规格名称「${name}」重复${isForm ? '，请修改' : ''}`,
    )
  );
}

/** A stock that was typed and is no number. */
export function stocksFault(lines: readonly SpecLine[]): string | undefined {
  const wrong = lines.find((line) => !hasStock(line));
  return (
    wrong &&
    `请为规格「${wrong.specification.trim() || DEFAULT_SPEC_NAME}」填写有效库存，或留空表示不限库存`
  );
}

function attributeFault({ attributeTypeName, options }: AttrGroup): string | undefined {
  const names = options.map(({ name }) => name);
  if ([attributeTypeName, ...names].some(isEmpty) || names.length === 0) {
    return '请补全商品属性（属性名称与所有选项）';
  }
  return repeated(names, (name) => `属性「${attributeTypeName.trim()}」下选项「${name}」重复`);
}

function addOnFault(group: AttrGroup): string | undefined {
  const { attributeTypeName, options, mustSelect, minBuyLimit } = group;
  const names = options.map(({ name }) => name);
  if (isEmpty(attributeTypeName)) return '请补全加料（加料组名称与各小料名称）';
  if (names.length === 0) return '请至少添加一个小料选项';
  if (names.some(isEmpty)) return '请补全加料（加料组名称与各小料名称）';
  const unpriced = options.find(({ salePrice }) => !validatePriceAtMostTwoDecimals(salePrice));
  if (unpriced) return `加料「${unpriced.name.trim()}」请填写有效售价`;
  const twice = repeated(names, repeatedAddOn);
  if (twice) return twice;
  if (mustSelect && minBuyLimit === undefined) return '必选加料时请设置最少选择数量';
  return isMinOverMax(group) ? MIN_OVER_MAX : undefined;
}

export function repeatedAddOn(name: string): string {
  return `小料选项名称“${name}”重复了哦`;
}

/** Nobody could order from such a group. */
export function isMinOverMax({
  minBuyLimit = 0,
  maxBuyLimit = Number.POSITIVE_INFINITY,
}: Pick<AttrGroup, 'minBuyLimit' | 'maxBuyLimit'>): boolean {
  return minBuyLimit > maxBuyLimit;
}

/** An empty price is one, too: nothing. */
export function validatePriceAtMostTwoDecimals(text: string): boolean {
  return isEmpty(text) || typedAmount(text) !== undefined;
}

function firstFault<Entry>(
  entries: readonly Entry[],
  faultOf: (entry: Entry, index: number) => string | undefined,
): string | undefined {
  for (const [index, entry] of entries.entries()) {
    const fault = faultOf(entry, index);
    if (fault) return fault;
  }
  return undefined;
}

function repeated(names: readonly string[], faultOf: (name: string) => string): string | undefined {
  const name = findDuplicatesItem(names);
  return name && faultOf(name);
}

function nameOf({ attributeTypeName }: AttrGroup): string {
  return attributeTypeName;
}

function isEmpty(text: string): boolean {
  return text.trim() === '';
}
