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
  // A size that was added here may be there already: only the answer was lost.
  const added = withLines(typed, (line) => {
    const same = known.find(({ specification }) => specification === line.specification.trim());
    return line.saved || !same ? line : { ...line, key: same.key, saved: same.saved };
  });
  const codes = new Set(known.map(({ saved }) => saved?.skuCode));
  // One that is gone, but was changed here, is a new one.
  return withLines(layOver(now, opened, added, partKey), (line) =>
    codes.has(line.saved?.skuCode) ? line : { ...line, saved: undefined },
  );
}

/** Tells the parts of a dish apart: a size by its code, and what has none by its name. */
const partKey: RowKey = ({ saved, specification, attributeTypeName, name }) =>
  (saved as SpecLine['saved'])?.skuCode ??
  textOf(specification ?? attributeTypeName ?? name).trim();

function withLines(goods: GoodsFormValues, change: (line: SpecLine) => SpecLine): GoodsFormValues {
  const { specs } = goods;
  return { ...goods, specs: { ...specs, specLines: specs.specLines.map(change) } };
}
