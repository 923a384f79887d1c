/** The receipt printers that the order service can drive. */
export const PRINTER_BRANDS = [
  { id: 1, name: '佳联打印机' },
  { id: 2, name: '飞印云打印' },
  { id: 3, name: '易联云打印' },
  { id: 4, name: '芯烨云打印' },
] as const;
