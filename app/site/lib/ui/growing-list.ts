/** The part of a long list that has been drawn so far. */
export interface GrowingList {
  /** The things to draw now: `atLeast` so many, where one further down has to be there. */
  begin<T>(list: T[], atLeast?: number): T[];
  /** To be called after each drawing, with the element that holds the drawn things. */
  followEnd(box: Element | null | undefined): void;
  /** Starts with the first things again, from the next drawing on. */
  rewind(): void;
}

/** Tells the page's window that what is open over the page is about to be copied for the paper. */
export const COPY_FOR_PAPER = 'qv:copy-for-paper';

/**
 * Draws a list of thousands piece by piece: `atOnce` things at first, and so many more whenever the last one is less
 * than a screenful away. `area` is what scrolls, or null where that comes and goes with the list. One that is read
 * `upwards` begins with its last things.
 */
export function growingList(
  atOnce: number,
  area: Element | null,
  draw: () => void,
  { upwards = false } = {},
): GrowingList {
  let count = atOnce;
  let isWhole = true;
  const endWatcher = new IntersectionObserver(
    (entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      count += atOnce;
      draw();
    },
    { root: area, rootMargin: '100%', scrollMargin: '100%' },
  );
  let end: Element | null | undefined;
  let countOnScreen: number | undefined;
  // Paper has no end that anyone could scroll to. A rail isn't printed.
  function drawWhole(): void {
    if (isWhole || !end?.checkVisibility() || end.closest('.hub-rail')) return;
    countOnScreen = count;
    count = Number.POSITIVE_INFINITY;
    draw();
  }
  for (const event of ['beforeprint', COPY_FOR_PAPER]) addEventListener(event, drawWhole);
  addEventListener('afterprint', () => {
    if (countOnScreen === undefined) return;
    count = countOnScreen;
    countOnScreen = undefined;
    draw();
  });
  return {
    begin(list, atLeast = 0) {
      count = Math.max(count, atLeast);
      isWhole = list.length <= count;
      return upwards ? list.slice(-count) : list.slice(0, count);
    },
    followEnd(box) {
      endWatcher.disconnect();
      end = box;
      const last = upwards ? box?.firstElementChild : box?.lastElementChild;
      if (!isWhole && last) endWatcher.observe(last);
    },
    rewind() {
      count = atOnce;
    },
  };
}
