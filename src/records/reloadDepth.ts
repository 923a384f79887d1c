/** Who has read further down than this has the rows above brought up to date, not thousands of them. */
const MOST_ROWS = 200;

/** Of a shared list, so many rows below those in sight are brought up to date with them. */
const NEAR_ROWS = 5;

/** How many rows a screen shows, until somebody scrolls. */
const FIRST_ROWS = 4;

/**
 * Knows how far down a reload reads. A shared list is reloaded so often that it is only down to the rows in
 * sight: those further down wait until somebody scrolls there.
 */
export function createReloadDepth(isShared: boolean) {
  /** How many rows there are down to the last one in sight, and down to the last one that is up to date. */
  let inSight = FIRST_ROWS;
  let upToDate = Number.POSITIVE_INFINITY;

  return {
    most: MOST_ROWS,

    /** For the next reload, while so many new rows are held back above those in sight. */
    next: (news: number) =>
      isShared ? Math.min(news + inSight + NEAR_ROWS, MOST_ROWS) : MOST_ROWS,

    /** Returns whether some of the rows in sight are out of date now. */
    noteInSight(rows: number): boolean {
      inSight = rows;
      return inSight > upToDate;
    },

    /** So many were read. After the most that ever are, no row further down waits for it. */
    noteRead(rows = MOST_ROWS): void {
      upToDate = rows < MOST_ROWS ? rows : Number.POSITIVE_INFINITY;
    },

    clear(): void {
      inSight = FIRST_ROWS;
      upToDate = Number.POSITIVE_INFINITY;
    },
  };
}
