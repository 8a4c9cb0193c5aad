/** To be called for the keys of an element: the Tab key goes round in it. */
export function keepTabInside(event: KeyboardEvent): void {
  if (event.key !== 'Tab') return;
  const stops = [
    ...(event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>(
      'a[href], button:enabled, input, select, textarea, [tabindex]:not([tabindex="-1"])',
    ),
  ].filter((stop) => stop.checkVisibility());
  const [edge, opposite] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
  const { activeElement } = document;
  // Backwards, the key also leads out of a dialog that has the focus as a whole.
  const isAtEdge = activeElement === edge || (event.shiftKey && activeElement?.contains(edge ?? null));
  if (!isAtEdge) return;
  event.preventDefault();
  opposite?.focus();
}
