import { clamp } from '../../lib/basics/values';
import { type Opening, type Place, tell } from './opening';

const PAUSE_MS = 1500;

export interface ProgressKeeper {
  /** The reader has come to another place. Without a percentage, the last one stands. */
  report(locator: string | null, percent?: number): void;
  /** Saves what waits, now. */
  flush(): void;
}

/** Keeps the place in view, and saves it once it stays. */
export function createProgressKeeper(opening: Opening): ProgressKeeper {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** The first report only tells what is in view: it must not take the place of what was read before. */
  let first: string | undefined;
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

  return {
    flush,
    report(locator, percent) {
      const before = Math.round(opening.place.percent);
      const isNumber = percent !== undefined && Number.isFinite(percent);
      const place: Place = { locator, percent: isNumber ? clamp(percent, 0, 100) : opening.place.percent };
      opening.place = place;
      if (Math.round(place.percent) !== before) opening.draw();
      const key = `${locator} ${place.percent}`;
      first ??= key;
      if (opening.isReadOnly || (key === first && !isWaiting)) return;
      // From now on, the first place is one like any other.
      first = '';
      isWaiting = true;
      clearTimeout(timer);
      timer = setTimeout(flush, PAUSE_MS);
    },
  };
}
