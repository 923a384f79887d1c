import { createPages } from './pages';

type Page = { name: 'list' } | { name: 'item'; id: number };

const named = (pages: ReturnType<typeof createPages<Page>>) =>
  pages.store.getState().map(({ page }) => (page.name === 'item' ? page.id : page.name));

test('a page that is covered or was left leads nowhere', () => {
  const pages = createPages<Page>({ name: 'list' });
  const list = pages.store.getState()[0]?.way;
  list?.open({ name: 'item', id: 1 });
  // The second tap of a hurried finger, and a late answer.
  list?.open({ name: 'item', id: 2 });
  list?.back();
  expect(named(pages)).toEqual(['list', 1]);

  const item = pages.store.getState()[1]?.way;
  item?.replace({ name: 'item', id: 3 });
  item?.back();
  expect(named(pages)).toEqual(['list', 3]);
  expect([list?.isHere(), item?.isHere()]).toEqual([false, false]);

  pages.store.getState()[1]?.way.back();
  expect(list?.isHere()).toBe(true);
});

test('a link opens its page over all that are open', () => {
  const pages = createPages<Page>({ name: 'list' });
  pages.open({ name: 'item', id: 1 });
  expect(named(pages)).toEqual(['list', 1]);
  pages.close();
  expect(named(pages)).toEqual([]);
});
