const GAP = 6;
const MARGIN = 8;

/** Places a popover under its button and inside the window. Its styles may put it elsewhere on small screens. */
export function placeUnder(button: HTMLElement, popover: HTMLElement): void {
  const { left, bottom } = button.getBoundingClientRect();
  const furthest = innerWidth - popover.offsetWidth - MARGIN;
  popover.style.setProperty('--top', `${Math.max(MARGIN, bottom + GAP)}px`);
  popover.style.setProperty('--left', `${Math.max(MARGIN, Math.min(left, furthest))}px`);
}

/** To be called for the keys of an element: the Tab key goes round in it. */
export function keepTabInside(event: KeyboardEvent): void {
  if (event.key !== 'Tab') return;
  const stops = [
    ...(event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>(
      'a[href], button:enabled, input, select, textarea, [tabindex]:not([tabindex="-1"])',
    ),
  ].filter((stop) => stop.checkVisibility());
  const [edge, opposite] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
  if (document.activeElement !== edge) return;
  event.preventDefault();
  opposite?.focus();
}
