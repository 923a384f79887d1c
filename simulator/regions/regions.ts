import { readPlain } from '../core/envelope';
import { service } from '../core/service';

const { get } = service('pub_base');

/** Provinces, cities and districts. A few are incomplete, as in the real tree. */
export const regionOperations = [
  get('/pub/school/distinctTree', () => TREE, { access: 'token' }),

  get(
    '/v1/app/user/address/area',
    ({ field }) => {
      const parent = field('parentId');
      const below = parent ? regionBelow(TREE, parent) : TREE;
      return below.map(({ id, label }) => ({ areaId: id, name: label }));
    },
    { access: 'open', read: readPlain },
  ),
];

interface Region {
  id: string;
  label: string;
  lng?: string;
  lat?: string;
  children?: Region[];
}

const TREE: Region[] = [
  region('420000', '湖北省', [
    region('420100', '江城市', [
      place('420111', '洪山区', '114.343', '30.500'),
      place('420106', '武昌区', '114.316', '30.554'),
      place('420102', '江岸区', '114.309', '30.600'),
      region('420118', '东湖新技术开发区'),
    ]),
    region('420500', '宜昌市', [place('420502', '西陵区', '111.285', '30.710')]),
    region('429021', '神农架林区', []),
  ]),
  region('310000', '上海市', [
    region('310100', '市辖区', [
      place('310115', '浦东新区', '121.544', '31.221'),
      place('310104', '徐汇区', '121.436', '31.188'),
    ]),
  ]),
  region('440000', '广东省', [
    region('440100', '广州市', [place('440106', '天河区', '113.361', '23.124')]),
    region('440300', '深圳市', [place('440305', '南山区', '113.930', '22.533')]),
  ]),
  region('810000', '香港特别行政区', []),
];

function region(id: string, label: string, children?: Region[]): Region {
  return { id, label, ...(children && { children }) };
}

function place(id: string, label: string, lng: string, lat: string): Region {
  return { id, label, lng, lat };
}

function regionBelow(regions: readonly Region[], id: string): Region[] {
  for (const each of regions) {
    if (each.id === id) return each.children ?? [];
    const below = regionBelow(each.children ?? [], id);
    if (below.length > 0) return below;
  }
  return [];
}
