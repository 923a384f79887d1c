/** Who has read further down than this has the rows above brought up to date, not thousands of them. */
const MOST_ROWS = 200;

/** Of a shared list, so many rows below those in sight are brought up to date with them. */
const NEAR_ROWS = 5;

/** How many rows a screen shows, until somebody scrolls. */
const FIRST_ROWS = 4;

interface ReloadOptions {
  isShared: boolean;
  /** How many new rows are held back above those in sight. */
  countNews: () => number;
  /** Reads so many rows again, from the top of the list on. */
  read: (rows: number) => Promise<void>;
  /** The question whether the load that has just begun is still to be waited for. */
  watch: () => () => boolean;
}

/**
 * Brings the rows shown up to date where they stand, for whoever reads or works on them: the list never shrinks
 * to its first page. A shared list is reloaded so often that it is only down to the rows in sight: those further
 * down wait until somebody scrolls there.
 */
export function createReload({ isShared, countNews, read, watch }: ReloadOptions) {
  /** How many rows there are down to the last one in sight, and down to the last one that is up to date. */
  let inSight = FIRST_ROWS;
  let upToDate = Number.POSITIVE_INFINITY;
  let running: { isAwaited: () => boolean; isAskedAgain: boolean; done: Promise<void> } | undefined;

  return {
    reload,

    /** Returns whether some of the rows in sight are out of date now. */
    noteInSight(rows: number): boolean {
      inSight = rows;
      return inSight > upToDate;
    },

    /** Brings all rows up to date that ever are. Once, also where it fails: one scrolls on. */
    reloadAll(): void {
      noteRead();
      void read(MOST_ROWS);
    },

    noteRead,

    clear(): void {
      inSight = FIRST_ROWS;
      upToDate = Number.POSITIVE_INFINITY;
    },
  };

  /** Asked for while it runs, it runs once more afterwards, and whoever waits for it waits for both. */
  function reload(): Promise<void> {
    if (running?.isAwaited()) {
      running.isAskedAgain = true;
      return running.done;
    }
    const end = read(isShared ? Math.min(countNews() + inSight + NEAR_ROWS, MOST_ROWS) : MOST_ROWS);
    const mine = { isAwaited: watch(), isAskedAgain: false, done: end.then(goOn) };
    running = mine;
    return mine.done;

    async function goOn(): Promise<void> {
      if (!mine.isAwaited()) return;
      running = undefined;
      if (mine.isAskedAgain) await reload();
    }
  }

  /** So many were read. After the most that ever are, no row further down waits for it. */
  function noteRead(rows = MOST_ROWS): void {
    upToDate = rows < MOST_ROWS ? rows : Number.POSITIVE_INFINITY;
  }
}
