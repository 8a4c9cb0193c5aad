/** Marks the one element that is chosen among its like; those with a role say so too. */
export function markOnly<Choice extends HTMLElement>(
  all: Iterable<Choice>,
  isChosen: (one: Choice) => boolean,
): void {
  for (const one of all) {
    one.classList.toggle('is-active', isChosen(one));
    if (one.role === 'tab') one.ariaSelected = String(isChosen(one));
  }
}

/** As `markOnly`, for panels: the others are hidden. */
export function showOnly<Choice extends HTMLElement>(
  all: Iterable<Choice>,
  isChosen: (one: Choice) => boolean,
): void {
  const panels = [...all];
  markOnly(panels, isChosen);
  for (const panel of panels) panel.hidden = !isChosen(panel);
}
