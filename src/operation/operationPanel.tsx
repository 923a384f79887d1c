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

/** The way through a panel. Its pages lie over each other, and back leads to where one came from. */
export interface PanelWay<Page extends string = string> {
  tab: PanelHost;
  /** Lays a page over the shown one. A page that is open already is returned to. */
  open(page: Page): void;
  /** Puts a page in place of the shown one, to which back shall not lead. */
  replace(page: Page): void;
  back(): void;
  /** Back to the home page of the tab. */
  close(): void;
}

export interface PanelPageProps<Model, Page extends string = string> {
  model: Model;
  panel: PanelWay<Page>;
}

interface PanelParts<Model, Page extends string> {
  /** Makes what the panel remembers. It outlives the views, until account or shop change. */
  create: (panel: PanelWay<Page>) => Model;
  /** The first is where one comes in. Each draws a `TabPage`. */
  pages: Record<Page, ComponentType<PanelPageProps<Model, Page>>>;
  /** Pages side by side, as behind a switch: none lies over another. Without it, the first alone. */
  tops?: readonly Page[];
  /** One returns to the page that one left, not to the first. */
  keepsPage?: boolean;
  /** What the model forgets when the panel is left. */
  leave?: (model: Model) => void;
}

/** A panel as the tab holds it, whatever its model is. */
export interface OpenedPanel {
  /** The open pages, the shown one last. */
  pages: StoreApi<readonly string[]>;
  draw: (page: string) => ReactElement;
  show: (page: string) => void;
  leave: () => void;
}

export type MakePanel = (tab: PanelHost, close: () => void) => OpenedPanel;

export function operationPanel<Model, Page extends string>({
  create,
  pages: views,
  tops,
  keepsPage = false,
  leave,
}: PanelParts<Model, Page>): MakePanel {
  const names = Object.keys(views) as Page[];
  const roots = tops ?? names.slice(0, 1);

  return (tab, close) => {
    const pages = createStore<readonly Page[]>(() => roots.slice(0, 1));
    const put = (next: readonly Page[]) => pages.setState(next, true);
    const panel: PanelWay<Page> = { tab, open, replace, back, close };
    const model = create(panel);

    return {
      pages,
      draw(page) {
        const View: ComponentType<PanelPageProps<Model, Page>> = views[page as Page];
        return <View model={model} panel={panel} />;
      },
      show(page) {
        const known = names.find((name) => name === page);
        if (known) put(withPage(roots.slice(0, 1), known));
      },
      leave() {
        leave?.(model);
        if (!keepsPage) put(pages.getInitialState());
      },
    };

    function open(page: Page): void {
      put(withPage(pages.getState(), page));
    }

    function replace(page: Page): void {
      put(withPage(pages.getState().slice(0, -1), page));
    }

    function withPage(shown: readonly Page[], page: Page): readonly Page[] {
      if (roots.includes(page)) return [page];
      const at = shown.indexOf(page);
      return at < 0 ? [...shown, page] : shown.slice(0, at + 1);
    }

    function back(): void {
      const shown = pages.getState();
      if (shown.length > 1) put(shown.slice(0, -1));
      else close();
    }
  };
}
