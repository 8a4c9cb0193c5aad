/** What no file's name may hold, and what would only be in the way there. Letters of every language stay. */
const SIGNS = /[^\p{L}\p{M}\p{N}_\s-]+/gu;

// A title of signs alone leaves nothing to make a name of: then `otherwise` holds.

/** A title as a file's name, without its ending: "Psalm 23: Año de gracia" is psalm-23-año-de-gracia. */
export function fileStem(title: string, otherwise: string): string {
  const words = title
    .normalize('NFC')
    .toLowerCase()
    .replace(SIGNS, ' ')
    .replace(/[\s_-]+/g, '-');
  return shortened(words.replace(/^-/, ''), 60) || otherwise;
}

/** A title as a file's name, with its capitals: "Psalm 23: Notes!" is Psalm-23-Notes. */
export function fileStemAsTyped(title: string, otherwise: string, { space = '-', most = 60 } = {}): string {
  const words = title.normalize('NFC').replace(SIGNS, '').trim();
  return shortened(words.replace(/\s+/g, space), most) || otherwise;
}

/** The first characters, none of them halved. */
const shortened = (name: string, most: number) => [...name].slice(0, most).join('').replace(/-$/, '');
