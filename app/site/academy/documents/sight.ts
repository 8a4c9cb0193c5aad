/** Tells of elements that come near the window's view, or leave it. */
export function followSight(tell: (element: Element, isNear: boolean) => void): IntersectionObserver {
  // Counts also within what scrolls on the page, which a margin of the root doesn't.
  const options: IntersectionObserverInit & { scrollMargin: string } = { scrollMargin: '100%' };
  return new IntersectionObserver((changes) => {
    for (const { target, isIntersecting } of changes) tell(target, isIntersecting);
  }, options);
}
