import { layOver, type RowKey } from '../../util/layOver';
import { textOf } from '../../util/text';
import type { SpecLine } from '../editor/specLine';
import type { GoodsFormValues } from './goodsFormValues';

/**
 * Lays what was touched in the form of a dish over the dish as it is by now: what was sold, or changed on
 * another phone, stays.
 */
export function layGoods(
  now: GoodsFormValues,
  opened: GoodsFormValues,
  typed: GoodsFormValues,
): GoodsFormValues {
  const known = now.specs.specLines;
  const codes = new Set(known.map(codeOf));
  const goods = layOver(now, withCodes(opened, known), withCodes(typed, known), partKey);
  // A size that is gone, but was changed here, is a new one.
  return withLines(goods, (line) =>
    codes.has(codeOf(line)) ? line : { ...line, saved: undefined },
  );
}

/** A size that was added here may be there already, under its name: only the answer was lost. */
function withCodes(goods: GoodsFormValues, known: readonly SpecLine[]): GoodsFormValues {
  const taken = new Set(goods.specs.specLines.map(codeOf));
  const others = known.filter((line) => !taken.has(codeOf(line)));
  return withLines(goods, (line) => {
    const same = others.find(({ specification }) => specification === line.specification.trim());
    return line.saved || !same ? line : { ...line, key: same.key, saved: same.saved };
  });
}

/** Tells the parts of a dish apart: a size by its code, and what has none by its name. */
const partKey: RowKey = ({ saved, specification, attributeTypeName, name }) =>
  codeOf({ saved } as Pick<SpecLine, 'saved'>) ??
  textOf(specification ?? attributeTypeName ?? name).trim();

function codeOf({ saved }: Pick<SpecLine, 'saved'>): string | undefined {
  return saved?.skuCode;
}

function withLines(goods: GoodsFormValues, change: (line: SpecLine) => SpecLine): GoodsFormValues {
  const { specs } = goods;
  return { ...goods, specs: { ...specs, specLines: specs.specLines.map(change) } };
}
