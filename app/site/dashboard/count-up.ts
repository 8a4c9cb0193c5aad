import { prefersStillness } from '../lib/page/page';

const COUNT_UP_MS = 700;

const running = new WeakMap<HTMLElement, { target: number; frame: number }>();

/** Empties the place of a number that is about to count up from nothing. */
export function showPlaceholder(element: HTMLElement): void {
  cancelAnimationFrame(running.get(element)?.frame ?? 0);
  running.delete(element);
  element.replaceChildren();
}

/** Counts from the number that the element shows. A count that is on its way to the same target goes on. */
export function animateNumber(element: HTMLElement, target: number): void {
  const count = running.get(element);
  if (count?.target === target) return;
  cancelAnimationFrame(count?.frame ?? 0);
  const start = Number(element.textContent) || 0;
  let firstTime: number | undefined;

  function show(progress: number): void {
    element.textContent = String(Math.round(start + (target - start) * (1 - (1 - progress) ** 3)));
    if (progress < 1) awaitFrame();
    else running.delete(element);
  }

  function awaitFrame(): void {
    const frame = requestAnimationFrame((time) => {
      firstTime ??= time;
      show(Math.min((time - firstTime) / COUNT_UP_MS, 1));
    });
    running.set(element, { target, frame });
  }

  if (start === target || prefersStillness()) show(1);
  else awaitFrame();
}
