import { SCHOOL } from '../core/seeds';
import type { World } from '../core/world';
import { type Application, OPENING_TASKS } from './application';

export function seededApplications(world: World): Application[] {
  const newOnes = newApplications();
  const mobiles = newOnes.map(({ mobile }) => mobile);
  // Some get their shop from the platform's staff, and never apply.
  const owners = world.accounts.filter(
    ({ mobile, shopIds: [shopId] }) =>
      !mobiles.includes(mobile) && world.shopOf(shopId)?.isNew === false,
  );
  return [
    ...newOnes,
    ...owners.map(({ id, mobile, name, shopIds: [shopId] }): Application => {
      const shop = world.shopOf(shopId);
      const saved = { ...handedIn(mobile, shop?.name ?? '', name), address: shop?.address };
      return { id, mobile, auditStatus: 1, saved, tasksDone: [...OPENING_TASKS] };
    }),
  ];
}

const entity = { type: 2, school_id: SCHOOL.schoolId, school_name: SCHOOL.schoolName };

function store(mobile: string, shop_name: string, contact_name: string) {
  return {
    ...entity,
    shop_name,
    contact_name,
    address: '东区第三食堂一层',
    service_tel: mobile,
    pic_list: JSON.stringify([picture('store')]),
  };
}

function handedIn(mobile: string, shopName: string, owner: string) {
  return { ...store(mobile, shopName, owner), ...qualifications(shopName, owner) };
}

function newApplications(): Application[] {
  return [
    { id: 7101, mobile: '13800138010', stage: 0, saved: {}, tasksDone: [] },
    { id: 7102, mobile: '13800138011', stage: 1, saved: { ...entity }, tasksDone: [] },
    {
      id: 7103,
      mobile: '13800138012',
      stage: 2,
      saved: store('13800138012', '腾飞牛肉粉', '马腾飞'),
      tasksDone: [],
    },
    {
      id: 7104,
      mobile: '13800138013',
      stage: 3,
      saved: handedIn('13800138013', '静静奶茶', '何静'),
      tasksDone: [],
    },
    {
      id: 7105,
      mobile: '13800138014',
      stage: 4,
      auditStatus: 1,
      saved: handedIn('13800138014', '高家烤冷面', '高远'),
      shopId: 1068604,
      tasksDone: ['apply'],
    },
    {
      id: 7106,
      mobile: '13800138015',
      stage: 5,
      auditStatus: 1,
      saved: handedIn('13800138015', '小满早餐铺', '许小满'),
      shopId: 1068603,
      tasksDone: ['apply'],
    },
    {
      id: 7107,
      mobile: '13800138016',
      stage: 3,
      auditStatus: 2,
      reason: '食品经营许可证照片模糊，看不清有效期，请重新上传。',
      saved: handedIn('13800138016', '大伟烧烤', '罗大伟'),
      tasksDone: [],
    },
    {
      id: 7108,
      mobile: '13800138017',
      stage: 4,
      auditStatus: 1,
      saved: handedIn('13800138017', '晚来粥铺', '钱晚来'),
      tasksDone: ['apply'],
    },
  ];
}

function qualifications(shopName: string, owner: string) {
  const business = {
    license: picture('file-badge'),
    is_long: 1,
    license_expire: '',
    license_status: '1',
    org_name: `江城市洪山区${shopName}店`,
    credit_code: '92420111MA4KX7QW2E',
    license_name: owner,
  };
  const food = {
    license_status: '0',
    org_name: shopName,
    credit_code: 'JY24201110098231',
    license_name: owner,
    food_license: picture('utensils'),
    is_food_long: 0,
    food_license_expire: '2031-06-30 00:00:00',
    food_license_status: '1',
  };
  const card = {
    cert_front_img: picture('id-card'),
    cert_back_img: picture('shield-check'),
    id_name: owner,
    id_num: '420111198606150038',
    id_begin_time: '2015-03-10',
    id_end_time: '2035-03-10',
  };
  return {
    license_list: JSON.stringify([business]),
    food_license_list: JSON.stringify([food]),
    cert_img_info: JSON.stringify(card),
  };
}

/** Drawn by the page host, at the address under which the simulator is reached. */
function picture(icon: string): string {
  return `{origin}/h5/pictures/${icon}-1971c2.png?w=640&h=400`;
}
