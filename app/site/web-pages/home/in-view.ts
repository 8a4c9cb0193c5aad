/**
 * Runs an effect on an element the first time it scrolls into view: figures count up, sections get
 * a class. Both exported functions pass their elements to `onFirstSight`, and with `isStill`
 * nothing is observed or changed.
 */
const COUNTING_MS = 1100;
const REVEALED =
  '.home-section-head, .home-path-card, .home-flow-step, .home-progress-card, .home-tool-explorer';

/** Lets the figures count up when they come into view. */
export function countUpInView(isStill: boolean): void {
  if (isStill) return;
  onFirstSight(document.querySelectorAll<HTMLElement>('[data-count]'), { threshold: 0.35 }, countUp);
}

/** Lets the sections fade in when they come into view. */
export function revealInView(isStill: boolean): void {
  const sections = document.querySelectorAll<HTMLElement>(REVEALED);
  if (isStill || sections.length === 0) return;
  // Set only when an observer follows that will add `is-visible`.
  document.body.classList.add('reveal-ready');
  onFirstSight(sections, { threshold: 0.12, rootMargin: '0px 0px -40px' }, (section) =>
    section.classList.add('is-visible'),
  );
}

function onFirstSight(
  elements: Iterable<HTMLElement>,
  options: IntersectionObserverInit,
  act: (element: HTMLElement) => void,
): void {
  const observer = new IntersectionObserver((entries) => {
    for (const { isIntersecting, target } of entries) {
      if (!isIntersecting) continue;
      // Each element is let go before the effect, so scrolling back doesn't repeat it.
      observer.unobserve(target);
      act(target as HTMLElement);
    }
  }, options);
  for (const element of elements) observer.observe(element);
}

function countUp(element: HTMLElement): void {
  const target = Number.parseInt(element.dataset.count ?? '', 10);
  // A count that is missing, zero or no number leaves the text as it stands.
  if (!target || element.dataset.counted) return;
  element.dataset.counted = '1';
  const start = performance.now();
  function step(now: number): void {
    // A frame's time can lie before `start`, hence the lower bound; the upper one makes the last
    // step land exactly on the target.
    const passed = Math.min(1, Math.max(0, now - start) / COUNTING_MS);
    // Fast at first, then slower: at half time 1 - 0.5 ** 3 = 0.875, so 31102 already shows
    // 27,214.
    element.textContent = Math.round(target * (1 - (1 - passed) ** 3)).toLocaleString();
    if (passed < 1) requestAnimationFrame(step);
  }
  requestAnimationFrame(step);
}
