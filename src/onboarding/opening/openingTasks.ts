import type { SettleOpenProgress } from '../../api/application/openingProgress';
import { asApiRecord, entriesOf, numFromApi } from '../../api/values';
import type { StoreProgressTask } from '../../session/navigationBus';
import {
  countDone,
  openingProgressPercent,
  type StoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { textOf } from '../../util/text';

/** How far a shop is on its way to trading: as the platform says, else as this phone remembers. */
export interface OpeningProgress {
  service?: SettleOpenProgress;
  local: StoreOpeningProgress;
}

/** Otherwise nobody can say what is left to do. */
export function isKnown({ service, local }: OpeningProgress): boolean {
  return service !== undefined || countDone(local) > 0;
}

/** A task of the store-opening hub, as it shows it. */
export interface HubTask {
  target: StoreProgressTask;
  title: string;
  desc: string;
  isDone: boolean;
  /** The platform's word for how it stands. */
  statusText?: string;
}

const TARGETS: Readonly<Record<string, StoreProgressTask | undefined>> = {
  apply: 'settleMaterials',
  decorate: 'storeDecoration',
  goods: 'goods',
  settle: 'settlement',
  delivery: 'delivery',
};

const LOCAL_TASKS: readonly {
  target: StoreProgressTask;
  title: string;
  desc: string;
  descWhenDone?: string;
}[] = [
  {
    target: 'settleMaterials',
    title: '入驻资料完成',
    desc: '主体、门店、资质、签约已通过',
  },
  {
    target: 'storeDecoration',
    title: '店铺装修完成',
    desc: '门面、图片、公告已保存',
  },
  {
    target: 'goods',
    title: '商品管理',
    desc: '上架第一个商品，买家才能下单',
    descWhenDone: '已上架商品，买家可以下单',
  },
  {
    target: 'settlement',
    title: '结算管理',
    desc: '完成快钱进件，订单款项才能打到您的账户',
    descWhenDone: '快钱进件等相关流程已完善',
  },
  {
    target: 'delivery',
    title: '配送管理',
    desc: '配置抢单群/收单点，订单才有人送',
    descWhenDone: '配送范围与人员已配置',
  },
];

/** The platform's tasks in its order, else the five that this phone knows. */
export function tasksOf(progress: OpeningProgress): HubTask[] {
  const { service, local } = progress;
  const tasks = entriesOf(service?.tasks).map(asApiRecord);
  if (tasks.length === 0) {
    return LOCAL_TASKS.map(({ target, title, desc, descWhenDone = desc }) => {
      const isDone = local[target];
      const statusText = isKnown(progress) ? undefined : '查看';
      return { target, title, desc: isDone ? descWhenDone : desc, isDone, statusText };
    });
  }
  return tasks.flatMap(({ task_key, title, desc, status, status_text }) => {
    const target = TARGETS[textOf(task_key)];
    return target
      ? [
          {
            target,
            title: textOf(title),
            desc: textOf(desc),
            isDone: numFromApi(status) === 1,
            statusText: textOf(status_text).trim(),
          },
        ]
      : [];
  });
}

/** How much is done, in per cent, and how many tasks are left. */
export function figuresOf(progress: OpeningProgress): { percent: number; left: number } {
  const { service, local } = progress;
  if (!service) return { percent: openingProgressPercent(local), left: 5 - countDone(local) };
  const tasks = tasksOf(progress);
  const open = tasks.filter(({ isDone }) => !isDone).length;
  const share = tasks.length > 0 ? 1 - open / tasks.length : 0;
  const percent = Math.round(numFromApi(service.overall_percent) ?? share * 100);
  const done = numFromApi(service.completed_count);
  const left = numFromApi(service.remaining_count) || (done === undefined ? open : 5 - done);
  return { percent: Math.min(Math.max(percent, 0), 100), left: Math.max(left, 0) };
}

/** What the hub's button does next. */
export function nextLabelOf(task?: HubTask): string {
  return task ? `${NEXT[task.target]} →` : '进入首页';
}

const NEXT: Record<StoreProgressTask, string> = {
  goods: '继续完善 · 上架第一个商品',
  settlement: '继续完善・结算管理',
  delivery: '继续完善・配送管理',
  settleMaterials: '继续完善 · 入驻资料',
  storeDecoration: '继续完善 · 店铺装修',
};
