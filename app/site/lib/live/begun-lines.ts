import type { ContentString, ID, Item, Text as SharedText, Transaction, YTextEvent } from 'yjs';
import { holds, letterOf, lettersIn, placesOf } from './letters';
import { editsOf, type TextEdit } from './text-edit';
import { insertBeside } from './whole-words';

type Library = typeof import('yjs');

/** What the sign of an item is made of. */
const SIGN = /[\d.) \t•-]/;
/** Whoever begins to write in an empty line hasn't seen by then that others have just done so. */
const UNSEEN_MS = 1500;
/** So long others may write at the sentence that they have begun there. Until its end a space parts it from the next one. */
const SENTENCE_MS = 30_000;

/**
 * Parts the lines of those who begin at one place in the same moment: without an end between them, they would be glued. The page does so whose
 * words come to stand second. `own` are the numbers under which it has written.
 */
export function createBegunLines(Y: Library, text: SharedText, own: Set<number>, lineEnd: object) {
  /** The first letters of lines before which somebody else has begun. */
  let glued: { letter: ID; at: number }[] = [];
  /** The first letters of what others have begun in empty lines. */
  let fresh: { letter: ID; at: number }[] = [];

  const letterAt = (at: number) => Y.createRelativePositionFromTypeIndex(text, at).item;

  const noteGlued = (letter: ID) => void glued.push({ letter, at: Date.now() });

  function characterBefore(letter: ID): string | undefined {
    const [place] = placesOf(text, [{ ...letter, length: 1 }]);
    return place && text.toString()[place.at - 1];
  }

  function partAt(letter: ID, transaction: Transaction): void {
    insertBeside(Y, transaction, text, letter, '\n', true);
    const [place] = placesOf(text, [{ ...letter, length: 1 }]);
    if (place) text.format(place.at - 1, 1, lineEnd);
  }

  const isLineStart = (all: string, at: number) => (all[at - 1] ?? '\n') === '\n';

  const isUnseen = ({ at }: { at: number }) => at > Date.now() - UNSEEN_MS;

  function noteFresh(all: string, { at, inserted }: TextEdit): void {
    const isLine = isLineStart(all, at) && (all[at + inserted.length] ?? '\n') === '\n';
    const letter = isLine && /\p{L}/u.test(inserted) && letterAt(at);
    fresh = fresh.filter(isUnseen);
    if (letter) fresh.push({ letter, at: Date.now() });
  }

  return {
    /** To be called in each change by this page. */
    noteOwn({ delta }: YTextEvent): void {
      if (fresh.length === 0) return;
      const all = text.toString();
      for (const { at, inserted } of editsOf(delta)) {
        const next = isLineStart(all, at) && /^\S+$/.test(inserted) ? letterAt(at + inserted.length) : null;
        if (next && fresh.some((one) => isUnseen(one) && Y.compareIDs(one.letter, next))) noteGlued(next);
      }
    },
    /** To be called in each change by others. */
    note({ delta, transaction: { beforeState } }: YTextEvent): void {
      const all = text.toString();
      const edits = editsOf(delta);
      for (const edit of edits) noteFresh(all, edit);
      const ends = edits.flatMap(({ at, inserted }) => {
        const end = at + inserted.length;
        const isBefore = /\p{L}[^\n]*$/u.test(inserted) && /\S/.test(all[end] ?? '');
        return isBefore && isLineStart(all, at) ? end : [];
      });
      let [end, begun]: [number, Item | null] = [0, null];
      for (let item = text._start; item && ends.length > 0; item = item.right) {
        if (item.deleted || !item.countable) continue;
        const { id, origin } = item;
        const isNew = id.clock >= (beforeState.get(id.client) ?? 0);
        const isGlued = begun && !isNew && ends.includes(end) && own.has(id.client) && !hasHeard(begun, item);
        if (isGlued && beginsLine(Y, text, origin)) noteGlued(id);
        begun = isNew ? (begun ?? item) : null;
        end += item.length;
      }
    },
    /** To be called behind that. Those that were `led` there go on with what stands before them. */
    part(led: ID[], origin: unknown): void {
      if (glued.length === 0) return;
      const isLed = (letter: ID) => led.some((first) => Y.compareIDs(first, letter));
      const now = glued
        .filter(({ letter, at }) => !isLed(letter) && at > Date.now() - SENTENCE_MS)
        .map((one) => ({ ...one, before: characterBefore(one.letter) ?? '\n' }));
      glued = now.filter(({ before }) => before === ' ');
      const letters = now.filter(({ before }) => /\S/.test(before)).map(({ letter }) => letter);
      if (letters.length > 0)
        text.doc?.transact((transaction) => {
          for (const letter of letters) partAt(letter, transaction);
        }, origin);
    },
  };
}

/** Whether words were written before others, and not only came to stand there: then they tell what was behind them. */
function hasHeard({ rightOrigin }: Item, next: Item): boolean {
  for (let item: Item | null = next; item && rightOrigin; item = item.left) {
    if (holds(lettersIn(item), rightOrigin)) return true;
    if (item !== next && item.countable && !item.deleted) return false;
  }
  return false;
}

/** Whether a letter is a line's end or, behind that, of an item's sign. */
export function isOfSign(Y: Library, text: SharedText, { client, clock }: ID): boolean {
  const letter = letterOf(Y, text, { client, clock });
  if (!text.doc || !SIGN.test(letter)) return letter === '\n';
  const { id, origin } = Y.getItem(text.doc.store, { client, clock }) as Item;
  return beginsLine(Y, text, clock > id.clock ? { client, clock: clock - 1 } : origin, SIGN);
}

/** Numbers that somebody has given to items while others took these away: what is left of such an item, perhaps behind the words of the line above. */
export function strayNumbers(Y: Library, text: SharedText): Item[] {
  const stray: Item[] = [];
  let at = 0;
  for (let item = text._start; item; item = item.right) {
    if (item.deleted || !item.countable) continue;
    const { str = '' } = item.content as Partial<ContentString>;
    const end = at + item.length;
    // A long text is looked at with each letter of others', and hardly ever has such a number.
    if (/^\d+$/.test(str) && hasLostSign(item) && isOfSign(Y, text, item.id)) {
      const all = text.toString();
      const isBehindSpace = /[^\S\n]/.test(all[at - 1] ?? ' ');
      if (!isBehindSpace && !/[.)]/.test(all[end] ?? '')) stray.push(item);
    }
    at = end;
  }
  return stray;
}

/** Whether the rest of an item's sign is gone from behind its number. */
function hasLostSign({ right }: Item): boolean {
  let next = right;
  while (next && !('str' in next.content)) next = next.right;
  return next?.deleted === true && /^[.)]/.test((next.content as ContentString).str);
}

/**
 * Whether letters were written at the beginning of a line, and not behind others that somebody has taken out since. The new number of a list's
 * item was written behind the old one.
 */
function beginsLine(Y: Library, { doc }: SharedText, origin: ID | null, sign?: RegExp): boolean {
  let last = origin;
  while (doc && last) {
    const { content, id, origin: before } = Y.getItem(doc.store, last) as Item;
    const { client, clock } = last;
    const letter = (content as Partial<ContentString>).str?.[clock - id.clock];
    if (letter !== undefined && !sign?.test(letter)) return letter === '\n';
    last = clock > id.clock ? Y.createID(client, clock - 1) : before;
  }
  return true;
}
