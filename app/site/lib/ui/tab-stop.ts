/**
 * How the arrows go through things: in a `grid` to what lies beside, above and below; in `order` all four through marks
 * that lie scattered; in a `column` only up and down, and the page keeps the other two.
 */
type Way = 'grid' | 'order' | 'column';

const CHOSEN = '[aria-selected="true"], [aria-current]:not([aria-current="false"])';

/**
 * Makes the things of a list one stop for the Tab key, however many there are: the arrows, Home and End move among them.
 * `selector` finds them in `box`, those too that are drawn later. The stop is the thing that was last in use, or the
 * chosen one. The function returned makes another thing the stop.
 */
export function oneTabStop(box: Element, selector: string, way: Way = 'grid') {
  let stop: HTMLElement | undefined;
  /** After a click the arrows are the page's: whoever uses the mouse wants to scroll by them, or to turn the page. */
  let cameByKey = false;
  const usable = `:is(${selector}):not(:disabled, [hidden])`;
  const things = () => [...box.querySelectorAll<HTMLElement>(usable)];

  function settle(): void {
    const all = things();
    const last = stop;
    stop =
      all.find((thing) => thing === document.activeElement) ??
      all.find((thing) => thing.matches(CHOSEN)) ??
      all.find((thing) => thing === last) ??
      all[0];
    for (const thing of all) {
      const tabIndex = thing === stop ? 0 : -1;
      if (thing.getAttribute('tabindex') !== String(tabIndex)) thing.tabIndex = tabIndex;
    }
  }

  function move(event: KeyboardEvent): void {
    if (!cameByKey || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
    const all = things();
    const index = all.indexOf(event.target as HTMLElement);
    const goal = index < 0 ? undefined : goals(all, index, way)[event.key];
    if (!goal) return;
    // The page may have a use of its own for these keys. At the list's end, they scroll.
    event.stopPropagation();
    const next = goal();
    if (!next) return;
    event.preventDefault();
    next.focus();
  }

  box.addEventListener('keydown', (event) => move(event as KeyboardEvent));
  box.addEventListener('focusin', ({ target }) => {
    cameByKey = (target as Element).matches(':focus-visible');
    settle();
  });
  const attributeFilter = ['tabindex', 'aria-selected', 'aria-current', 'disabled', 'hidden'];
  new MutationObserver(settle).observe(box, { subtree: true, childList: true, attributeFilter });
  settle();

  return (thing: HTMLElement | null | undefined): void => {
    stop = thing ?? stop;
    settle();
  };
}

/** The same for rows that have something more to press: from a row, the Tab key leads to its own, and to no other's. */
export function oneTabStopInRows(
  box: Element,
  { rows, main, more, way }: { rows: string; main: string; more: string; way?: Way },
): void {
  oneTabStop(box, main, way);
  const stopAt = oneTabStop(box, more, way);
  box.addEventListener('focusin', ({ target }) => {
    if (target instanceof Element && target.matches(main))
      stopAt(target.closest(rows)?.querySelector<HTMLElement>(more));
  });
}

type Goal = () => HTMLElement | undefined;

function goals(all: HTMLElement[], index: number, way: Way): Record<string, Goal | undefined> {
  const back = () => all[index - 1];
  const on = () => all[index + 1];
  const ends = { Home: () => all[0], End: () => all.at(-1) };
  if (way === 'column') return { ...ends, ArrowUp: back, ArrowDown: on };
  const across = { ...ends, ArrowLeft: back, ArrowRight: on };
  if (way === 'order') return { ...across, ArrowUp: back, ArrowDown: on };
  return { ...across, ArrowUp: () => inNextRow(all, index, -1), ArrowDown: () => inNextRow(all, index, 1) };
}

/** What lies nearest in the next row: `way` is 1 for the one below, -1 for the one above. */
function inNextRow(all: HTMLElement[], index: number, way: 1 | -1): HTMLElement | undefined {
  const boxes = all.map((thing) => thing.getBoundingClientRect());
  const here = boxes[index] ?? new DOMRect();
  let nearest: { thing: HTMLElement; down: number; aside: number } | undefined;
  for (const [other, { top, left }] of boxes.entries()) {
    const down = way * (top - here.top);
    const aside = Math.abs(left - here.left);
    const thing = all[other];
    if (!thing || down < here.height / 2) continue;
    const isNearer = !nearest || down < nearest.down || (down === nearest.down && aside < nearest.aside);
    if (isNearer) nearest = { thing, down, aside };
  }
  return nearest?.thing;
}
