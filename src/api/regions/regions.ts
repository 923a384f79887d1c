import type { ApiResult } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { apiGet } from '../../net/requests';
import { send } from '../../net/sender';
import { percentEncode } from '../../util/percentEncode';
import { listIn } from '../listIn';
import { readAnswer } from '../outcome';
import { filledText, listOf, recordReader, text, trimmedText } from '../read';
import type { ApiRecord } from '../values';

/** A province with its cities, a city with its districts, or a district. */
export interface DistrictTreeNode {
  id?: string;
  label: string;
  lng?: string;
  lat?: string;
  /** A district has none. */
  children?: DistrictTreeNode[];
}

/** The tree that holds the whole country. */
export const DISTINCT_TREE_TYPE_NATIONAL = '1';

/** The provinces with all that lies in them. */
export async function getDistrictTree(
  type = DISTINCT_TREE_TYPE_NATIONAL,
): Promise<ApiResult<DistrictTreeNode[]>> {
  const answer = await apiGet('pub_base', PATHS.distinctTree, { type });
  return readAnswer(answer, (payload) => listIn(payload, TREE_NAMES).map(readProvince));
}

/** The regions right below one. */
export async function getAreaList(parentId: string): Promise<ApiResult<AreaItem[]>> {
  const query = `?parentId=${percentEncode(parentId)}`;
  const answer = await send(() => ({ url: DOMAINS.pub_base + PATHS.areaChoose + query }));
  return readAnswer(answer, (payload) => listIn(payload, AREA_NAMES).map(readArea));
}

/** A region as a list of regions shows it. */
export type AreaItem = ReturnType<typeof readArea>;

const readArea = recordReader({
  areaId: text('areaId', 'id', 'code', 'regionId', 'areaCode'),
  name: filledText('name', 'areaName', 'regionName', 'title', 'label', 'text'),
});

const node = {
  id: (row: ApiRecord) => idText(row) || undefined,
  label: (row: ApiRecord) => labelText(row) ?? '',
  lng: text('lng', 'longitude'),
  lat: text('lat', 'latitude'),
};
const idText = trimmedText('id', 'areaId', 'code');
const labelText = trimmedText('label', 'name', 'areaName', 'title');

const readDistrict = recordReader(node);
const readCity = recordReader({
  ...node,
  children: childrenIn(readDistrict, 'children', 'childList', 'areas'),
});
const readProvince = recordReader({
  ...node,
  children: childrenIn(readCity, 'children', 'childList', 'cities'),
});

function childrenIn<Node>(read: (row: unknown) => Node, ...names: string[]) {
  const list = listOf(read, ...names);
  return (row: ApiRecord) => list(row) ?? [];
}

const TREE_NAMES = ['list', 'data', 'rows', 'records', 'tree', 'provinces', 'cities', 'value'];
const AREA_NAMES = ['list', 'rows', 'records', 'children', 'areas', 'data'];
