import type { ImageKey } from '../../ui/images';
import type { OperationAccount } from '../operationAccount';

/** A cell of the tool grid. */
export interface OperationToolEntry {
  name: string;
  icon: ImageKey;
}

export const OPERATION_BASE_TOOLS: readonly OperationToolEntry[] = [
  { name: '商品管理', icon: 'icon_shangpinguanli' },
  { name: '开店进度', icon: 'icon_dianpuguanli' },
  { name: '用户评价', icon: 'icon_yonghupingjia' },
  { name: '营业数据', icon: 'icon_yingyeshuju' },
  { name: '结算统计', icon: 'icon_jiesuantongji' },
  { name: '我的活动', icon: 'icon_cuxiaoguanli' },
  { name: '平台活动', icon: 'icon_huodongbaoming' },
  { name: '商品派发', icon: 'icon_jiajiagou' },
  { name: '订单核销', icon: 'qiv_check_order_icon' },
  { name: '店铺推广', icon: 'icon_shopGif' },
  { name: '商家保险', icon: 'app_icon_baoxian' },
  { name: '一键推广', icon: 'icon_shangpinguanli' },
];

const TABLE_CODES: OperationToolEntry = { name: '扫码点餐', icon: 'qiv_scan_order_icon' };
const PICKUP_SCREEN: OperationToolEntry = { name: '取餐大屏', icon: 'icon_big_screen' };

/** The tools for this shop: those that everybody has, and those of its kind of shop. */
export function operationToolsOf(
  { hasTableCodes, hasPickupScreen }: Pick<OperationAccount, 'hasTableCodes' | 'hasPickupScreen'>,
  isPromotionHidden: boolean,
): OperationToolEntry[] {
  return OPERATION_BASE_TOOLS.flatMap((tool) => {
    switch (tool.name) {
      case '订单核销':
        return hasTableCodes ? [tool, TABLE_CODES] : [tool];
      case '店铺推广':
        return isPromotionHidden ? [] : [tool];
      case '一键推广':
        return hasPickupScreen ? [PICKUP_SCREEN, tool] : [tool];
      default:
        return [tool];
    }
  });
}
