import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { useLayerChange } from './layers/useLayerChange';

/**
 * The pages over the home of a tab, flow or wizard. A page brings what it is about:
 *
 *   type StaffPage = { name: 'list' } | { name: 'member'; member?: Staff };
 *   const pages = createPages<StaffPage>();
 *   pages.open({ name: 'list' });
 */
export interface Pages<Page extends NamedPage> {
  /** The open pages, the shown one last. */
  store: StoreApi<readonly OpenPage<Page>[]>;
  /** Lays a page over all that are open. */
  open: (page: Page) => void;
  /** Puts pages in place of all that are open, the shown one last. */
  show: (...pages: Page[]) => void;
  /** Closes them all. */
  close: () => void;
}

/**
 * The way on from one page. Once something lies over the page, or it was left, nothing leads anywhere
 * any more: neither a second tap nor a late answer opens or closes another page.
 */
export interface Way<Page extends NamedPage> {
  open: (page: Page) => void;
  /** Puts a page in place of this one, to which back shall not lead. */
  replace: (page: Page) => void;
  /** Puts pages in place of all that are open, the shown one last. */
  show: (...pages: Page[]) => void;
  back: () => void;
  /** Whether the page is the one that is shown. */
  isHere: () => boolean;
}

export interface NamedPage {
  name: string;
}

/** Pages that are about nothing but what their names say: `PlainPage<'main' | 'list'>`. */
export type PlainPage<Name extends string> = Name extends string ? { name: Name } : never;

interface OpenPage<Page extends NamedPage> {
  key: number;
  page: Page;
  way: Way<Page>;
}

/** Begins with the pages that are named, the shown one last. */
export function createPages<Page extends NamedPage>(...first: Page[]): Pages<Page> {
  let opened = 0;
  const store = createStore<readonly OpenPage<Page>[]>(() => first.map(opening));
  const put = (pages: readonly OpenPage<Page>[]) => store.setState(pages, true);

  return {
    store,
    open: (page) => put([...store.getState(), opening(page)]),
    show: (...pages) => put(pages.map(opening)),
    close: () => put([]),
  };

  function opening(page: Page): OpenPage<Page> {
    opened += 1;
    const key = opened;
    const isHere = () => store.getState().at(-1)?.key === key;
    const lead = (toNext: (below: readonly OpenPage<Page>[], here: OpenPage<Page>) => void) => {
      const here = store.getState().at(-1);
      if (here?.key === key) toNext(store.getState().slice(0, -1), here);
    };
    return {
      key,
      page,
      way: {
        open: (next) => lead((below, here) => put([...below, here, opening(next)])),
        replace: (next) => lead((below) => put([...below, opening(next)])),
        show: (...pages) => lead(() => put(pages.map(opening))),
        back: () => lead((below) => put(below)),
        isHere,
      },
    };
  }
}

/** The page of that name, with all that it brings. */
export type PageNamed<Page extends NamedPage, Name> = Extract<Page, { name: Name }>;

/** What draws each page: a `TabPage`, and beside it whatever lies over it. */
export type PageViews<Page extends NamedPage> = {
  [Name in Page['name']]: (page: PageNamed<Page, Name>, way: Way<Page>) => ReactNode;
};

interface PageStackProps<Page extends NamedPage> {
  pages: Pages<Page>;
  views: PageViews<Page>;
}

/** Draws the open pages. It stands beside the home, or beside the page, that they lie over. */
export function PageStack<Page extends NamedPage>({ pages, views }: PageStackProps<Page>) {
  return useStore(pages.store).map((open) => <PageView key={open.key} open={open} views={views} />);
}

/**
 * Draws the shown page alone, for the steps of a flow: each begins afresh whenever it is shown, and
 * needs not be a `TabPage`.
 */
export function TopPage<Page extends NamedPage>({ pages, views }: PageStackProps<Page>) {
  const top = useStore(pages.store).at(-1);
  useLayerChange(`page ${top?.key}`);
  return top && <PageView key={top.key} open={top} views={views} />;
}

function PageView<Page extends NamedPage>({
  open: { page, way },
  views,
}: {
  open: OpenPage<Page>;
  views: PageViews<Page>;
}) {
  // The name says which view it is, which the compiler can't follow.
  const draw = views[page.name as Page['name']] as (page: Page, way: Way<Page>) => ReactNode;
  return draw(page, way);
}
