import { clamp } from '../../lib/basics/values';
import { type Opening, type Place, tell } from './opening';

const PAUSE_MS = 1500;

export interface ProgressKeeper {
  /**
   * What is in view without the reader having gone there, as at opening: it must not take the place of what was read
   * before. Without a percentage, the last one stands.
   */
  show(locator: string | null, percent?: number): void;
  /** The reader has come to another place. */
  report(locator: string | null, percent?: number): void;
  /** Saves what waits, now. */
  flush(): void;
}

/** Keeps the place in view, and saves it once it stays. */
export function createProgressKeeper(opening: Opening): ProgressKeeper {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Where the reader is until they leave it for the first time. */
  let start: string | undefined;
  let hasMoved = false;
  let isWaiting = false;

  function flush(): void {
    clearTimeout(timer);
    if (!isWaiting) return;
    isWaiting = false;
    const { item, asset, kelderhallId = null, place } = opening;
    const saved = { assetId: asset.id, locator: place.locator, percent: Math.round(place.percent) };
    void window.JXLibrary?.progress.set(item.id, { ...saved, kelderhallId }).then(({ error }) => {
      if (!error) tell(opening.onProgress, saved);
    });
  }

  /** Takes over the place in view, and gives it as a text that can be compared. */
  function setPlace(locator: string | null, percent?: number): string {
    const before = Math.round(opening.place.percent);
    const isNumber = percent !== undefined && Number.isFinite(percent);
    const place: Place = { locator, percent: isNumber ? clamp(percent, 0, 100) : opening.place.percent };
    opening.place = place;
    if (Math.round(place.percent) !== before) opening.draw();
    return `${locator} ${place.percent}`;
  }

  return {
    flush,
    show(locator, percent) {
      const key = setPlace(locator, percent);
      start ??= key;
    },
    report(locator, percent) {
      const isAtStart = setPlace(locator, percent) === start;
      if (opening.isReadOnly || (isAtStart && !hasMoved)) return;
      hasMoved = true;
      isWaiting = true;
      clearTimeout(timer);
      timer = setTimeout(flush, PAUSE_MS);
    },
  };
}

/** Offers to go on where an earlier reading has ended. */
export function offerResume(opening: Opening): void {
  const { earlier } = opening;
  if (!earlier?.locator && !earlier?.percent) return;
  opening.offersResume = true;
  opening.draw();
}
