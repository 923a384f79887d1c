/** The platform's people for its merchants. Two of them share a region; one has no chat. */
export const MANAGERS = [
  ['south', '南区商户', '陆晓舟', '南区业务经理', '13900139001', 'm3001'],
  ['south', '南区商户', '宋一鸣', '南区运营顾问', '13900139003', 'm3003'],
  ['north', '北区商户', '温嘉', '北区业务经理', '139-0013-9002'],
].map(([region_key, region_name, name, title, mobile, uid]) => ({
  ...{ region_key, region_name, name, title, mobile, uid },
  work_time: '周一至周六 09:00-20:00',
}));
