import type { ComponentType, ReactElement } from 'react';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { SettleBalanceMode } from '../settlement/daySettlement';
import type { OperationAccount } from './operationAccount';

/** What the operations tab does for its panels. */
export interface PanelHost {
  account: StoreApi<OperationAccount>;
  /** Opens another panel, at a page of its own if one is named. */
  openPanel: (name: string, page?: string) => void;
  openDaySettlement: (target: DaySettlement) => void;
  openSettlementHistory: () => void;
}

/** The sheet of one day's settlement, and which of its figures is asked for. */
export interface DaySettlement {
  mode: SettleBalanceMode;
  /** As 2024-05-01. */
  date: string;
}

/**
 * The way on from a page. Pages lie over each other, and back leads to where one came from. From a
 * page that one has left meanwhile, as while an answer was on its way, nothing leads anywhere.
 */
export interface PanelWay<Page extends string = string> {
  tab: PanelHost;
  /** Lays a page over this one. A page that is open already is returned to. */
  open(page: Page): void;
  /** Puts a page in place of this one, to which back shall not lead. */
  replace(page: Page): void;
  back(): void;
  /** Back to the home page of the tab. */
  close(): void;
  /** Whether one is still at this page. A late answer asks before it changes what other pages show. */
  isHere(): boolean;
}

export interface PanelPageProps<Model, Page extends string = string> {
  model: Model;
  panel: PanelWay<Page>;
}

interface PanelParts<Model, Page extends string> {
  /** Makes what the panel remembers. It outlives the views, until account or shop change. */
  create: (tab: PanelHost) => Model;
  /** The first is where one comes in. Each draws a `TabPage`. */
  pages: Record<Page, ComponentType<PanelPageProps<Model, Page>>>;
  /** Pages side by side, as behind a switch: none lies over another. Without it, the first alone. */
  tops?: readonly Page[];
  /** One returns to the page that one left, not to the first. */
  keepsPage?: boolean;
  /** For a model that has pages of its own: one comes in, at that page if one is named. */
  enter?: (model: Model, page?: string) => void;
  /** What the model forgets when the panel is left. */
  leave?: (model: Model) => void;
}

/** A panel as the tab holds it, whatever its model is. */
export interface OpenedPanel {
  /** The open pages, the shown one last. */
  pages: StoreApi<readonly string[]>;
  draw: (page: string) => ReactElement;
  /** Comes in, at that page if one is named. */
  enter: (page?: string) => void;
  leave: () => void;
}

export type MakePanel = (tab: PanelHost, close: () => void) => OpenedPanel;

export function operationPanel<Model, Page extends string>({
  create,
  pages: views,
  tops,
  keepsPage = false,
  enter,
  leave,
}: PanelParts<Model, Page>): MakePanel {
  const names = Object.keys(views) as Page[];
  const roots = tops ?? names.slice(0, 1);

  return (tab, close) => {
    const pages = createStore<readonly Page[]>(() => roots.slice(0, 1));
    const put = (next: readonly Page[]) => pages.setState(next, true);
    const model = create(tab);
    const ways = new Map<string, PanelWay<Page>>(names.map((name) => [name, wayFrom(name)]));
    let isEntered = false;

    return {
      pages,
      draw(page) {
        const View: ComponentType<PanelPageProps<Model, Page>> = views[page as Page];
        return <View model={model} panel={ways.get(page) as PanelWay<Page>} />;
      },
      enter(page) {
        isEntered = true;
        enter?.(model, page);
        const asked = names.find((name) => name === page);
        if (asked) put(withPage(roots.slice(0, 1), asked));
      },
      leave() {
        isEntered = false;
        leave?.(model);
        if (!keepsPage) put(pages.getInitialState());
      },
    };

    function wayFrom(page: Page): PanelWay<Page> {
      const isHere = () => isEntered && pages.getState().at(-1) === page;
      const lead = (go: (shown: readonly Page[]) => void) => {
        if (isHere()) go(pages.getState());
      };
      return {
        tab,
        open: (next) => lead((shown) => put(withPage(shown, next))),
        replace: (next) => lead((shown) => put(withPage(shown.slice(0, -1), next))),
        back: () => lead((shown) => (shown.length > 1 ? put(shown.slice(0, -1)) : close())),
        close: () => lead(close),
        isHere,
      };
    }

    function withPage(shown: readonly Page[], page: Page): readonly Page[] {
      if (roots.includes(page)) return [page];
      const at = shown.indexOf(page);
      return at < 0 ? [...shown, page] : shown.slice(0, at + 1);
    }
  };
}
