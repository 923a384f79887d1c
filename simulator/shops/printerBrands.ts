/** The receipt printers that the order service can drive, and what each is asked for. */
export const PRINTER_BRANDS = [
  { id: 1, name: '佳联打印机', machine_label: '机身序列号' },
  { id: 2, name: '飞印云打印', machine_label: '终端编号', need_key: '1', secret_label: '终端密钥' },
  { id: 3, name: '易联云打印', need_key: '1', contact_label: '打印联数' },
  { id: 4, name: '芯烨云打印', need_key: '1', show_remark_limit: '0' },
] as const;
