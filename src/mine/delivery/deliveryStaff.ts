import { createStore } from 'zustand/vanilla';
import { type ActionResult, readAnswer } from '../../api/outcome';
import {
  type DeliveryStaff,
  type DeliveryStaffPayload,
  deliveryAdd,
  deliveryList,
  deliveryModify,
} from '../../api/shop/deliveryStaff';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import type { Rows } from '../../records/rows';
import { saveOver } from '../../records/saveOver';
import { createWholeList } from '../../records/wholeList';
import { act, newKey } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { rowToEdit } from '../../ui/rowToEdit';
import { changesSince } from '../../util/changesSince';
import { layTogether } from '../../util/layOver';
import { typedAmount, typedMobile, typedWords, unlessSame } from '../../util/typed';

const staffKey = ({ deliveryId, deliveryTel = '' }: DeliveryStaff) => deliveryId ?? deliveryTel;

export const isPaidByHour = ({ calculateType }: Pick<DeliveryStaff, 'calculateType'>) =>
  calculateType === '1';

/** The people who deliver for the shop. */
export function createStaffList(): Rows<DeliveryStaff> {
  return createWholeList({ load: deliveryList, keyOf: staffKey, failed: '配送人员加载失败' });
}

interface StaffForm extends DeliveryStaffPayload {
  /** Whether they still work for the shop. Nobody changes it here. */
  cooperationStatus: string;
}

/** Names the change of a member for `useActing`. */
const changeOf = (member: DeliveryStaff) => `delivery staff ${staffKey(member)}`;

/** Names them to the merchant. */
const nameOf = ({ deliveryName }: DeliveryStaff) => `配送人员「${deliveryName}」`;

/** A member as their form begins with them. */
export function memberToEdit(rows: Rows<DeliveryStaff>, row: DeliveryStaff, onBack: () => void) {
  return rowToEdit({ on: changeOf(row), about: nameOf(row), rows, row, onBack });
}

/** Somebody new, or a member whose name and pay are changed. */
export function createStaffForm(staff: Rows<DeliveryStaff>, member?: DeliveryStaff) {
  const opened = formOf(member);
  const store = createStore(() => opened);
  // 25 for an hour is not to become 25 for an order.
  const changes = changesSince(opened, layTogether('deliveryFee', 'calculateType'));

  const newcomers = createNewcomers(deliveryList, staffKey, () => rowsOnShow(staff));
  const on = member ? changeOf(member) : newKey('delivery staff');
  /** Was added although no answer came. What was typed since is saved over it. */
  let added: DeliveryStaff | undefined;

  return {
    store,
    /** Names the save for `useActing`. */
    on,
    change: (part: Partial<StaffForm>) => store.setState(part),

    /** Calls back once it is stored. */
    async save(onSaved: () => void): Promise<void> {
      const typed = store.getState();
      const deliveryFee = unlessSame(typed.deliveryFee, opened.deliveryFee, typedAmount);
      const form = {
        ...typed,
        deliveryName: unlessSame(typed.deliveryName, opened.deliveryName, typedWords),
        deliveryTel: unlessSame(typed.deliveryTel, opened.deliveryTel, typedMobile),
        deliveryFee: deliveryFee ?? '',
      };
      const fault = faultOf(typed, form);
      await (member ? change(member, form, fault, onSaved) : add(form, fault, onSaved));
    },
  };

  function add(form: StaffForm, fault: string | undefined, onSaved: () => void) {
    return act({
      on,
      about: nameOf(form),
      fault,
      async send(): Promise<ActionResult> {
        const { deliveryId, deliveryTel } = added ?? {};
        if (deliveryId && deliveryTel === form.deliveryTel) {
          return deliveryModify({ ...form, deliveryId });
        }
        const { cooperationStatus: _, ...somebody } = form;
        return newcomers.sendAfterLook<ActionResult>(() => deliveryAdd(somebody));
      },
      wasMade: () => newcomers.find(({ deliveryTel }) => deliveryTel === form.deliveryTel),
      takeOver(member: DeliveryStaff) {
        added = member;
      },
      refused: '保存失败',
      onDone() {
        showTip('成功', '保存成功');
        onSaved();
      },
      reload: staff.reload,
    });
  }

  function change(
    member: DeliveryStaff,
    typed: StaffForm,
    fault: string | undefined,
    onSaved: () => void,
  ) {
    const { deliveryId = '' } = member;
    let note = '修改成功，修改将于次日0点生效';
    return act({
      on,
      about: nameOf(typed),
      fault: deliveryId ? fault : '缺少配送员标识',
      send: () =>
        saveOver({
          read: async () =>
            readAnswer(await deliveryList(), (now) =>
              formOf(now.find((each) => each.deliveryId === deliveryId) ?? member),
            ),
          changes,
          typed,
          async send(form) {
            const answer = await deliveryModify({ ...form, deliveryId });
            note = answer.data ?? note;
            return answer;
          },
        }),
      refused: '保存失败',
      onDone(form) {
        showTip('成功', note);
        staff.change(staffKey(member), (row) => ({ ...row, ...form }));
        onSaved();
      },
      reload: staff.reload,
    });
  }
}

function formOf(member: DeliveryStaff = {}): StaffForm {
  const { deliveryName = '', deliveryTel = '', deliveryFee = '', cooperationStatus = '1' } = member;
  const calculateType = isPaidByHour(member) ? '1' : '0';
  return { deliveryName, deliveryTel, deliveryFee, calculateType, cooperationStatus };
}

/** What was typed, and what was read of it. */
function faultOf(typed: StaffForm, read: StaffForm): string | undefined {
  if (!typed.deliveryFee.trim()) return '请输入薪酬';
  if (!read.deliveryName.trim()) return '请输入姓名';
  if (!read.deliveryTel) return '请输入手机号';
  if (!/^\d{11}$/.test(read.deliveryTel)) return '请输入正确的手机号';
  return read.deliveryFee ? undefined : '薪酬请填数字';
}
