import {
  type MenuRecognitionDetail,
  type MenuRecognitionItem,
  menuRecognitionItemModify,
  menuRecognitionItemsBatchModify,
} from '../../api/goods/menuRecognition';
import type { ActionResult } from '../../api/outcome';
import { act } from '../../ui/act';
import { uploadPhoto } from '../../ui/photos/photo';
import { chosenDishes, waitingDishes } from './readMenu';

/** The dishes that were read off a menu, as the merchant looks through them. */
export interface DishesState {
  job?: MenuRecognitionDetail;
  /** How many changes to the dishes are on their way. */
  saving: number;
  /** How much there is of a dish that goes on sale. */
  stock: number;
}

type DishChange = Omit<Parameters<typeof menuRecognitionItemModify>[0], 'id'>;
type BatchChange = Omit<
  Parameters<typeof menuRecognitionItemsBatchModify>[0],
  'recognitionNo' | 'itemIds'
>;

/** For `useActing`: all dishes are being ticked, a menu is being published, a dish gets a picture. */
export const CHOOSING = 'choice of all dishes';
export const menuOn = (recognitionNo?: string) => `dishes of menu ${recognitionNo}`;
export const pictureOn = (id?: string) => `picture of dish ${id} of a menu`;

interface DishChangesOptions {
  getState: () => DishesState;
  setState: (change: (state: DishesState) => Partial<DishesState>) => void;
  /** Brings the dishes up to date. */
  look: () => unknown;
  /** Drops the dishes that are on their way: they do not show the latest change yet. */
  dropLooks: () => void;
}

/** What the merchant corrects in the dishes before they go on sale. */
export function createDishChanges({ getState, setState, look, dropLooks }: DishChangesOptions) {
  /** The ticks that are on their way. */
  const ticks = new Map<string, 0 | 1>();

  return {
    withTicks,
    changes: { toggle, toggleAll, changeDish, choosePicture, uploadPicture, changeChosen },
  };

  /** A menu as the service tells it, but for the ticks that it has not answered yet. */
  function withTicks(job: MenuRecognitionDetail): MenuRecognitionDetail {
    const items = job.items?.map((dish) => ({
      ...dish,
      selected: ticks.get(dish.id ?? '') ?? dish.selected,
    }));
    return { ...job, items };
  }

  function put(ids: readonly string[], change: Partial<MenuRecognitionItem>): void {
    dropLooks();
    setState(({ job }) => ({
      job: job && {
        ...job,
        items: job.items?.map((dish) =>
          dish.id && ids.includes(dish.id) ? { ...dish, ...change } : dish,
        ),
      },
    }));
  }

  /** Nothing is published while a change is on its way. */
  async function save(change: Parameters<typeof act>[0]): Promise<boolean> {
    const { recognitionNo } = getState().job ?? {};
    setState(({ saving }) => ({ saving: saving + 1 }));
    const isDone = await act(change);
    setState(({ saving }) => ({ saving: saving - 1 }));
    if (getState().job?.recognitionNo === recognitionNo) void look();
    return isDone;
  }

  /**
   * The tick answers at once, and goes back when it is refused. Ticked anew while it is on its way, a dish
   * is told to the service as it stands then.
   */
  function toggle({ id, selected }: MenuRecognitionItem): void {
    if (!id) return;
    const next = selected === 1 ? 0 : 1;
    const isOnItsWay = ticks.has(id);
    ticks.set(id, next);
    put([id], { selected: next });
    if (isOnItsWay) return;
    let known = selected;
    void save({
      on: `tick of dish ${id} of a menu`,
      async send() {
        for (;;) {
          const sent = ticks.get(id);
          const answer = await menuRecognitionItemModify({ id, selected: sent });
          if (!answer.success || ticks.get(id) === sent) return answer;
          known = sent;
        }
      },
      refused: '操作失败',
      verb: '勾选菜品',
      onRefused: () => put([id], { selected: known }),
    }).finally(() => ticks.delete(id));
  }

  function toggleAll(): void {
    const dishes = waitingDishes(getState().job);
    const selected = dishes.every((dish) => dish.selected === 1) ? 0 : 1;
    const others = dishes.filter((dish) => (dish.selected === 1 ? 1 : 0) !== selected);
    void save({
      on: CHOOSING,
      async send() {
        for (const { id } of others) {
          if (!id) continue;
          const answer = await menuRecognitionItemModify({ id, selected });
          if (!answer.success) return answer;
          put([id], { selected });
        }
        return { success: true };
      },
      refused: '操作失败',
      verb: '勾选菜品',
    });
  }

  function changeDish(id: string, change: DishChange): Promise<boolean> {
    return save({
      on: `dish ${id} of a menu`,
      send: () => menuRecognitionItemModify({ id, ...change }),
      refused: '保存失败',
      onDone: () => put([id], change),
    });
  }

  /** Gives a dish one of the pictures that were found for it. */
  function choosePicture(id: string, thumbnail: string): Promise<boolean> {
    return save({
      on: pictureOn(id),
      send: () => menuRecognitionItemModify({ id, thumbnail }),
      refused: '保存失败',
      onDone: () => put([id], { thumbnail }),
    });
  }

  /** Gives a dish a picture of this device. */
  function uploadPicture(id: string, photo: string): Promise<boolean> {
    return save({
      on: pictureOn(id),
      async send(): Promise<ActionResult> {
        const sent = await uploadPhoto(photo);
        return sent.success ? menuRecognitionItemModify({ id, thumbnail: sent.data.url }) : sent;
      },
      refused: '保存失败',
    });
  }

  /** Gives all ticked dishes the same price, category or stock. */
  async function changeChosen(change: BatchChange, refused: string): Promise<boolean> {
    const { job } = getState();
    const { recognitionNo = '' } = job ?? {};
    const itemIds = chosenDishes(job).flatMap(({ id }) => id ?? []);
    const isDone = await save({
      on: menuOn(recognitionNo),
      wanted: 'batch',
      send: () => menuRecognitionItemsBatchModify({ recognitionNo, itemIds, ...change }),
      refused,
    });
    const { stock } = change;
    if (isDone && stock !== undefined) setState(() => ({ stock }));
    return isDone;
  }
}
