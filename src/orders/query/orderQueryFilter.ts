import type { OrderListFilter, OrderStatusOption } from '../../api/orders/orders';
import { toCompactDay } from '../../util/days';
import { leadingInt } from '../../util/numbers';
import { digitsOnly, textOf } from '../../util/text';
import { typedDigits, typedMobile } from '../../util/typed';

/** What a merchant looks for on the query page. */
export interface OrderQueryFilter {
  orderNo: string;
  phone: string;
  /** 0 with the description "全部" stands for all. */
  status: number;
  statusDesc: string;
  type: OrderQueryType;
  /** "YYYY-MM-DD"; empty stands for today. */
  orderDate: string;
}

/** The service's codes for a query; in the orders themselves 1 is self-pickup. */
const TYPE_CODES = { 全部: 0, 外送订单: 1, 自提订单: 2, 堂食订单: 3 } as const;

export type OrderQueryType = keyof typeof TYPE_CODES;

const ALL = '全部';
const ALL_STATUSES = '__all__';

/** Stands in until the service has told its own. */
const USUAL_STATUSES: OrderStatusOption[] = [
  { status: 1001, statusDescription: '待出餐' },
  { status: 2001, statusDescription: '待配送' },
  { status: 2002, statusDescription: '已完成' },
  { status: 1, statusDescription: '退款中' },
  { status: 2, statusDescription: '退款完成' },
];

export const ALL_OF_TODAY: OrderQueryFilter = {
  orderNo: '',
  phone: '',
  status: 0,
  statusDesc: ALL,
  type: ALL,
  orderDate: '',
};

/** The filter as the service takes it. An order number or a phone is looked for on every day. */
export function orderQueryRequest(filter: OrderQueryFilter): OrderListFilter {
  const { orderNo, phone, status, statusDesc, type, orderDate } = filter;
  return {
    status: statusDesc === ALL ? 0 : status,
    is_pick_up: TYPE_CODES[type],
    order_id: orderNo || undefined,
    tel: phone || undefined,
    order_date:
      orderNo || phone
        ? undefined
        : (toOrderQueryDateApiParam(orderDate) ?? toCompactDay(new Date())),
  };
}

export function toOrderQueryDateApiParam(day: string): string | undefined {
  const compact = day.trim().replaceAll('-', '').slice(0, 8);
  return compact.length === 8 ? compact : undefined;
}

/** What the form takes of an order number that was typed. */
export const typedOrderNo = (text: string) => typedDigits(text).slice(0, 32);
/** The same for a phone. A pasted number may begin with that of the country. */
export const typedPhone = (text: string) => digitsOnly(typedMobile(text)).slice(0, 11);

export interface PickerOption {
  label: string;
  value: string;
}

export function getPickerOptions(
  kind: 'type' | 'status',
  statuses: OrderStatusOption[],
): PickerOption[] {
  if (kind === 'type') return Object.keys(TYPE_CODES).map((type) => ({ label: type, value: type }));
  const known = statuses.length > 0 ? statuses : USUAL_STATUSES;
  return [
    { label: ALL, value: ALL_STATUSES },
    ...known.map(({ status, statusDescription }) => ({
      label: statusDescription || textOf(status),
      value: textOf(status),
    })),
  ];
}

export function pickedStatus({ status, statusDesc }: OrderQueryFilter): string {
  return statusDesc === ALL ? ALL_STATUSES : String(status);
}

export function withStatus({ label, value }: PickerOption) {
  return value === ALL_STATUSES
    ? { status: 0, statusDesc: ALL }
    : { status: leadingInt(value) ?? 0, statusDesc: label };
}
