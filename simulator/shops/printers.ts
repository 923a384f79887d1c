import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { World } from '../core/world';
import { PRINTER_BRANDS } from './printerBrands';

const merchant = service('user_merchant', { access: 'token' });
const orders = service('order_oc');

/** The models of printers, and the printer that stands in a shop. */
export const printerOperations = [
  // Who opens a shop chooses a printer before they have a login.
  merchant.get('/pub/shop/getConst', ({ origin }) => ({ brand_list: brandList(origin) }), {
    access: 'open',
  }),

  merchant.get('/pub/printer/list', ({ shop }) =>
    shop?.printer
      ? [{ printer_id: shop.printer.brandId, printer_name: shop.printer.brandName }]
      : [],
  ),

  orders.post('/supplier/selfTest/Printer/v2', (call) => {
    const { field } = call;
    const brand = PRINTER_BRANDS.find(({ id }) => String(id) === field('brand_id'));
    if (!brand || !field('machine_no')) throw new Refusal('打印机信息有误，请核对机身编号');
    const printer = printerOf(call);
    if (!printer.isOnline) throw new Refusal('打印机离线，请检查电源和网络');
    printer.testPrints += 1;
  }),
];

function brandList(origin: string) {
  return PRINTER_BRANDS.map(({ id, name, ...asked }) => ({
    brand_id: id,
    brand_name: name,
    need_key: '0',
    image: `${origin}/h5/pictures/printer-${COLOURS[id]}.png?w=640&h=320`,
    ...asked,
  }));
}

const COLOURS = { 1: '1971c2', 2: '2b8a3e', 3: 'e8590c', 4: 'c2255c' };

export const printerOf = perShop(() => ({ isOnline: true, testPrints: 0 }));

/** Somebody pulls the printer's plug, or puts it back. */
export function plugPrinter(
  world: World,
  { isOnline, shopId }: { isOnline: boolean; shopId?: number },
): void {
  if (typeof isOnline !== 'boolean') throw new Error('Say whether the printer is online.');
  printerOf(world.at(shopId)).isOnline = isOnline;
}
