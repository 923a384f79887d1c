import gcoord from 'gcoord';

export interface Place {
  name: string;
  address: string;
  latitude: number;
  longitude: number;
}

/** What can be found on the map: the campus of the seeded shops, its surroundings, and other cities. */
export const PLACES: readonly Place[] = [
  place('江城理工大学', '江城市洪山区珞喻路 1037 号', 30.5126, 114.4052),
  place('东区第二食堂', '江城市洪山区江城理工大学东区', 30.5141, 114.4105),
  place('东区第三食堂', '江城市洪山区江城理工大学东区', 30.5163, 114.4138),
  place('第一食堂', '江城市洪山区江城理工大学中区', 30.5103, 114.4021),
  place('西门商业街', '江城市洪山区江城理工大学西门外', 30.5109, 114.3962),
  place('北区生活广场', '江城市洪山区江城理工大学北区', 30.5187, 114.4061),
  place('学生公寓 12 栋', '江城市洪山区江城理工大学南区', 30.5078, 114.4083),
  place('光谷广场', '江城市洪山区珞喻路 889 号', 30.5064, 114.3987),
  place('东湖绿道', '江城市武昌区东湖风景区', 30.5523, 114.3799),
  place('江城站', '江城市洪山区白云路', 30.6071, 114.4243),
  place('人民广场', '上海市黄浦区人民大道 120 号', 31.2304, 121.4737),
  place('五角场', '上海市杨浦区邯郸路 600 号', 31.2989, 121.5146),
  place('体育西路', '广州市天河区体育西路 191 号', 23.1301, 113.3214),
  place('深圳湾公园', '深圳市南山区滨海大道', 22.5196, 113.9536),
];

export function findPlaces(words: string): Place[] {
  const parts = words.split(/\s+/).filter(Boolean);
  return PLACES.filter(({ name, address }) =>
    parts.every((part) => `${address}${name}`.includes(part)),
  );
}

/** Where a map of the world has a place: it is measured otherwise than one of China. */
export function placeInWorld(known: Place): Place {
  const degrees = [known.longitude, known.latitude] as [number, number];
  const [longitude, latitude] = gcoord.transform(degrees, gcoord.GCJ02, gcoord.WGS84);
  return { ...known, longitude, latitude };
}

function place(name: string, address: string, latitude: number, longitude: number): Place {
  return { name, address, latitude, longitude };
}
