import type { ID, Text as SharedText, Transaction, YTextEvent } from 'yjs';
import { MINUTE } from '../basics/dates';
import { listIn, recordIn } from '../store/storage';
import { isSentenceEnded } from '../writing/spaces';
import {
  cutIn,
  firstOf,
  goesOnWith,
  holds,
  type Letters,
  lastOf,
  letterOf,
  lettersAt,
  lettersIn,
  type Piece,
  piecesOf,
  type Stretch,
  stretchesOf,
} from './letters';
import { sentencesOf } from './same-words';
import { type LeftEnd, leftEndsIn } from './undone';

type Library = typeof import('yjs');

// Whoever moves words of a shared text deletes them in one place and writes them in another. Others may be writing among them just then, and
// what they write is to go along. So each change that takes out more than a letter tells two things of itself: where the letters stand now,
// and which ones it has left beside them on purpose. What is found between was not heard of yet.

/** The change tells it as an attribute of the text, by a name that begins so. Pages that don't know it leave it alone. */
const NAME = 'moved:';
/** Whoever moves words puts them in again within this time after cutting them. */
const MOVE_MS = 10 * MINUTE;
/** Whoever cuts has selected that within this time before. What others have written there since was never meant to stay behind. */
const SELECTED_MS = 1500;
/** No letter is moved more often. A strange page may tell of moves without end. */
const MOST_MOVES = 100;
/** No page may write more at once. */
const MOST_LETTERS = 200_000;

/** What a change tells by this name that leaves others' words alone by itself, however new they are. */
export const KEEPS_NEWS = 'keeps news';

/** Letters that stand in another place instead, or once more. */
interface Copy extends Letters {
  to: ID;
  /** Whether others have told of it. */
  isHeard?: boolean;
}

interface Undone {
  doubles: Letters[];
  ends: LeftEnd[];
}

/** Whether others have left a letter on purpose beside what they have cut. */
export type HasSeen = (letter: ID) => boolean;

