import { readAnswer } from '../../api/outcome';
import {
  getPrinterConst,
  type PrinterBrand,
  type PrinterFields,
  printerSave,
  printerTest,
} from '../../api/shop/printer';
import type { OrBlank } from '../../net/answer';
import { createLoad } from '../../records/load';
import { saveOver, type Wholes } from '../../records/saveOver';
import { readToEdit } from '../../records/underWay';
import { act } from '../../ui/act';
import { showOptions } from '../../ui/actionSheet';
import { mayReplace, showTip } from '../../ui/dialogs';
import { type Changes, changesSince } from '../../util/changesSince';
import { layTogether } from '../../util/layOver';
import { typedCode, unlessSame } from '../../util/typed';

/** The receipt printer of a shop as its form shows it: texts as they were typed. */
export interface PrinterForm {
  brandId: string;
  /** The name of the model. */
  brand: string;
  copies: string;
  machineNo: string;
  /** The printer's own key. */
  secret: string;
  /** Long remarks of a customer are cut on the receipt. */
  limitRemark: boolean;
  remarkLimit: string;
}

export const NO_MODEL = { brandId: '', brand: '请选择' };

/** What a model is asked for, each under its name. What is missing is not asked. */
export interface PrinterQuestions {
  copies?: string;
  machineNo?: string;
  secret?: string;
  remarkLimit: boolean;
}

/** What the pages that show the form do each in their own way. */
interface PrinterWays {
  /** The form as it opens, once the models are known. */
  begin: (brands: readonly PrinterBrand[]) => Promise<OrBlank<PrinterForm>>;
  /** The form after another model was chosen. */
  choose: (brand: PrinterBrand, form: PrinterForm) => PrinterForm | Promise<PrinterForm>;
  questionsOf: (brand?: PrinterBrand) => PrinterQuestions;
  /** The fewest characters to which a remark may be cut. */
  leastRemarkLimit?: number;
}

export interface PrinterData {
  brands: readonly PrinterBrand[];
  form: PrinterForm;
  /** The form as it was opened. */
  opened: PrinterForm;
  changes: Changes<PrinterForm>;
  wholes: Wholes<PrinterForm>;
}

export type PrinterSettings = ReturnType<typeof createPrinterSettings>;

/** Names the save and the test print for `useActing`. */
export const PRINTER = 'receipt printer';
export const TEST_PRINT = 'test print';

