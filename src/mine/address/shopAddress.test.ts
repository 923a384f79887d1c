import { storefrontOf } from '../../../simulator/shops/storefront';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { getAccountInfo } from '../../api/accounts/account';
import { getDistrictTree } from '../../api/regions/regions';
import { PATHS } from '../../net/paths';
import { createShopAddress } from './shopAddress';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

async function opened() {
  const { data: shop } = await getAccountInfo();
  if (!shop) throw new Error('The account did not come.');
  return { shop, address: createShopAddress(shop) };
}

/** The way down to a district, by the names. */
async function pathTo(...names: string[]) {
  let regions = (await getDistrictTree()).data ?? [];
  return names.map((name) => {
    const found = regions.find(({ label }) => label === name);
    if (!found) throw new Error(`There is no ${name}.`);
    regions = found.children ?? [];
    return found;
  });
}

test('a district brings its coordinates, and the whole address is stored', async () => {
  const { address } = await opened();
  address.chooseRegion(await pathTo('上海市', '市辖区'));
  expect(address.store.getState().region[0]?.name).toBe('湖北省');
  address.chooseRegion(await pathTo('上海市', '市辖区', '徐汇区'));
  address.change({ address: ' 天钥桥路 1 号 ' });
  await address.save(jest.fn());
  expect(tips()).toEqual(['保存成功']);
  expect(simulator.world.at().shop.address).toBe('天钥桥路 1 号');
  expect(storefrontOf(simulator.world.at())).toMatchObject({
    region: { city: '市辖区', city_id: '310100', district_id: '310104' },
    longitude: '121.436',
    latitude: '31.188',
  });

  address.chooseRegion(await pathTo('湖北省', '江城市', '东湖新技术开发区'));
  const { region, longitude } = address.store.getState();
  expect([region[2]?.id, longitude]).toEqual(['420118', '121.436']);
});

test('a shop in a city without districts needs none', async () => {
  const { shop } = await opened();
  const region = { province_id: '440000', province: '广东省', city_id: '441900', city: '东莞市' };
  const address = createShopAddress({ ...shop, ...region, district_id: '', district: '' });
  address.change({ address: '松山湖 2 号' });
  await address.save(jest.fn());
  expect(tips()).toEqual(['保存成功']);
  address.chooseRegion([
    { id: '440000', label: '广东省' },
    { id: '442000', label: '中山市' },
  ]);
  expect(address.store.getState().region[1]?.name).toBe('中山市');
});

test('an address with holes is not sent', async () => {
  const { address } = await opened();
  const save = () => address.save(jest.fn());
  address.change({ longitude: '114,35' });
  await save();
  address.change({ longitude: ' ' });
  await save();
  address.change({ address: ' ' });
  await save();
  address.change({ region: [] });
  await save();
  expect(tips()).toEqual([
    '请输入正确的经纬度',
    '缺少经纬度，请先在商户后台维护门店坐标或使用原生客户端地图选点',
    '请填写详细地址',
    '请选择省市区',
  ]);
  expect(simulator.log.some(({ path }) => path === PATHS.commercialSetting)).toBe(false);
});
