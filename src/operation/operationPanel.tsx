import type { ComponentType, ReactElement } from 'react';
import type { SettledDay } from '../settlement/daySettlement';
import {
  createPages,
  type NamedPage,
  type PageNamed,
  PageStack,
  type PageViews,
  type Way,
} from '../ui/pages';

/** What the operations tab does for its panels. */
export interface PanelHost {
  /** Opens another panel, at a page of its own if one is named. */
  openPanel: (name: string, page?: string) => void;
  openDaySettlement: (day: SettledDay) => void;
  openSettlementHistory: () => void;
}

/** The page of a panel that has but one. */
interface MainPage {
  name: 'main';
}

/** The way on from a page of a panel, as `createPages` has it, and what the tab does for its panels. */
export interface PanelWay<Page extends NamedPage = MainPage> extends Way<Page> {
  tab: PanelHost;
  /** Back to the home page of the tab. */
  close: () => void;
}

export interface PanelPageProps<
  Model,
  Page extends NamedPage = MainPage,
  Shown extends Page = Page,
> {
  model: Model;
  panel: PanelWay<Page>;
  /** What the page is about. */
  page: Shown;
}

interface PanelParts<Model, Page extends NamedPage> {
  /** Makes what the panel remembers. It outlives the views, until account or shop change. */
  create: (tab: PanelHost) => Model;
  /** One comes in at "main". Each draws a `TabPage`. */
  pages: {
    [Name in Page['name']]: ComponentType<PanelPageProps<Model, Page, PageNamed<Page, Name>>>;
  };
  /** The pages that a link may name, as in "营业数据/refund". They are about nothing else. */
  linked?: readonly Page['name'][];
  /** One returns to the page that one left, not to the first. */
  keepsPage?: boolean;
  /** For a model that has pages of its own: one comes in, at that page if one is named. */
  enter?: (model: Model, page?: string) => void;
  /** What the model forgets when the panel is left. */
  leave?: (model: Model) => void;
}

/** A panel as the tab holds it, whatever its model is. */
export interface OpenedPanel {
  draw: () => ReactElement;
  /** Comes in, at that page if one is named. */
  enter: (page?: string) => void;
  leave: () => void;
}

export type MakePanel = (tab: PanelHost, close: () => void) => OpenedPanel;

export function operationPanel<Model, Page extends NamedPage = MainPage>({
  create,
  pages: views,
  linked = [],
  keepsPage = false,
  enter,
  leave,
}: PanelParts<Model, Page>): MakePanel {
  const main = { name: 'main' } as Page;

  return (tab, close) => {
    const pages = createPages(main);
    const model = create(tab);
    const names = Object.keys(views) as Page['name'][];
    const pageViews = {} as PageViews<Page>;
    for (const name of names) pageViews[name] = draw;
    let isEntered = false;

    function draw(page: Page, way: Way<Page>) {
      const isHere = () => isEntered && way.isHere();
      const isFirst = () => pages.store.getState().length === 1;
      const panel: PanelWay<Page> = {
        ...way,
        tab,
        isHere,
        back: () => (isHere() && isFirst() ? close() : way.back()),
        close: () => isHere() && close(),
      };
      const View = views[page.name as Page['name']] as ComponentType<PanelPageProps<Model, Page>>;
      return <View model={model} panel={panel} page={page} />;
    }

    return {
      draw: () => <PageStack pages={pages} views={pageViews} />,
      enter(name) {
        isEntered = true;
        enter?.(model, name);
        if (linked.some((page) => page === name)) pages.show(main, { name } as Page);
      },
      leave() {
        isEntered = false;
        leave?.(model);
        if (!keepsPage) pages.show(main);
      },
    };
  };
}