/** The receipt printer of a shop, while it is being set up. */
export function createPrinterSettings({
  begin,
  choose,
  questionsOf,
  leastRemarkLimit = 0,
}: PrinterWays) {
  // What was typed is set as what is known, so that no late answer takes its place.
  const { store, load, retry, set } = createLoad(() =>
    readToEdit(PRINTER, async (): Promise<OrBlank<PrinterData>> => {
      const brands = await getPrinterConst();
      if (!brands.success) return brands;
      return readAnswer(await begin(brands.data), (form) => ({
        brands: brands.data,
        form,
        opened: form,
        changes: changesSince(form, layPrinterOver),
        wholes: { name: '打印机', of: printerIn, known: [form] },
      }));
    }),
  );

  return { store, load, retry, change, chooseBrand, questionsOf, test, save };

  function change(fields: Partial<PrinterForm>): void {
    const { data } = store.getState();
    if (data) set({ ...data, form: { ...data.form, ...fields } });
  }

  function chooseBrand(): void {
    const { brands = [] } = store.getState().data ?? {};
    if (brands.length === 0) {
      showTip('提示', '暂无打印机型号，请稍后重试');
      return;
    }
    const options = brands.map((brand) => ({
      label: brand.brand_name ?? brand.brand_id ?? '',
      onPress: () => take(brand),
    }));
    showOptions('选择打印机型号', options);
  }

  async function take(brand: PrinterBrand): Promise<void> {
    const { data } = store.getState();
    if (data) change(await choose(brand, data.form));
    // What the model is asked for may have changed since the page was opened.
    const brands = await getPrinterConst();
    const now = store.getState().data;
    if (now && brands.data?.length) set({ ...now, brands: brands.data });
  }

  async function test(): Promise<void> {
    const { data } = store.getState();
    if (!data) return;
    const { remark_length: _, ...reached } = fieldsOf(typedForm(data));
    await act({
      on: TEST_PRINT,
      fault: faultIn(data),
      send: () => printerTest(reached),
      refused: '打印测试失败',
      unsure: '网络异常，可能已打印，请先查看打印机',
      onDone: () => showTip('打印测试', '测试打印已发送，请检查打印机状态'),
    });
  }

  /** Whether the printer is stored now. */
  async function save(onSaved?: (form: PrinterForm) => void): Promise<boolean> {
    const { data } = store.getState();
    if (!data) return false;
    const typed = typedForm(data);
    return act<PrinterForm>({
      on: PRINTER,
      about: '打印机',
      fault: faultIn(data),
      send: () =>
        saveOver({
          read: () => begin(data.brands),
          changes: data.changes,
          typed,
          wholes: data.wholes,
          mayReplace,
          send: (form) => printerSave(fieldsOf(form)),
        }),
      refused: '保存失败',
      done: '保存成功',
      onDone: (form = typed) => onSaved?.(form),
    });
  }

  function faultIn(data: PrinterData): string | undefined {
    return faultOf(data.form, questionsOf(chosenBrand(data)), leastRemarkLimit);
  }

  /** The printer as the service takes it. */
  function fieldsOf(form: PrinterForm): PrinterFields {
    const { brands = [] } = store.getState().data ?? {};
    const asked = questionsOf(chosenBrand({ brands, form }));
    return {
      brand_id: form.brandId,
      contact_number: form.copies,
      machine_no: form.machineNo,
      ...(form.secret && { machine_key: form.secret }),
      ...(asked.remarkLimit && form.limitRemark && { remark_length: form.remarkLimit }),
    };
  }
}

/** The numbers of a printer are copied from its back, or from a message. */
function typedForm({ form, opened }: PrinterData): PrinterForm {
  return {
    ...form,
    machineNo: unlessSame(form.machineNo, opened.machineNo, typedCode),
    secret: unlessSame(form.secret, opened.secret, typedCode),
  };
}

const layLimit = layTogether<PrinterForm>('limitRemark', 'remarkLimit');
const layDevice = layTogether<PrinterForm>('brandId', 'brand', 'machineNo', 'secret');

/** What belongs to one printer is nothing for another: number and key go with their model. */
function layPrinterOver(now: PrinterForm, opened: PrinterForm, typed: PrinterForm): PrinterForm {
  return layLimit(layDevice(now, opened, typed), opened, typed);
}

/** The receipts go there, whatever is set for it. */
const printerIn = ({ brandId, machineNo }: PrinterForm) => [{ brandId, machineNo }];

/** The model of the form, where the platform still lists it. */
export function chosenBrand({
  brands,
  form,
}: Pick<PrinterData, 'brands' | 'form'>): PrinterBrand | undefined {
  return brands.find(({ brand_id = '' }) => brand_id === form.brandId);
}

function faultOf(
  form: PrinterForm,
  asked: PrinterQuestions,
  leastRemarkLimit: number,
): string | undefined {
  if (!form.brandId) return '请选择打印机型号';
  for (const name of ['copies', 'machineNo', 'secret'] as const) {
    if (asked[name] && !form[name].trim()) return `请输入${asked[name]}`;
  }
  if (!asked.remarkLimit || !form.limitRemark) return undefined;
  if (!form.remarkLimit) return '请输入字数限制';
  return Number(form.remarkLimit) < leastRemarkLimit
    ? `字数限制至少为 ${leastRemarkLimit}`
    : undefined;
}
