import { SCHOOL } from '../core/seeds';
import type { Application } from './application';

export function seededApplications(): Application[] {
  const entity = { type: 2, school_id: SCHOOL.schoolId, school_name: SCHOOL.schoolName };
  const store = (shopName: string, contact: string) => ({
    ...entity,
    shop_name: shopName,
    contact_name: contact,
    address: '东区第三食堂一层',
  });
  return [
    { id: 7101, mobile: '13800138010', stage: 0, saved: {}, tasksDone: [] },
    { id: 7102, mobile: '13800138011', stage: 1, saved: entity, tasksDone: [] },
    {
      id: 7103,
      mobile: '13800138012',
      stage: 2,
      saved: store('腾飞牛肉粉', '马腾飞'),
      tasksDone: [],
    },
    {
      id: 7104,
      mobile: '13800138013',
      stage: 3,
      saved: store('静静奶茶', '何静'),
      tasksDone: [],
    },
    {
      id: 7105,
      mobile: '13800138014',
      stage: 4,
      auditStatus: 1,
      saved: store('高家烤冷面', '高远'),
      tasksDone: [],
    },
    {
      id: 7106,
      mobile: '13800138015',
      stage: 5,
      auditStatus: 1,
      saved: store('小满早餐铺', '许小满'),
      shopId: 1068603,
      tasksDone: ['apply', 'decorate'],
    },
    {
      id: 7107,
      mobile: '13800138016',
      stage: 3,
      auditStatus: 2,
      reason: '食品经营许可证照片模糊，看不清有效期，请重新上传。',
      saved: store('大伟烧烤', '罗大伟'),
      tasksDone: [],
    },
  ];
}
