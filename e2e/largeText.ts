import { expect, type Page } from '@playwright/test';

/**
 * Draws the page as a phone does whose owner has set larger text: the size and the line height of each
 * text are multiplied, and nothing else. The app's styles are rules of one sheet, which it fills while
 * it draws. A size that is written on an element itself belongs to a mark, and stays.
 */
export async function enlargeText(page: Page, scale: number): Promise<void> {
  await page.addInitScript((factor) => {
    const insertRule = CSSStyleSheet.prototype.insertRule;
    CSSStyleSheet.prototype.insertRule = function insertLarger(rule, index) {
      const larger = rule.replace(
        /(font|font-size|line-height):([\d.]+)px/g,
        (_, name, size) => `${name}:${size * factor}px`,
      );
      return insertRule.call(this, larger, index);
    };
  }, scale);
}

/** Waits until nothing on the screen loads and the words stay as they are. */
export async function comeToRest(page: Page): Promise<void> {
  let words: string | null = null;
  await expect(async () => {
    const earlier = words;
    words = await page.evaluate(() => {
      const spinners = [...document.querySelectorAll('[role="progressbar"]')];
      const isLoading = spinners.some((spinner) => {
        const { left, right } = spinner.getBoundingClientRect();
        return right > 0 && left < innerWidth;
      });
      return isLoading ? null : document.body.textContent;
    });
    expect(words).not.toBeNull();
    expect(words).toBe(earlier);
  }).toPass({ intervals: [50, 100, 100, 200], timeout: 15_000 });
}

/** The texts of the open page that can't be read to their end, or have another one lying on them. */
export function findCutTexts(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const texts = [...document.querySelectorAll<HTMLElement>('[dir="auto"], input, textarea')]
      .filter((element) => element.checkVisibility({ visibilityProperty: true }))
      .filter((element) => getComputedStyle(element).display !== 'inline' && !isCovered(element));
    const places = texts.map((element) => ({
      element,
      ink: inkOf(element),
      ground: groundOf(element),
    }));
    type Place = (typeof places)[number];
    return places.flatMap((place) => {
      const text = wordsOf(place.element);
      if (!text.trim()) return [];
      if (isCut(place.element)) return [`${text} (cut)`];
      if (isTorn(place.element)) return [`${text} (torn)`];
      if (isBeside(place.element)) return [`${text} (beyond the edge)`];
      const other = places.find((another) => isOn(place, another));
      return other ? [`${text} (on ${wordsOf(other.element)})`] : [];
    });

    function wordsOf(element: HTMLElement): string {
      return 'value' in element ? String(element.value) : (element.textContent ?? '');
    }

    /** A page lies over it. What is hidden from a screen reader only because it is spoken elsewhere is small. */
    function isCovered(element: Element | null | undefined): boolean {
      const hidden = element?.closest('[aria-hidden="true"]');
      return !!hidden && (hidden.clientHeight > innerHeight / 2 || isCovered(hidden.parentElement));
    }

    /** Clipped at its side, or after so many lines. Parts of a letter may stand out of a line. */
    function isCut(element: HTMLElement): boolean {
      const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
      const isClipped = getComputedStyle(element).overflowY !== 'visible';
      return scrollWidth > clientWidth + 1 || (isClipped && scrollHeight > clientHeight + 6);
    }

    /** A sum or a day goes on in another line, and not where it was told to. */
    function isTorn(element: HTMLElement): boolean {
      const parts = wordsOf(element).split('\u200b');
      if (!/^[¥￥]?[\d,.]{4,12}元?$/.test(parts.join(''))) return false;
      const range = document.createRange();
      range.selectNodeContents(element);
      const lines = new Set([...range.getClientRects()].map(({ top }) => Math.round(top)));
      return lines.size > parts.length;
    }

    function isBeside(element: HTMLElement): boolean {
      const { left, right } = element.getBoundingClientRect();
      return (left < -1 || right > innerWidth + 1) && !slides(element);
    }

    function slides(element: Element | null): boolean {
      if (!element) return false;
      return (
        /auto|scroll/.test(getComputedStyle(element).overflowX) || slides(element.parentElement)
      );
    }

    function isOn({ element, ink, ground }: Place, other: Place): boolean {
      if (ground !== other.ground || element.contains(other.element)) return false;
      if (other.element.contains(element)) return false;
      const width = Math.min(ink.right, other.ink.right) - Math.max(ink.left, other.ink.left);
      const height = Math.min(ink.bottom, other.ink.bottom) - Math.max(ink.top, other.ink.top);
      return width > 2 && height > 8;
    }

    /** What it scrolls with: that goes below bars and dialogs. */
    function groundOf(element: Element): Element | null {
      const { parentElement } = element;
      if (!parentElement || parentElement.matches('[role="dialog"], [role="tablist"]')) {
        return parentElement;
      }
      const isScrolled = /auto|scroll/.test(getComputedStyle(parentElement).overflowY);
      return isScrolled ? parentElement : groundOf(parentElement);
    }

    /** Where its letters are: its box may be wider. */
    function inkOf(element: HTMLElement): DOMRect {
      if ('value' in element) return element.getBoundingClientRect();
      const range = document.createRange();
      range.selectNodeContents(element);
      return range.getBoundingClientRect();
    }
  });
}