export function createMoves(Y: Library, text: SharedText, ownOrigin: unknown) {
  const copies: Copy[] = [];
  /** What this page has put somewhere on purpose. */
  const placed: Letters[] = [];
  /** What this page has cut lately. */
  let cuts: (Stretch & { at: number })[] = [];

  /** What others had written by when, before each of their last changes. */
  let heard: { at: number; before: Map<number, number> }[] = [];

  /** What the user has taken out on this page, and how many copies were known by then. */
  const erased = new Map<string, number>();
  /** What the user has put in elsewhere, or brought back. */
  const putAgain = new Set<string>();
  /** What has come again of that, with words that others have moved. */
  let unwanted: Letters[] = [];
  /** What an undo has just written that stands elsewhere already, and the ends of lines that it has left. */
  let undone: Undone = { doubles: [], ends: [] };

  /** Whether others have written a letter so lately that the user may not have seen it. */
  function isFresh({ client, clock }: ID): boolean {
    const [{ before } = {}] = heard.filter(({ at }) => at > Date.now() - SELECTED_MS);
    return before !== undefined && client !== text.doc?.clientID && clock >= (before.get(client) ?? 0);
  }

  /** Letters that an undo has written anew, or that have followed others: the library notes where they stand. */
  function writtenAnew({ beforeState, doc }: Transaction): Copy[] {
    const known = beforeState.get(doc.clientID) ?? 0;
    const anew: Copy[] = [];
    for (let item = text._start; item; item = item.right) {
      const { redone } = item;
      if (redone?.client === doc.clientID && redone.clock >= known)
        anew.push({ ...lettersIn(item), to: redone });
    }
    return anew;
  }

  /** A letter as it stands, or has stood, in several places: it may have been moved, and back. */
  function* familyOf(letter: ID): Generator<ID> {
    const family = [letter];
    const add = (id: ID) => {
      if (family.length < MOST_MOVES && !family.some((one) => Y.compareIDs(one, id))) family.push(id);
    };
    for (const one of family) {
      yield one;
      for (const copy of copies) {
        const { client, clock, length, to } = copy;
        if (holds(copy, one)) add({ client: to.client, clock: to.clock + one.clock - clock });
        if (holds({ ...to, length }, one)) add({ client, clock: clock + one.clock - to.clock });
      }
    }
  }

  /** Where a letter stands that is gone from its place. */
  function homeOf(letter: ID): ID | undefined {
    for (const one of familyOf(letter)) if (isThere(one)) return one;
    return undefined;
  }

  /**
   * What has come again of words that the user has taken out: others have moved them without having heard of that, or taken back that they had
   * moved them. Whoever has taken out all of it has rather moved it, too.
   */
  function cameAgain(moved: Copy[], isUndone: boolean): Letters[] {
    if (erased.size === 0) return [];
    const isErased = (letter: ID) =>
      (isUndone ? [...familyOf(letter)] : [letter])
        .map(nameOf)
        .some((one) => erased.has(one) && !putAgain.has(one));
    const letters = moved.flatMap(({ client, clock, length, to }) =>
      Array.from({ length }, (_, index) => ({
        from: { client, clock: clock + index },
        to: { client: to.client, clock: to.clock + index, length: 1 },
      })),
    );
    const again = letters.filter(({ from }) => isErased(from));
    // A line's sign and number come and go by themselves.
    const isOfWord = ({ to }: { to: ID }) => /\p{L}/u.test(letterOf(Y, text, to));
    return again.filter(isOfWord).length < letters.filter(isOfWord).length ? again.map(({ to }) => to) : [];
  }

  /** Whether a letter stands somewhere, and others have moved it since the user has taken it out here. */
  function isElsewhere(letter: ID): boolean {
    const since = copies.slice(erased.get(nameOf(letter)));
    const family = [...familyOf(letter)];
    return (
      family.some(isThere) &&
      since.some(({ to, length, isHeard }) => isHeard && family.some((one) => holds({ ...to, length }, one)))
    );
  }

  /** Lines that an undo has brought back, and that others have put elsewhere meanwhile: they would stand there twice. */
  function doublesIn(pieces: Piece[], anew: Copy[]): Letters[] {
    const isDouble = (letter: ID) => {
      const copy = anew.find(({ to, length }) => holds({ ...to, length }, letter));
      return copy && isElsewhere({ client: copy.client, clock: copy.clock + letter.clock - copy.to.clock });
    };
    return stretchesOf(pieces, 'new').flatMap((stretch) => {
      const words = [...stretch.words.matchAll(/\p{L}/gu)].flatMap(({ index }) =>
        lettersAt(stretch, index, 1),
      );
      return words.length > 0 && words.every(isDouble) ? stretch.letters : [];
    });
  }

  function isThere(id: ID): boolean {
    const { store } = text.doc ?? {};
    return store !== undefined && id.clock < Y.getState(store, id.client) && !Y.getItem(store, id).deleted;
  }

  return {
    homeOf,
    /** What others have cut beyond what the user had taken out: that is no neighbour of their words any more. */
    withoutErased(piece: Piece): Piece[] {
      const { client, clock, words } = piece;
      const isErased = (at: number) => erased.has(nameOf({ client, clock: clock + at }));
      const parts: Piece[] = [];
      for (let from = 0, to = 0; from < words.length; from = to) {
        while (to < words.length && isErased(to) === isErased(from)) to++;
        const part = { ...piece, clock: clock + from, length: to - from, words: words.slice(from, to) };
        if (!isErased(from)) parts.push(part);
      }
      return parts;
    },
    /** Where a letter of the user's stands that others have moved. What the user has moved or taken out is no longer where it was written. */
    movedTo(letter: ID): ID | undefined {
      if (copies.length === 0 || erased.has(nameOf(letter))) return undefined;
      return placed.some((one) => holds(one, letter)) ? undefined : homeOf(letter);
    },
    /** Whether a letter was cut, and put in again. */
    isBack: (letter: ID | null) => copies.some(({ to, length }) => holds({ ...to, length }, letter)),
    isPlaced: (letters: Letters) => placed.some((one) => holds(one, letters)),
    /** Whether some of these were put there. */
    hasPlaced: (letters: Letters[]) =>
      letters.some((one) => placed.some((own) => holds(one, own) || holds(own, one))),
    /** To be called in each change by this page. */
    tell({ transaction }: YTextEvent): void {
      const { origin, doc } = transaction;
      // An undo takes out the user's own words, whatever others have written among them, but leaves their lines.
      const isUndone = origin instanceof Y.UndoManager;
      const isMeant = origin !== ownOrigin && !isUndone;
      if (origin !== ownOrigin)
        for (const letter of deletedIn(transaction)) erased.set(nameOf(letter), copies.length);
      if (isMeant && !isMuch(transaction)) return;
      const isSelected = !transaction.meta.has(KEEPS_NEWS);
      const pieces = piecesOf(Y, text, transaction);
      const cut = stretchesOf(pieces, 'cut');
      cuts = cuts.filter(({ at }) => at > Date.now() - MOVE_MS);
      if (isMeant) cuts.unshift(...cut.map((stretch) => ({ ...stretch, at: Date.now() })));
      const moved = isMeant ? [] : writtenAnew(transaction);
      if (isMeant)
        for (const stretch of stretchesOf(pieces, 'new')) {
          const found = findAgain(stretch, cuts);
          moved.push(...found);
          if (found.length > 0) placed.push(...stretch.letters);
        }
      // What the user has put in again was never meant to go.
      for (const { client, clock, length } of moved)
        for (let at = 0; at < length; at++) putAgain.add(nameOf({ client, clock: clock + at }));
      if (isUndone) undone = { doubles: doublesIn(pieces, moved), ends: leftEndsIn(pieces) };
      copies.push(...moved);
      if (moved.length === 0 && cut.every(({ words }) => words.length < 2)) return;
      const name = `${NAME}${doc.clientID}:${Y.getState(doc.store, doc.clientID)}`;
      const value = {
        seen: seenBeside(Y, pieces, (piece, cut) =>
          isUndone
            ? cut.endsWith('\n') || piece.words.startsWith('\n')
            : isMeant && !(isSelected && isWhole(cut) && isFresh(piece)),
        ).map(({ client, clock }) => [client, clock]),
        moved: moved.map(({ client, clock, length, to }) => [client, clock, length, to.clock]),
        ...(isUndone && { isUndone }),
      };
      doc.transact(() => text.setAttribute(name, value), ownOrigin);
    },
    /** To be called in each change by others. Pages of earlier versions tell nothing. */
    hear({ keysChanged, transaction }: YTextEvent): HasSeen | undefined {
      const at = Date.now();
      heard = [...heard.filter((one) => one.at > at - SELECTED_MS), { at, before: transaction.beforeState }];
      const names = [...keysChanged].filter((name) => String(name).startsWith(NAME));
      if (names.length === 0) return undefined;
      const seen = new Set<string>();
      for (const name of names) {
        const told = recordIn(text.getAttribute(name));
        const writer = text._map.get(name)?.id.client ?? 0;
        for (const [client = 0, clock = 0] of numbersIn(told.seen)) seen.add(nameOf({ client, clock }));
        const moved = numbersIn(told.moved).map(([client = 0, clock = 0, length = 0, to = 0]) => {
          return {
            client,
            clock,
            length: Math.min(length, MOST_LETTERS),
            to: Y.createID(writer, to),
            isHeard: true,
          };
        });
        copies.push(...moved);
        unwanted.push(...cameAgain(moved, told.isUndone === true));
      }
      return (letter) => seen.has(nameOf(letter));
    },
    /** What is to be mended behind the last undo, once. */
    takeUndone(): Undone {
      const found = undone;
      undone = { doubles: [], ends: [] };
      return found;
    },
    /** What has to go again, once. */
    takeUnwanted(): Letters[] {
      const letters = unwanted;
      unwanted = [];
      return letters;
    },
  };
}

