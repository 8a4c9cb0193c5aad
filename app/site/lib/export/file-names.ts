import { slugOf } from '../basics/wording';

// A title in another script leaves nothing to make a name of: then `otherwise` holds.

/** A title as a file's name, without its ending: "Psalm 23: Notes!" is psalm-23-notes. */
export function fileStem(title: string, otherwise: string): string {
  return slugOf(title) || otherwise;
}

/** A title as a file's name, with its capitals: "Psalm 23: Notes!" is Psalm-23-Notes. */
export function fileStemAsTyped(title: string, otherwise: string, { space = '-', most = 60 } = {}): string {
  const words = title.replace(/[^\w\s-]/g, '').trim();
  return words.replace(/\s+/g, space).slice(0, most) || otherwise;
}
