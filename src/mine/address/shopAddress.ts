import { createStore } from 'zustand/vanilla';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import type { DistrictTreeNode } from '../../api/regions/regions';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { saveAccount } from '../../shop/editAccount';
import { showTip } from '../../ui/dialogs';
import { changesSince } from '../../util/changesSince';
import { layTogether } from '../../util/layOver';
import { typedDegrees, typedWords, unlessSame } from '../../util/typed';
import { wording } from '../../util/wording';

interface ShopAddress {
  /** The province, the city and the district, which a few cities don't have. They are chosen together. */
  region: readonly Region[];
  address: string;
  longitude: string;
  latitude: string;
}

interface Region {
  id: string;
  name: string;
}

/** Names the save for `useActing`. */
export const ADDRESS = 'shop address';

/** Where a shop lies, while it is being changed. */
export function createShopAddress(shop: AccountInfo) {
  const opened = addressOf(shop);
  const store = createStore(() => opened);
  const changes = changesSince(opened, layTogether('longitude', 'latitude'));

  return {
    store,
    change: (fields: Partial<ShopAddress>) => store.setState(fields),

    /** Only a whole choice counts, down to the district where there is one. */
    chooseRegion(path: readonly DistrictTreeNode[]): void {
      const [province, city, district] = path;
      if (!city || (!district && city.children?.length)) return;
      const { lng: longitude, lat: latitude } = district ?? city;
      store.setState({
        region: [province, city, district].map((each) => ({
          id: each?.id ?? '',
          name: each?.label ?? '',
        })),
        ...(longitude && latitude && { longitude, latitude }),
      });
    },

    /** Calls back once the merchant has read that the address is stored. */
    async save(onSaved: () => void): Promise<void> {
      const form = store.getState();
      const degrees = (name: 'longitude' | 'latitude') =>
        unlessSame(form[name], opened[name], typedDegrees);
      const longitude = degrees('longitude') ?? '';
      const latitude = degrees('latitude') ?? '';
      await saveAccount({
        on: ADDRESS,
        about: '门店地址',
        fault: faultOf(form) ?? (longitude && latitude ? undefined : '请输入正确的经纬度'),
        partOf: addressOf,
        changes,
        typed: {
          ...form,
          address: unlessSame(form.address, opened.address, typedWords),
          longitude,
          latitude,
        },
        send: (address) => commercialSetting({ shop_base: fieldsOf(address) }),
        toAccount({ region: [province, city, district], ...place }) {
          return {
            ...place,
            province_id: province?.id,
            city_id: city?.id,
            district_id: district?.id,
            province: province?.name,
            city: city?.name,
            district: district?.name,
          };
        },
        onSaved: () => showTip('成功', '保存成功', onSaved),
      });
    },
  };
}

function addressOf(shop: AccountInfo): ShopAddress {
  return {
    region: [
      { id: shop.province_id ?? '', name: shop.province ?? '' },
      { id: shop.city_id ?? '', name: shop.city ?? '' },
      { id: shop.district_id ?? '', name: shop.district ?? shop.district_name ?? '' },
    ],
    address: shop.address ?? '',
    longitude: shop.longitude ?? '',
    latitude: shop.latitude ?? '',
  };
}

function faultOf({ region, address, longitude, latitude }: ShopAddress): string | undefined {
  const [province, city, district] = region;
  if (!province?.id || !city?.id || (district?.name && !district.id)) return '请选择省市区';
  if (!address.trim()) return '请填写详细地址';
  if (longitude.trim() && latitude.trim()) return undefined;
  return wording(
    '缺少经纬度，请先在商户后台维护门店坐标或使用原生客户端地图选点',
    '请填写经度和纬度',
  );
}

/** The service reads the city under a name of its own. */
function fieldsOf({ region: [province, city, district], ...place }: ShopAddress) {
  return {
    ...place,
    province_id: province?.id ?? '',
    cy_id: city?.id ?? '',
    district_id: district?.id ?? '',
    province: province?.name ?? '',
    city: city?.name ?? '',
    district: district?.name ?? '',
  };
}
