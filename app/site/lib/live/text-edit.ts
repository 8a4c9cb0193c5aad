import { additionsTo, behindSameLetters } from '../store/join/additions';

/** One stretch of a text replaced by another. Positions count UTF-16 units, as fields and the shared text do. */
export interface TextEdit {
  at: number;
  removed: number;
  inserted: string;
  /** Whether it only gives an item its new number. */
  isCount?: boolean;
}

/** The smallest edit that turns one text into the other. `caret` is where the user's stands after it. */
export function editBetween(before: string, after: string, caret?: number | null): TextEdit {
  const shorter = Math.min(before.length, after.length);
  let prefix = mostLetters(shorter, (count) => before.slice(0, count) === after.slice(0, count));
  // The caret tells where the edit was: "the " typed before "thing" could as well be "e th" inside it, which would tear
  // a peer's word apart.
  const typedAt = (caret ?? -1) - (after.length - shorter);
  const isEditAt = (at: number) =>
    at >= 0 && at <= prefix && tail(before, shorter - at) === tail(after, shorter - at);
  // A word that is put before another one comes with the space before it, as one does that is written behind it.
  const isBeforeWord = typedAt === prefix && isLetter(before[prefix]);
  if (isEditAt(typedAt) && !isBeforeWord) prefix = typedAt;
  else {
    // Who has gone on elsewhere since has rather changed whole words, each with the space before it.
    let wordAt = prefix;
    if (isLetter(before[prefix]) && isLetter(after[prefix])) while (isLetter(before[wordAt - 1])) wordAt--;
    if (before[wordAt - 1] === ' ' && isEditAt(wordAt - 1)) prefix = wordAt - 1;
    else if (isEditAt(wordAt)) prefix = wordAt;
  }
  // Many emoji begin or end alike, and half of one is no text.
  if (/[\ud800-\udbff]/.test(before[prefix - 1] ?? '')) prefix--;
  let suffix = mostLetters(shorter - prefix, (count) => tail(before, count) === tail(after, count));
  if (/^[\udc00-\udfff]/.test(tail(before, suffix))) suffix--;
  return {
    at: prefix,
    removed: before.length - suffix - prefix,
    inserted: after.slice(prefix, after.length - suffix),
  };
}

/** How many letters two texts share at one end. They are compared by halves: letter by letter, a key in a long text would wait for it. */
function mostLetters(limit: number, areSame: (count: number) => boolean): number {
  let [least, most] = [0, limit];
  while (least < most) {
    const middle = Math.ceil((least + most) / 2);
    if (areSame(middle)) least = middle;
    else most = middle - 1;
  }
  return least;
}

const isLetter = (letter = '') => /[\p{L}\p{N}\p{M}]/u.test(letter);

/** Where a place is after an edit. */
export function mapPosition(position: number, { at, removed, inserted }: TextEdit): number {
  if (position <= at) return position;
  if (position >= at + removed) return position + inserted.length - removed;
  return Math.min(position, at + inserted.length);
}

/** So many letters tell a place in a text apart from others. */
const MAX_CONTEXT = 64;

/** Where a caret stands in a text that has changed in many places at once: after the same words as before. */
export function positionAfterSameWords(before: string, after: string, caret: number): number {
  const position = Math.min(caret, before.length);
  const [begun, rest] = [before.slice(0, position), before.slice(position)];
  // Whoever has put a space behind a sentence begins the next one. What has come between stays apart from that, unless it has
  // a space of its own before it.
  const isBegun =
    /[.!?…] $/.test(begun) &&
    after.startsWith(begun) &&
    after[position] !== ' ' &&
    after.length > before.length;
  const end = after.length - rest.length;
  if (isBegun && after.endsWith(` ${rest}`)) return end;
  // Somebody else had begun at the same place, and has gone on before their space.
  if (isBegun && /^ (\s|$)/.test(rest) && after.endsWith(rest)) return end + 1;
  const added = additionsTo(before, after);
  if (added) return behindSameLetters(position, after, added);
  // The same few letters may stand in several places.
  const expected = mapPosition(position, editBetween(before, after));
  for (let length = Math.min(position, MAX_CONTEXT); length > 0; length = Math.floor(length / 2)) {
    const words = before.slice(position - length, position);
    let nearest = Number.POSITIVE_INFINITY;
    for (let at = after.indexOf(words); at >= 0; at = after.indexOf(words, at + 1)) {
      if (Math.abs(at + length - expected) < Math.abs(nearest - expected)) nearest = at + length;
    }
    if (nearest <= after.length) return nearest;
  }
  return Math.min(position, after.length);
}

/** The edits of a change as the shared text reports it, each in the text that the ones before it have left. */
export function editsOf(delta: { retain?: number; delete?: number; insert?: unknown }[]): TextEdit[] {
  const edits: TextEdit[] = [];
  let position = 0;
  let edit: TextEdit | undefined;
  for (const { retain, delete: removed = 0, insert } of delta) {
    if (retain) {
      position += retain;
      edit = undefined;
      continue;
    }
    if (!edit) {
      edit = { at: position, removed: 0, inserted: '' };
      edits.push(edit);
    }
    const inserted = typeof insert === 'string' ? insert : '';
    edit.removed += removed;
    edit.inserted += inserted;
    position += inserted.length;
  }
  return edits;
}

function tail(text: string, length: number): string {
  return text.slice(text.length - length);
}
