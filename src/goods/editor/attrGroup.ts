import type { GoodsAttributeGroup } from '../../api/goods/goodsEdit';
import { textOf } from '../../util/text';
import { nextMultiSpecId } from './nextMultiSpecId';

/**
 * What a customer chooses for a dish: an attribute such as "甜度", of which one takes exactly one
 * option, or a group of add-ons, each with a price of its own.
 */
export interface AttrGroup {
  id: string;
  attributeTypeName: string;
  options: readonly AttrOption[];
  /** Of add-ons only: one must take some, at least `minBuyLimit`. */
  mustSelect: boolean;
  /** Missing where there is no bound. */
  minBuyLimit?: number;
  maxBuyLimit?: number;
}

export interface AttrOption {
  id: string;
  name: string;
  /** Of add-ons only, as typed; empty stands for nothing. */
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
  /** As the service has them, until one is touched: then a save sends them back as they came. */
  saved?: GoodsAttributeGroup[];
}

export function newAttrGroup(): AttrGroup {
  return {
    id: nextMultiSpecId('group'),
    attributeTypeName: '',
    options: [],
    mustSelect: false,
  };
}

export function newAttrOption(): AttrOption {
  return { id: nextMultiSpecId('option'), name: '', salePrice: '', saleStatus: 1 };
}

export function hydrateMultiAttrFromShopEdit(saved: GoodsAttributeGroup[] = []): AttrGroups {
  const attributes = saved.filter((group) => !isAddOn(group));
  return {
    attrNoFeed: attributes.map(readGroup).filter(saysAnything),
    attrFeed: saved.filter(isAddOn).map(readGroup),
    saved,
  };
}

function isAddOn({ addPrice }: GoodsAttributeGroup): boolean {
  return addPrice === 1;
}

function readGroup(group: GoodsAttributeGroup): AttrGroup {
  return {
    id: nextMultiSpecId('group'),
    attributeTypeName: textOf(group.attributeTypeName).slice(0, ATTR_TYPE_NAME_MAX),
    options: (group.attributeList ?? []).map(({ name, salePrice, saleStatus }) => ({
      id: nextMultiSpecId('option'),
      name: textOf(name),
      salePrice: textOf(salePrice),
      saleStatus: saleStatus === 0 ? 0 : 1,
    })),
    mustSelect: group.mustSelect === 1,
    minBuyLimit: readBound(group.minBuyLimit),
    maxBuyLimit: readBound(group.maxBuyLimit),
  };
}

function readBound(limit?: number): number | undefined {
  return limit === NO_BOUND ? undefined : limit;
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
  saved,
}: AttrGroups): GoodsAttributeGroup[] {
  if (saved) return saved;
  return [
    ...attrNoFeed.filter(saysAnything).map((group) => ({
      attributeTypeName: group.attributeTypeName.trim(),
      addPrice: 0,
      mustSelect: 1,
      minBuyLimit: 1,
      maxBuyLimit: 1,
      attributeList: group.options.map(({ name }) => ({ name: name.trim() })),
    })),
    ...attrFeed.filter(saysAnything).map((group) => ({
      attributeTypeName: group.attributeTypeName.trim(),
      addPrice: 1,
      mustSelect: group.mustSelect ? 1 : 0,
      minBuyLimit: group.minBuyLimit ?? NO_BOUND,
      maxBuyLimit: group.maxBuyLimit ?? NO_BOUND,
      attributeList: group.options.map(({ name, salePrice, saleStatus }) => ({
        name: name.trim(),
        salePrice: salePrice.trim() || '0',
        saleStatus,
      })),
    })),
  ];
}
