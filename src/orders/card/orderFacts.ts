import type { OrderItem } from '../orderItem';
import type { OrderLine } from './OrderLines';

/** Who eats at the shop, when, and by which number they are called. */
export function dineInFacts({ user, arrival, markCode }: OrderItem): OrderLine[] {
  const isNow = !arrival || arrival === '0';
  return [
    { name: '用户', value: user },
    { name: '就餐', value: isNow ? '立即就餐' : arrival },
    ...lineIfAny('堂食取餐码', markCode, 'blue'),
  ];
}

/** To whom the meal goes, when, and where. */
export function takeoutFacts({ user, arrival, address }: OrderItem): OrderLine[] {
  return [
    { name: '用户', value: user },
    ...lineIfAny('送达', arrival),
    ...lineIfAny('地址', address),
  ];
}

function lineIfAny(name: string, value?: string, look?: OrderLine['look']): OrderLine[] {
  return value ? [{ name, value, look }] : [];
}
