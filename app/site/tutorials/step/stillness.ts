/** Keeps the page under a tutorial from scrolling, and where the user shall only look, from anything else. */
export interface Stillness {
  begin(isWhole: boolean): void;
  end(): void;
}

export function createStillness(overlay: HTMLElement): Stillness {
  // Only what was made inert here, so that free() leaves alone what the page itself had made
  // inert.
  const still = new Set<HTMLElement>();

  function free(): void {
    for (const element of still) element.inert = false;
    still.clear();
  }

  return {
    begin(isWhole) {
      const { dataset, style } = document.body;
      // begin() runs again with each step. Without the ??=, the second run would store its own
      // 'hidden' as the page's value.
      dataset.zanTourPrevOverflow ??= style.overflow;
      style.overflow = 'hidden';
      if (!isWhole) return free();
      for (const element of document.body.children) {
        // What holds the overlay must stay usable, or the card would be inert with it.
        if (!(element instanceof HTMLElement) || element.inert || element.contains(overlay)) continue;
        element.inert = true;
        still.add(element);
      }
    },
    end() {
      const { dataset, style } = document.body;
      free();
      if (dataset.zanTourPrevOverflow === undefined) return;
      style.overflow = dataset.zanTourPrevOverflow;
      delete dataset.zanTourPrevOverflow;
    },
  };
}
