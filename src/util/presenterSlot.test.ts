import { createPresenterSlot } from './presenterSlot';

test('a host that leaves late takes nothing from the one that has come in its place', () => {
  const slot = createPresenterSlot<string>();
  const heard: string[] = [];
  const leave = slot.register(() => {});
  slot.register((text) => heard.push(text));
  leave();
  expect(slot.present('保存成功')).toBe(true);
  expect(heard).toEqual(['保存成功']);
});