const nameOf = ({ client, clock }: ID) => `${client}:${clock}`;

const deletedIn = ({ deleteSet }: Transaction): ID[] =>
  [...deleteSet.clients].flatMap(([client, ranges]) =>
    ranges.flatMap(({ clock, len }) =>
      Array.from({ length: len }, (_, index) => ({ client, clock: clock + index })),
    ),
  );

/** Whether a change does more than to write or delete a letter. Behind the letter is an end that nobody sees. */
function isMuch({ beforeState, afterState, deleteSet, doc }: Transaction): boolean {
  const written = (afterState.get(doc.clientID) ?? 0) - (beforeState.get(doc.clientID) ?? 0);
  const cut = [...deleteSet.clients.values()].flat().reduce((sum, { len }) => sum + len, 0);
  return written > 2 || cut > 1;
}

function numbersIn(found: unknown): number[][] {
  const rows = listIn(found).map((row) => listIn(row) as number[]);
  return rows.filter((row) => row.every((number) => Number.isSafeInteger(number) && number >= 0));
}

/** Whoever takes out a word corrects it, and leaves the rest of the line. */
const isWhole = (cut: string) => /\S\s+\S/.test(cut);

/**
 * The letters beside those that were cut, which stay there on purpose. What was written behind these goes along, unless it `isSeen`. That is
 * also told what was cut there.
 */
