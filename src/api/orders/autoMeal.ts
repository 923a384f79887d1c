import { either, readBy, recordReader, text } from '../read';
import { strFromApi } from '../values';

/** How a shop makes dine-in meals ready by itself after some minutes. */
export type DineInAutoMealInfo = ReturnType<typeof normalizeDetailDineInInfoFromApi>;

const noText = () => '';

export const normalizeDetailDineInInfoFromApi = recordReader({
  is_auto_meal: either(readBy(onOff, 'is_auto_meal'), noText),
  minutes: either(text('minutes'), noText),
  notice: either(text('notice'), noText),
});

/** "1" on, "0" off; what is neither stays as it came. */
function onOff(value: unknown): string | undefined {
  if (value === true || value === 'true') return '1';
  return value === false || value === 'false' ? '0' : strFromApi(value);
}
