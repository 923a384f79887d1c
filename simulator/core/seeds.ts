import type { Account } from './account';
import type { Shop } from './shop';

export const SEEDED_PASSWORD = 'abc123';

export const SCHOOL = { schoolId: 3307, schoolName: '江城理工大学' };

/** It lies in a city without districts. */
export const FOREST_SCHOOL = { schoolId: 3352, schoolName: '神农架林业学院' };

export function seededShops(): Shop[] {
  const chain = {
    ...SCHOOL,
    businessCode: '10005',
    groveKeeper: false,
    serviceProvider: false,
    market: false,
    deliveryType: '1',
    commercialId: 50218,
    commercialName: '江城老陈家餐饮管理有限公司',
    category: '麻辣香锅',
    isOpen: true,
    hasPickupScreen: true,
    hasAgreement: true,
    isNew: false,
  } as const satisfies Partial<Shop>;

  const begun = {
    ...chain,
    ...FOREST_SCHOOL,
    commercialId: 50283,
    commercialName: '林小雨',
    category: '',
    hasPickupScreen: false,
    hasAgreement: false,
    isNew: true,
    serviceTel: '13800138005',
    announcement: '',
    introduction: '',
    printer: undefined,
  } as const satisfies Partial<Shop>;

  return [
    {
      ...chain,
      id: 1068231,
      name: '老陈家麻辣香锅（东区食堂店）',
      address: '东区第二食堂一层 12 号档口',
      serviceTel: '13800138000',
      announcement: '午高峰出餐约 15 分钟，备注忌口请写在最前面，谢谢同学们！',
      introduction: '现炒现做，食材每日清晨到店。微辣、中辣、特辣可选。',
      printer: {
        brandId: 2,
        brandName: '飞印云打印',
        machineNo: '922503187',
        machineKey: 'k7d2p9xa',
        copies: 2,
        remarkLength: 40,
      },
    },
    {
      ...chain,
      id: 1068232,
      name: '老陈家盖浇饭（西门店）',
      hasAgreement: false,
      category: '盖浇饭',
      address: '西门商业街 6 栋 103 室',
      serviceTel: '027-87540162',
      announcement: '满 20 元免配送费，晚上营业到 21:30。',
      introduction: '大份米饭免费加，学生价套餐每天换菜。',
      printer: { brandId: 1, brandName: '佳联打印机', sn: '316500284917', copies: 1 },
    },
    {
      ...chain,
      id: 1068310,
      hasPickupScreen: false,
      name: '川味小炒（第一食堂）',
      businessCode: '10001',
      commercialId: 50231,
      commercialName: '江城理工大学后勤集团',
      category: '快餐便当',
      address: '第一食堂二层 3 号窗口',
      serviceTel: '13800138001',
      announcement: '回锅肉、宫保鸡丁每天限量，先到先得。',
      introduction: '食堂里的家常川菜。',
      printer: undefined,
    },
    {
      ...chain,
      id: 1068402,
      hasPickupScreen: false,
      name: '12 栋守苑人小站',
      businessCode: '30001',
      groveKeeper: true,
      commercialId: 50244,
      commercialName: '周晓敏',
      category: '零食饮料',
      address: '学生公寓 12 栋 108 室',
      serviceTel: '13800138002',
      announcement: '楼内送货上门，熄灯前最后一单 22:45。',
      introduction: '泡面、饮料、日用品，下楼都不用。',
      printer: undefined,
    },
    {
      ...chain,
      id: 1068455,
      name: '鲜果时光（服务商直营）',
      businessCode: '10006',
      serviceProvider: true,
      deliveryType: '0',
      commercialId: 50260,
      commercialName: '江城联达校园服务有限公司',
      category: '水果鲜切',
      address: '北区生活广场 2 层 206',
      serviceTel: '13800138003',
      announcement: '鲜切水果当天现做，坏果包赔。',
      introduction: '服务全校六个食堂的水果供应。',
      printer: undefined,
    },
    {
      ...chain,
      id: 1068517,
      name: '同窗便利超市',
      market: true,
      commercialId: 50277,
      commercialName: '江城同窗商贸有限公司',
      category: '便利超市',
      address: '南区宿舍 5 栋底商',
      serviceTel: '13800138004',
      announcement: '冰柜已上新，第二件半价以店内价签为准。',
      introduction: '日用百货、零食饮料，一站买齐。',
      printer: undefined,
    },
    {
      ...begun,
      id: 1068560,
      name: '林间小灶',
      address: '学生食堂一层 6 号窗口',
    },
    {
      ...begun,
      id: 1068561,
      name: '3 栋守苑人小站',
      businessCode: '30001',
      groveKeeper: true,
      address: '学生公寓 3 栋 101 室',
    },
    {
      ...chain,
      id: 1068603,
      name: '小满早餐铺',
      commercialId: 50291,
      commercialName: '许小满',
      category: '早餐',
      isOpen: false,
      isNew: true,
      address: '东区第三食堂门口 2 号亭',
      serviceTel: '13800138015',
      announcement: '',
      introduction: '',
      printer: undefined,
    },
    {
      ...chain,
      id: 1068604,
      name: '高家烤冷面',
      commercialId: 50292,
      commercialName: '高远',
      category: '',
      isOpen: false,
      isNew: true,
      address: '东区第三食堂一层',
      serviceTel: '13800138014',
      announcement: '',
      introduction: '',
      printer: undefined,
    },
  ];
}

export function seededAccounts(): Account[] {
  const owners = [
    person(
      '13800138000',
      '陈国强',
      '店主，两家连锁店（发验证码前要滑块验证）',
      [1068231, 1068232],
      'slide',
    ),
    person('13800138001', '刘芳', '食堂档口（发验证码前要图形验证）', [1068310], 'picture'),
    person('13800138002', '周晓敏', '守苑人', [1068402]),
    person('13800138003', '赵立新', '服务商', [1068455]),
    person('13800138004', '孙佳怡', '便利超市', [1068517]),
    person('13800138005', '林小雨', '新店主，也是守苑人，还没有提交过任何资料', [1068560, 1068561]),
  ];
  const applicants = [
    person('13800138010', '吴桐', '申请开店：主体信息'),
    person('13800138011', '郑海燕', '申请开店：门店信息'),
    person('13800138012', '马腾飞', '申请开店：资质'),
    person('13800138013', '何静', '申请开店：审核中'),
    person('13800138014', '高远', '申请开店：待实名', [1068604]),
    person('13800138015', '许小满', '申请开店：已入驻，店铺待完善', [1068603]),
    person('13800138016', '罗大伟', '申请开店：审核未通过'),
    person('13800138017', '钱晚来', '申请开店：待实名，首次装修时才有店铺'),
    person('13800138018', '方未', '既没有店铺，也没有申请'),
  ];
  return [...owners, ...applicants].map((each, index) => ({ ...each, id: 20031840 + index }));
}

function person(
  mobile: string,
  name: string,
  role: string,
  shopIds: number[] = [],
  smsGuard: Account['smsGuard'] = 'none',
): Omit<Account, 'id'> {
  return { mobile, password: SEEDED_PASSWORD, name, role, shopIds, smsGuard };
}