function seenBeside(Y: Library, pieces: Piece[], isSeen: (piece: Piece, cut: string) => boolean): ID[] {
  const seen: ID[] = [];
  const gone = cutIn(pieces);
  let last: Piece | undefined;
  let cut = '';
  for (const piece of pieces) {
    if (piece.state === 'new') continue;
    const wasGone = last !== undefined && gone.has(last.item);
    if (wasGone && !isSeen(piece, cut) && goesOnWith(Y, piece, gone)) gone.add(piece.item);
    const isGone = gone.has(piece.item);
    if (last && isGone && !wasGone) seen.push(lastOf(last));
    if (wasGone && !isGone) seen.push(firstOf(piece));
    cut = isGone ? cut + piece.words : '';
    last = piece;
  }
  return seen;
}

const PARTS = [(text: string) => text.split(/(?<=\n)|(?=\n)/), sentencesOf];

/** Where a sentence begins in what was cut, and where one ends. */
const SENTENCE_START = /(?:^|[\n\u2028]|[.!?…]["'”’)]*)\s*(?:(?:\d+[.)]|[•-])\s+)?$/;
const SENTENCE_END = /^\s*(?:$|[\n\u2028])/;

/** Where whole sentences stand in what was cut, or all of that. Who writes anew soon has a few letters in a row that were there before. */
function wholeIn(cut: string, own: string, from = 0): number {
  for (let at = cut.indexOf(own, from); at >= 0; at = cut.indexOf(own, at + 1)) {
    const isEnded = isSentenceEnded(own) || SENTENCE_END.test(cut.slice(at + own.length));
    if (isEnded && SENTENCE_START.test(cut.slice(0, at))) return at;
  }
  return -1;
}

/** Finds what was put in among what was cut: all of it, or its lines, or their sentences. */
function findAgain(stretch: Stretch, cuts: Stretch[]): Copy[] {
  /** What was found last. The same few words may stand in several places, and what was next to them rather comes next again. */
  let [last, end] = [cuts[0], 0];
  function find(words: string, at: number, [part, ...finer] = PARTS): Copy[] {
    if (!/\p{L}/u.test(words)) return [];
    for (const own of [words, words.replace(/^\n+|\n+$/g, ''), words.trim()]) {
      const next = last ? wholeIn(last.words, own, end) : -1;
      const cut = next < 0 ? cuts.find((one) => wholeIn(one.words, own) >= 0) : last;
      if (!cut) continue;
      const from = next < 0 ? wholeIn(cut.words, own) : next;
      [last, end] = [cut, from + own.length];
      return pairs(lettersAt(cut, from, own.length), lettersAt(stretch, at + words.indexOf(own), own.length));
    }
    let begin = at;
    return (part?.(words) ?? []).flatMap((own) => {
      begin += own.length;
      return find(own, begin - own.length, finer);
    });
  }
  return find(stretch.words, 0);
}

/** Two rows of as many letters, stretch by stretch. */
function pairs(from: Letters[], to: Letters[]): Copy[] {
  const found: Copy[] = [];
  let [index, done] = [0, 0];
  for (const { client, clock, length } of from) {
    for (let passed = 0; passed < length; ) {
      const other = to[index];
      if (!other) return found;
      const count = Math.min(length - passed, other.length - done);
      const copy = { client: other.client, clock: other.clock + done };
      found.push({ client, clock: clock + passed, length: count, to: copy });
      passed += count;
      done += count;
      if (done === other.length) [index, done] = [index + 1, 0];
    }
  }
  return found;
}
