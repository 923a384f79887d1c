import { type Field, firstOf } from '../../api/read';
import { isApiRecord } from '../../api/values';
import { detailScalarString, isPlaceholderStatScalar } from '../kit/detailText';

export type Figure = Field<string | undefined>;

/** Finds a figure under any of its names, as the service wrote it. A dash or the like is none. */
export function statFigure(...names: string[]): Figure {
  return firstOf(
    (value) => (isPlaceholderStatScalar(value) ? undefined : detailScalarString(value)),
    ...names,
  );
}

/** The same, also one level down; but what stands on top, under whichever name, comes first. */
export function nestedFigure(nests: readonly string[], find: Figure): Figure {
  return (record) =>
    [record, ...nests.map((nest) => record[nest])]
      .filter(isApiRecord)
      .map(find)
      .find((figure) => figure !== undefined);
}
