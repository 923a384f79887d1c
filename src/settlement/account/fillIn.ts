import { type KuaiqianSettleForm, NEW_FORM, type TextField } from './settleForm';

export type Known = Readonly<Partial<Record<TextField, string>>>;

/**
 * Fills what is still empty with what a service knows. What belongs together comes from one source
 * only: a bank never gets the branch of another.
 */
export function fillIn(form: KuaiqianSettleForm, known: Known): KuaiqianSettleForm {
  const filled = { ...form };
  for (const name of Object.keys(form) as TextField[]) {
    const text = known[name];
    if (text && isUntouched(form, name) && fits(form, known, name)) filled[name] = text;
  }
  return filled;
}

const TOGETHER: readonly TextField[][] = [
  ['bank_id', 'bank_name', 'bank_branch_id', 'bank_branch_name', 'pay_account'],
  [
    ...(['bank_province_code', 'bank_city_code', 'bank_area_code'] as const),
    ...(['bank_province_name', 'bank_city_name', 'bank_area_name'] as const),
  ],
  ['inDoorProvince', 'inDoorCity', 'inDoorArea'],
];

/** Whether form and service agree, as far as both know, on all that belongs to a field. */
function fits(form: KuaiqianSettleForm, known: Known, name: TextField): boolean {
  const group = TOGETHER.find((names) => names.includes(name)) ?? [name];
  return group.every(
    (each) => isUntouched(form, each) || !known[each] || form[each] === known[each],
  );
}

/** Blank, or as a new form has it. */
function isUntouched(form: KuaiqianSettleForm, name: TextField): boolean {
  return !form[name].trim() || form[name] === NEW_FORM[name];
}
