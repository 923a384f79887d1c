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
    const heads = texts.filter((element) => element.matches('[role="heading"], h1, h2'));
    return texts.flatMap((element) => {
      const text = wordsOf(element);
      if (!text.trim()) return [];
      if (isCut(element)) return [`${text} (cut)`];
      if (isBeside(element)) return [`${text} (beyond the edge)`];
      const head = heads.find((other) => other !== element && isOn(element, other));
      return head ? [`${text} (on ${wordsOf(head)})`] : [];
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

    function isOn(one: HTMLElement, other: HTMLElement): boolean {
      const [a, b] = [one, other].map(inkOf);
      const isOneLayer = one.closest('[role="dialog"]') === other.closest('[role="dialog"]');
      if (!a || !b || !isOneLayer || one.contains(other) || other.contains(one)) return false;
      const width = Math.min(a.right, b.right) - Math.max(a.left, b.left);
      const height = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
      return width > 2 && height > 8;
    }

    /** Where its letters are: its box may be wider. */
    function inkOf(element: HTMLElement): DOMRect {
      const range = document.createRange();
      range.selectNodeContents(element);
      return range.getBoundingClientRect();
    }
  });
}
