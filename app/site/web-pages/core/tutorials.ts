import { percentOf } from '../../lib/basics/values';
import type { ProgressSummary } from '../../shared/tour';

/** How many tutorials there are, where the page can't ask. */
const TOTAL = 16;

/** How far the user has come in the tutorials, on this device. */
export function tutorialProgress(): ProgressSummary {
  const progress = window.ZANTour?.progress();
  return {
    completed: progress?.completed ?? {},
    done: progress?.done || 0,
    total: progress?.total || TOTAL,
    active: progress?.active ?? null,
  };
}

/** Shows the progress in the elements of these ids: a count, a bar, and a sentence about it. */
export function showProgress(
  ids: Record<'count' | 'bar' | 'text', string>,
  { done, total }: ProgressSummary,
  sentence: string,
): void {
  const write = (id: string, text: string) => {
    const element = document.getElementById(id);
    if (element) element.textContent = text;
  };
  write(ids.count, `${done} / ${total}`);
  write(ids.text, sentence);
  const bar = document.getElementById(ids.bar);
  if (bar) bar.style.width = `${percentOf(done, total)}%`;
}

/** Calls back when a tutorial is finished, and when all are forgotten. */
export function followProgress(listener: () => void): void {
  for (const type of ['zantour:complete', 'zantour:reset']) window.addEventListener(type, listener);
}

/**
 * Makes everything with `data-tour-start` start that tutorial. On a page without tutorials, `otherwise` takes the
 * click; left out, the element does what it does by itself.
 */
export function startTutorialsOnClick(otherwise?: () => void): void {
  document.addEventListener('click', (event) => {
    const button = (event.target as Element).closest<HTMLElement>('[data-tour-start]');
    const { tourStart, tourStep = '' } = button?.dataset ?? {};
    if (!tourStart || !(window.ZANTour || otherwise)) return;
    event.preventDefault();
    if (window.ZANTour) window.ZANTour.start(tourStart, { step: Number.parseInt(tourStep, 10) || 0 });
    else otherwise?.();
  });
}
