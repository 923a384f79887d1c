import type { AccountInfo } from '../../api/accounts/accountInfo';
import type { DistrictTreeNode } from '../../api/regions/regions';
import { commercialSetting } from '../../api/shop/commercialSetting';
import { account } from '../../shop/account';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createPrefilledForm } from '../../ui/forms/prefilledForm';

type AddressForm = ReturnType<typeof addressOf>;

/** Names the save for `useActing`. */
export const ADDRESS = 'shop address';

/** Where a shop lies, while it is being changed. */
export function createShopAddress(shop: AccountInfo) {
  const { store, change, fill } = createPrefilledForm(addressOf(shop));

  return {
    store,
    change,
    fill: (newest: AccountInfo) => fill(addressOf(newest)),

    /** Only a whole choice counts, down to the district. */
    chooseRegion([province, city, district]: readonly DistrictTreeNode[]): void {
      if (!province || !city || !district) return;
      const { lng: longitude, lat: latitude } = district;
      change({
        province_id: province.id ?? '',
        city_id: city.id ?? '',
        district_id: district.id ?? '',
        province: province.label,
        city: city.label,
        district: district.label,
        ...(longitude && latitude && { longitude, latitude }),
      });
    },

    /** Calls back once the merchant has read that the address is stored. */
    async save(onSaved: () => void): Promise<void> {
      const form = store.getState();
      await act({
        on: ADDRESS,
        fault: complaintOf(form),
        send: () => commercialSetting({ shop_base: fieldsOf(form) }),
        refused: '保存失败',
        onDone: () => showTip('成功', '保存成功', onSaved),
        reload: account.load,
      });
    },
  };
}

function addressOf(shop: AccountInfo) {
  return {
    province_id: shop.province_id ?? '',
    city_id: shop.city_id ?? '',
    district_id: shop.district_id ?? '',
    province: shop.province ?? '',
    city: shop.city ?? '',
    district: shop.district ?? shop.district_name ?? '',
    address: shop.address ?? '',
    longitude: shop.longitude ?? '',
    latitude: shop.latitude ?? '',
  };
}

function complaintOf(form: AddressForm): string | undefined {
  if (!form.province_id || !form.city_id || !form.district_id) return '请选择省市区';
  if (!form.address.trim()) return '请填写详细地址';
  if (!form.longitude.trim() || !form.latitude.trim()) {
    return '缺少经纬度，请先在商户后台维护门店坐标或使用原生客户端地图选点';
  }
  return undefined;
}

/** The service reads the city under a name of its own. */
function fieldsOf({ city_id, ...form }: AddressForm) {
  return {
    address: form.address.trim(),
    province_id: form.province_id,
    cy_id: city_id,
    district_id: form.district_id,
    province: form.province,
    city: form.city,
    district: form.district,
    longitude: form.longitude.trim(),
    latitude: form.latitude.trim(),
  };
}
