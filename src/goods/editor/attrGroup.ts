import type { GoodsAttributeGroup } from '../../api/goods/goodsEdit';
import { textOf } from '../../util/text';
import { typedAmount } from '../../util/typed';
import { nextMultiSpecId } from './nextMultiSpecId';

/**
 * What a customer chooses for a dish: an attribute such as "甜度", of which one takes exactly one
 * option, or a group of add-ons, each with a price of its own.
 */
export interface AttrGroup {
  id: string;
  attributeTypeName: string;
  options: readonly AttrOption[];
  /** One must take some, at least `minBuyLimit`. Only add-ons let the merchant choose. */
  mustSelect: boolean;
  /** Missing where there is no bound. */
  minBuyLimit?: number;
  maxBuyLimit?: number;
}

export interface AttrOption {
  id: string;
  name: string;
  /** As typed; empty stands for nothing. An attribute has no field for it. */
  salePrice: string;
  /** 0: sold out. */
  saleStatus: 0 | 1;
}

export const ATTR_TYPE_NAME_MAX = 10;
export const MAX_FEED_GROUPS = 20;
export const ATTR_OPTION_NAME_MAX = 20;
export const FEED_OPTION_NAME_MAX = 10;
const NO_BOUND = -1;

/** The groups of a dish: its attributes, and its add-ons. */
export interface AttrGroups {
  attrNoFeed: readonly AttrGroup[];
  attrFeed: readonly AttrGroup[];
}

export function newAttrGroup(): AttrGroup {
  return {
    id: nextMultiSpecId('group'),
    attributeTypeName: '',
    options: [],
    mustSelect: false,
  };
}

/** Of an attribute that is made here, a customer takes exactly one option. */
export function newAttribute(): AttrGroup {
  return { ...newAttrGroup(), mustSelect: true, minBuyLimit: 1, maxBuyLimit: 1 };
}

export function newAttrOption(): AttrOption {
  return { id: nextMultiSpecId('option'), name: '', salePrice: '', saleStatus: 1 };
}

export function hydrateMultiAttrFromShopEdit(saved: GoodsAttributeGroup[] = []): AttrGroups {
  const attributes = saved.filter((group) => !isAddOn(group));
  return {
    // An attribute has no field for a price: one without any name would keep the dish from being saved.
    attrNoFeed: attributes.map(readGroup).filter(hasName),
    attrFeed: saved.filter(isAddOn).map(readGroup),
  };
}

function isAddOn({ addPrice }: GoodsAttributeGroup): boolean {
  return addPrice === 1;
}

function readGroup(group: GoodsAttributeGroup): AttrGroup {
  const usual = isAddOn(group) ? newAttrGroup() : newAttribute();
  const { mustSelect, minBuyLimit, maxBuyLimit } = group;
  return {
    ...usual,
    attributeTypeName: textOf(group.attributeTypeName),
    options: (group.attributeList ?? []).map(({ name, salePrice, saleStatus }) => ({
      id: nextMultiSpecId('option'),
      name: textOf(name),
      salePrice: textOf(salePrice),
      saleStatus: saleStatus === 0 ? 0 : 1,
    })),
    mustSelect: mustSelect === undefined ? usual.mustSelect : mustSelect === 1,
    minBuyLimit: readBound(minBuyLimit ?? usual.minBuyLimit),
    maxBuyLimit: readBound(maxBuyLimit ?? usual.maxBuyLimit),
  };
}

function readBound(limit?: number): number | undefined {
  return limit === NO_BOUND ? undefined : limit;
}

function hasName({ attributeTypeName, options }: AttrGroup): boolean {
  return [attributeTypeName, ...options.map(({ name }) => name)].some((name) => name.trim());
}

/** Whether a group has more than blank fields. */
export function saysAnything({ attributeTypeName, options }: AttrGroup): boolean {
  const texts = options.flatMap(({ name, salePrice }) => [name, salePrice]);
  return [attributeTypeName, ...texts].some((text) => text.trim() !== '');
}

/** The groups as a save sends them, attributes first. Those left blank are none. */
export function buildAttributeAddListPayload({
  attrNoFeed,
  attrFeed,
}: AttrGroups): Required<GoodsAttributeGroup>[] {
  return [
    ...attrNoFeed.filter(saysAnything).map((group) => ({
      ...groupToSave(group, 0),
      // One that was made here has a name only. Others may be sold out, or cost something.
      attributeList: group.options.map(({ name, salePrice, saleStatus }) => ({
        name: name.trim(),
        ...(salePrice && { salePrice }),
        ...(saleStatus === 0 && { saleStatus }),
      })),
    })),
    ...attrFeed.filter(saysAnything).map((group) => ({
      ...groupToSave(group, 1),
      attributeList: group.options.map(({ name, salePrice, saleStatus }) => ({
        name: name.trim(),
        salePrice: typedAmount(salePrice) ?? (salePrice.trim() || '0'),
        saleStatus,
      })),
    })),
  ];
}

function groupToSave(
  { attributeTypeName, mustSelect, minBuyLimit, maxBuyLimit }: AttrGroup,
  addPrice: 0 | 1,
) {
  return {
    attributeTypeName: attributeTypeName.trim(),
    addPrice,
    mustSelect: mustSelect ? 1 : 0,
    minBuyLimit: minBuyLimit ?? NO_BOUND,
    maxBuyLimit: maxBuyLimit ?? NO_BOUND,
  };
}
