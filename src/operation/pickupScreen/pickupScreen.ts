import { createStore } from 'zustand/vanilla';
import {
  bigSAdd,
  bigSEdit,
  bigSList,
  bigSPrint,
  type PickupScreenEntry,
  type PickupScreenStatus,
} from '../../api/pickupScreen/pickupScreen';
import { wasSeen } from '../../net/answer';
import { PRINTED_PERHAPS } from '../../orders/runOrderPrint';
import { createWholeList } from '../../records/wholeList';
import { act } from '../../ui/act';
import { listenToNewDay } from '../../ui/calendar/useToday';
import { showTip } from '../../ui/dialogs';
import { typedCode } from '../../util/typed';

export const STATUS_TEXTS = ['制作中', '请取餐', '已取餐', '删除'] as const;

/** The lists of the screen; the last status takes a number off it. */
export type ListedStatus = Exclude<PickupScreenStatus, 3>;

interface PickupScreenState {
  /** Whose list is shown. */
  status: ListedStatus;
  /** What is typed for the next number entered by hand, and whether it will be printed. */
  number: string;
  isPrinted: boolean;
}

export type PickupScreen = ReturnType<typeof createPickupScreen>;

const entryKey = ({ type, orderCode = '' }: PickupScreenEntry) => `${type} ${orderCode}`;

/** What is acted on while a number is printed. */
export const printOf = (code: string) => `print of pick-up number ${code}`;

/** Every action answers whether it was done. */
export function createPickupScreen() {
  const store = createStore<PickupScreenState>(() => ({ status: 0, number: '', isPrinted: true }));
  const { getState, setState } = store;
  const lists = { 0: listOf(0), 1: listOf(1), 2: listOf(2) };

  return { store, lists, start, select, reload, enter: setState, add, statusOf, change, print };

  /** Begins to load and to listen. The returned function ends that. */
  function start(): () => void {
    void reload();
    return listenToNewDay(() => {
      // The numbers of the day before call nobody any more.
      const inSight = lists[getState().status];
      for (const list of Object.values(lists)) if (list !== inSight) list.clear();
      void reload();
    });
  }

  function select(status: ListedStatus): void {
    setState({ status });
    void reload();
  }

  function reload(): Promise<void> {
    return lists[getState().status].reload();
  }

  async function add(): Promise<boolean> {
    const { isPrinted } = getState();
    const typed = () => typedCode(getState().number);
    const number = typed();
    if (!number) {
      showTip('提示', '请输入取餐号');
      return false;
    }
    const isNextTyped = () => !['', number].includes(typed());
    const isDone = await act({
      on: `new pick-up number ${number}`,
      send: () => bigSAdd(number, isPrinted ? 1 : 0),
      refused: '添加失败',
      about: `取餐号 ${number}`,
      wanted: number,
      wasDone: () => stands(number, 0),
      onDone: () => {
        if (!isNextTyped()) setState({ number: '' });
        showTip('成功', isNextTyped() ? `${number}\n添加成功` : '添加成功');
      },
      reload,
    });
    // The next number is still to be sent.
    return isDone && !isNextTyped();
  }

  async function change(code: string, status: PickupScreenStatus): Promise<boolean> {
    return act({
      on: `pick-up number ${code}`,
      send: () => bigSEdit(code, status),
      refused: '操作失败',
      verb: STATUS_TEXTS[status],
      about: `取餐号 ${code}`,
      wanted: status,
      wasDone: () => stands(code, status),
      onDone: () => showTip('成功', '操作成功'),
      reload,
    });
  }

  async function print(code: string): Promise<boolean> {
    return act({
      on: printOf(code),
      send: () => bigSPrint(code),
      refused: '打印失败',
      about: `取餐号 ${code}`,
      unsure: PRINTED_PERHAPS,
      onDone: () => showTip('成功', '打印成功'),
    });
  }
}

/** What a number entered by hand is now: one that was deleted stands in no list. */
async function statusOf(code: string): Promise<PickupScreenStatus | undefined> {
  const looks = await Promise.all(([0, 1, 2] as const).map((status) => stands(code, status)));
  const found = ([0, 1, 2] as const).find((status) => looks[status]);
  return found ?? (looks.includes(undefined) ? undefined : 3);
}

async function stands(code: string, status: PickupScreenStatus): Promise<boolean | undefined> {
  if (status !== 3) {
    return wasSeen(await bigSList(status), (rows) =>
      rows.some(({ type, orderCode }) => type === '1' && orderCode === code),
    );
  }
  const now = await statusOf(code);
  return now === undefined ? undefined : now === status;
}

function listOf(status: ListedStatus) {
  return createWholeList({ load: () => bigSList(status), keyOf: entryKey });
}
