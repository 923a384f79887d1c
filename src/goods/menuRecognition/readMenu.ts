import type { MenuRecognitionDetail, MenuRecognitionItem } from '../../api/goods/menuRecognition';

export function isAtWork(job?: MenuRecognitionDetail): boolean {
  return job !== undefined && job.status !== 2 && job.status !== 3;
}

/** The dishes that go on sale next. */
export function chosenDishes(job?: MenuRecognitionDetail): MenuRecognitionItem[] {
  return waitingDishes(job).filter(({ selected }) => selected === 1);
}

/** Those that are not on the menu yet: one may come back to what an earlier visit left over. */
export function waitingDishes(job?: MenuRecognitionDetail): MenuRecognitionItem[] {
  const { items = [], publishedNum } = job ?? {};
  return publishedNum ? items.filter(({ publishStatus }) => publishStatus !== 1) : items;
}

/** Some are on the menu, but the service doesn't say which: any of them might get there twice. */
export function mayBeOnMenu({ items = [], publishedNum = 0 }: MenuRecognitionDetail = {}): boolean {
  return publishedNum > 0 && !items.some(({ publishStatus }) => publishStatus === 1);
}
