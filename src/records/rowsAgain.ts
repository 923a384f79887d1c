/** Who has read further down than this has the rows above brought up to date, not thousands of them. */
const MOST_AGAIN = 200;

/** Of a busy list, so many rows below those in sight are brought up to date with them. */
const NEAR_ROWS = 5;

/** How many rows a screen shows, until somebody scrolls. */
const FIRST_ROWS = 4;

/**
 * Knows how many rows of a list are to be read again. A busy list is asked for so often that it is only
 * those near the rows in sight: the others wait until somebody scrolls there.
 */
export function createRowsAgain(isBusy: boolean) {
  /** How far down somebody has scrolled, and how far the rows are up to date. */
  let seen = FIRST_ROWS;
  let upToDate = Number.POSITIVE_INFINITY;

  return {
    most: MOST_AGAIN,

    /** The rows in sight stand below so many new ones that are held back. */
    nearSight: (news: number) =>
      isBusy ? Math.min(news + seen + NEAR_ROWS, MOST_AGAIN) : MOST_AGAIN,

    /**
     * Told how many rows there are down to the last one in sight. Returns whether some of them are still to
     * be read again.
     */
    see(rows: number): boolean {
      seen = rows;
      return seen > upToDate;
    },

    /** So many were read again. After the most that ever are, no row further down waits for it. */
    noteRead(rows = MOST_AGAIN): void {
      upToDate = rows < MOST_AGAIN ? rows : Number.POSITIVE_INFINITY;
    },

    clear(): void {
      seen = FIRST_ROWS;
      upToDate = Number.POSITIVE_INFINITY;
    },
  };
}
