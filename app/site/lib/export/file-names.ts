import { slugOf } from '../basics/wording';

// Both give a name without its ending. A title in another script leaves nothing to make one of.

/** "Psalm 23: Notes!" is psalm-23-notes. */
export function fileStem(title: string, otherwise: string): string {
  return slugOf(title) || otherwise;
}

/** "Psalm 23: Notes!" is Psalm-23-Notes. */
export function fileStemAsTyped(title: string, otherwise: string, { space = '-', most = 60 } = {}): string {
  const words = title.replace(/[^\w\s-]/g, '').trim();
  return words.replace(/\s+/g, space).slice(0, most) || otherwise;
}
