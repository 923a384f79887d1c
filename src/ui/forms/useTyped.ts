import { useEffect, useEffectEvent, useState } from 'react';
import { isSame } from '../../util/layOver';
import { showTip } from '../dialogs';

/**
 * What stands in a small editor: what is known, read anew as it opens, until somebody types. What nobody
 * touched is not sent: the last value says whether it was. A whole form waits for the newest instead.
 *
 *   const [name, setName, isTouched] = useTyped(dish.gdName, reload);
 *
 * With a name for it, as "店铺公告", the merchant reads when it was changed elsewhere since they began to type.
 */
export function useTyped<Value>(known: Value, reload: () => unknown, about?: string) {
  const [touched, setTouched] = useState<{ typed: Value; over: Value }>();
  const read = useEffectEvent(reload);
  useEffect(() => void read(), []);

  const isNews = !!touched && !isSame(known, touched.over) && !isSame(known, sent(touched.typed));
  useEffect(() => {
    if (isNews && about)
      showTip('提示', `${about}刚在别处改过：「${known}」，保存后以您填写的为准`);
  }, [isNews, about, known]);

  return [
    touched ? touched.typed : known,
    (typed: Value) => setTouched({ typed, over: touched ? touched.over : known }),
    touched !== undefined,
  ] as const;
}

/** A text is saved without the blanks around it: so it comes back from a save of one's own. */
function sent(typed: unknown): unknown {
  return typeof typed === 'string' ? typed.trim() : typed;
}
