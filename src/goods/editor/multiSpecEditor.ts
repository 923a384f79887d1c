import { createStore } from 'zustand/vanilla';
import { showTip } from '../../ui/dialogs';
import {
  ATTR_OPTION_NAME_MAX,
  type AttrGroup,
  type AttrGroups,
  type AttrOption,
  FEED_OPTION_NAME_MAX,
  MAX_FEED_GROUPS,
  newAttrGroup,
  newAttribute,
} from './attrGroup';
import { findDuplicatesItem } from './findDuplicatesItem';
import {
  isMinOverMax,
  MIN_OVER_MAX,
  multiSpecFault,
  repeatedAddOn,
  validatePriceAtMostTwoDecimals,
} from './multiSpecFault';
import { MAX_SPECS_ONBOARDING, newSpecLine, type SpecLine } from './specLine';

/** What one chooses from and pays for a dish. */
export interface MultiSpecEditorState extends AttrGroups {
  specLines: readonly SpecLine[];
}

/** Which of the two lists of groups: attributes, or add-ons. */
export type GroupList = 'attrNoFeed' | 'attrFeed';

export type MultiSpecEditor = ReturnType<typeof createMultiSpecEditor>;

/** Works on the lists of a dish until they are saved. The lists that were given stay as they are. */
export function createMultiSpecEditor(initial: MultiSpecEditorState) {
  const store = createStore<MultiSpecEditorState>(() => initial);
  const { getState, setState } = store;

  return {
    store,
    addSpecLine,
    changeSpecLine,
    removeSpecLine,
    addAttrGroup,
    changeGroup,
    removeGroup,
    setMustSelect,
    setBuyLimit,
    putOption,
    removeOption,
    validate,
  };

  function addSpecLine(): void {
    const { specLines } = getState();
    if (specLines.length >= MAX_SPECS_ONBOARDING) {
      showTip('提示', `最多添加 ${MAX_SPECS_ONBOARDING} 个规格`);
    } else {
      setState({ specLines: [...specLines, newSpecLine()] });
    }
  }

  function changeSpecLine(key: string, change: Partial<SpecLine>): void {
    setState(({ specLines }) => ({
      specLines: specLines.map((line) => (line.key === key ? { ...line, ...change } : line)),
    }));
  }

  function removeSpecLine(key: string): void {
    const rest = getState().specLines.filter((line) => line.key !== key);
    if (rest.length === 0) showTip('提示', '最少添加一个规格～');
    else setState({ specLines: rest });
  }

  function addAttrGroup(list: GroupList): void {
    const groups = getState()[list];
    if (list === 'attrFeed' && groups.length >= MAX_FEED_GROUPS) {
      showTip('提示', `最多添加${MAX_FEED_GROUPS}个加料选项哦~`);
    } else {
      setGroups(list, [...groups, list === 'attrFeed' ? newAttrGroup() : newAttribute()]);
    }
  }

  function changeGroup(list: GroupList, id: string, change: Partial<AttrGroup>): void {
    setGroups(
      list,
      getState()[list].map((group) => (group.id === id ? { ...group, ...change } : group)),
    );
  }

  function removeGroup(list: GroupList, id: string): void {
    setGroups(
      list,
      getState()[list].filter((group) => group.id !== id),
    );
  }

  function setGroups(list: GroupList, groups: readonly AttrGroup[]): void {
    setState({ [list]: groups });
  }

  function setMustSelect(id: string, mustSelect: boolean): void {
    changeGroup('attrFeed', id, { mustSelect, minBuyLimit: mustSelect ? 1 : undefined });
  }

  /** Nothing stands for "不限". */
  function setBuyLimit(
    { id, minBuyLimit, maxBuyLimit }: AttrGroup,
    bound: 'min' | 'max',
    limit?: number,
  ): void {
    const limits =
      bound === 'min' ? { minBuyLimit: limit, maxBuyLimit } : { minBuyLimit, maxBuyLimit: limit };
    if (!isMinOverMax(limits)) changeGroup('attrFeed', id, limits);
    else showTip('提示', bound === 'min' ? MIN_OVER_MAX : '最多选择数量不能小于最少选择数量');
  }

  /** Takes a new option or a changed one. Returns whether it could be taken. */
  function putOption(list: GroupList, { id, options }: AttrGroup, option: AttrOption): boolean {
    const isKnown = options.some((other) => other.id === option.id);
    const next = isKnown
      ? options.map((other) => (other.id === option.id ? option : other))
      : [...options, option];
    const fault = optionFault(list, option, next);
    if (fault) showTip('提示', fault);
    else changeGroup(list, id, { options: next });
    return !fault;
  }

  function removeOption(list: GroupList, { id, options }: AttrGroup, removed: AttrOption): void {
    changeGroup(list, id, { options: options.filter((option) => option !== removed) });
  }

  /** Says what is missing, if anything. */
  function validate(): boolean {
    const fault = multiSpecFault(getState());
    if (fault) showTip('提示', fault);
    return !fault;
  }
}

function optionFault(
  list: GroupList,
  { name, salePrice }: AttrOption,
  options: readonly AttrOption[],
): string | undefined {
  const isAddOn = list === 'attrFeed';
  if (!name) return '选项名称不能为空';
  if (isAddOn && name.length > FEED_OPTION_NAME_MAX) {
    return `加料名称不超过${FEED_OPTION_NAME_MAX}个字`;
  }
  if (name.length > ATTR_OPTION_NAME_MAX) return `选项名称不超过${ATTR_OPTION_NAME_MAX}个字`;
  if (!validatePriceAtMostTwoDecimals(salePrice)) return '商品售价为最多2位小数正数';
  const twice = findDuplicatesItem(options.map((option) => option.name));
  if (!twice) return undefined;
  return isAddOn ? repeatedAddOn(twice) : `属性选项「${twice}」重复`;
}
