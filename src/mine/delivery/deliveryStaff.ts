import { createStore } from 'zustand/vanilla';
import type { ActionResult } from '../../api/outcome';
import {
  type DeliveryStaff,
  type DeliveryStaffPayload,
  deliveryAdd,
  deliveryList,
  deliveryModify,
} from '../../api/shop/deliveryStaff';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import type { Rows } from '../../records/rows';
import { createWholeList } from '../../records/wholeList';
import { act, newKey } from '../../ui/act';
import { showTip } from '../../ui/dialogs';

export const staffKey = ({ deliveryId, deliveryTel = '' }: DeliveryStaff) =>
  deliveryId ?? deliveryTel;

export const isPaidByHour = ({ calculateType }: Pick<DeliveryStaff, 'calculateType'>) =>
  calculateType === '1';

/** The people who deliver for the shop. */
export function createStaffList(): Rows<DeliveryStaff> {
  return createWholeList({ load: deliveryList, keyOf: staffKey, failed: '配送人员加载失败' });
}

/** Somebody new, or a member whose name and pay are changed. */
export function createStaffForm(staff: Rows<DeliveryStaff>, member?: DeliveryStaff) {
  const store = createStore<DeliveryStaffPayload>(() => ({
    deliveryName: member?.deliveryName ?? '',
    deliveryTel: member?.deliveryTel ?? '',
    deliveryFee: member?.deliveryFee ?? '',
    calculateType: member && isPaidByHour(member) ? '1' : '0',
  }));

  const newcomers = createNewcomers(deliveryList, staffKey, () => rowsOnShow(staff));
  const on = newKey('delivery staff');
  /** Was added although no answer came. What was typed since is saved over it. */
  let added: DeliveryStaff | undefined;

  return {
    store,
    /** Names the save for `useActing`. */
    on,
    change: (part: Partial<DeliveryStaffPayload>) => store.setState(part),

    /** Calls back once it is stored. */
    async save(onSaved: () => void): Promise<void> {
      const form = trimmed(store.getState());
      const complaint = complaintOf(form);
      if (complaint) showTip('提示', complaint);
      else if (member) await change(member, form, onSaved);
      else await add(form, onSaved);
    },
  };

  async function add(form: DeliveryStaffPayload, onSaved: () => void): Promise<void> {
    await act({
      on,
      send: () => {
        const { deliveryId, deliveryTel, cooperationStatus = '1' } = added ?? {};
        return deliveryId && deliveryTel === form.deliveryTel
          ? deliveryModify({ ...form, cooperationStatus, deliveryId })
          : newcomers.sendAfterLook<ActionResult>(() => deliveryAdd(form));
      },
      async wasDone(isPressedAgain) {
        const found = await newcomers.find(({ deliveryTel }) => deliveryTel === form.deliveryTel);
        if (!found || !isPressedAgain) return found && true;
        added = found.data;
        return false;
      },
      refused: '保存失败',
      onDone() {
        showTip('成功', '保存成功');
        onSaved();
      },
      reload: staff.reload,
    });
  }

  async function change(
    { deliveryId, cooperationStatus = '1' }: DeliveryStaff,
    form: DeliveryStaffPayload,
    onSaved: () => void,
  ): Promise<void> {
    if (!deliveryId) {
      showTip('提示', '缺少配送员标识');
      return;
    }
    await act({
      on,
      send: () => deliveryModify({ ...form, cooperationStatus, deliveryId }),
      refused: '保存失败',
      onDone(note) {
        showTip('成功', note);
        staff.change(deliveryId, (row) => ({ ...row, ...form }));
        onSaved();
      },
      reload: staff.reload,
    });
  }
}

function trimmed({ calculateType, ...texts }: DeliveryStaffPayload): DeliveryStaffPayload {
  return {
    deliveryTel: texts.deliveryTel.trim(),
    deliveryFee: texts.deliveryFee.trim(),
    deliveryName: texts.deliveryName.trim(),
    calculateType,
  };
}

function complaintOf(form: DeliveryStaffPayload): string | undefined {
  if (!form.deliveryFee) return '请输入薪酬';
  if (!form.deliveryName) return '请输入姓名';
  if (!form.deliveryTel) return '请输入手机号';
  return form.deliveryTel.length === 11 ? undefined : '请输入正确的手机号';
}
