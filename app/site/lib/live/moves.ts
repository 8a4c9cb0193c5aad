import type { ID, Text as SharedText, Transaction, YTextEvent } from 'yjs';
import { MINUTE } from '../basics/dates';
import { listIn, recordIn } from '../store/storage';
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
import { type Copy, findAgain, pairs } from './put-again';
import { areOfOne } from './writers';

type Library = typeof import('yjs');

// Whoever moves words of a shared text deletes them in one place and writes them in another. Others may be writing among them just then, and
// what they write is to go along. So each change that takes out more than a letter tells two things of itself: where the letters stand now,
// and which ones it has left beside them on purpose. What is found between was not heard of yet. All places in which a
// letter has stood are one family, over all texts of a document: what is written, corrected, moved or taken out in one of them counts for all.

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

/** What others have told of what they cut. */
export interface Told {
  /** Whether they have left a letter on purpose beside that, or had heard of it when they cut the one `beside` it. */
  hasSeen(letter: ID, beside?: ID): boolean;
  /** Whether they have cut a letter that the user had taken out without their knowledge. */
  hasCutErased(letter: ID): boolean;
}

/** What a page knows of the moves in all texts of a document: a paragraph may go from one to another. */
export const createMemory = () => ({
  copies: [] as Copy[],
  /** What this page has put somewhere on purpose. */
  placed: [] as Letters[],
  /** What this page has cut lately. */
  cuts: [] as (Stretch & { at: number })[],
  /** What others had written by when, before each of their last changes. */
  heard: [] as { at: number; before: Map<number, number> }[],
  /** What the user has taken out on this page, and how many copies were known by then. */
  erased: new Map<string, number>(),
  /** What the user has put in elsewhere, or brought back. */
  putAgain: new Set<string>(),
  /** What others have just told that they moved. It may have gone through several texts, and is looked at when all have heard of it. */
  news: [] as { moved: Copy[]; transaction: Transaction }[],
  /** What others have moved just when the user had taken out all of it: each time one move. */
  spared: [] as Letters[][],
  /** What stands for letters that others have cut, until they put these in again. */
  standIns: [] as Copy[],
  /** What the user has just put in, and others had put elsewhere since it was cut. */
  fetched: [] as Letters[],
  /** How often others have told of what they cut or moved. */
  told: 0,
});

export type Memory = ReturnType<typeof createMemory>;

export function createMoves(Y: Library, text: SharedText, ownOrigin: unknown, memory: Memory) {
  const { copies, placed, erased, putAgain, spared, standIns } = memory;
  /** What an undo has just written that stands elsewhere already. */
  let doubles: Letters[] = [];

  /** Whether the user has taken out a letter, and put it in nowhere since. */
  const isTakenOut = (letter: ID) => erased.has(nameOf(letter)) && !putAgain.has(nameOf(letter));

  /** How far others had written before what came so lately that the user may not have seen it. */
  const beforeFresh = () => memory.heard.find(({ at }) => at > Date.now() - SELECTED_MS)?.before;

  function isFresh({ client, clock }: ID): boolean {
    const before = beforeFresh();
    return before !== undefined && client !== text.doc?.clientID && clock >= (before.get(client) ?? 0);
  }

  /** Letters that an undo has written anew, or that have followed others: the library notes where they stand. */
  function writtenAnew({ beforeState, doc }: Transaction): Copy[] {
    const known = beforeState.get(doc.clientID) ?? 0;
    const anew: Copy[] = [];
    for (const { _start } of doc.share.values())
      for (let item = _start; item; item = item.right) {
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
      // A long paragraph is asked for letter by letter.
      for (const { client, clock, length, to } of copies) {
        const at = one.clock - clock;
        if (client === one.client && at >= 0 && at < length) add({ client: to.client, clock: to.clock + at });
        const from = one.clock - to.clock;
        if (to.client === one.client && from >= 0 && from < length) add({ client, clock: clock + from });
      }
    }
  }

  /** Who has written a letter, whoever has moved it since. */
  function writerOf(letter: ID): number {
    const isCopied = (one: ID) => copies.some(({ to, length }) => holds({ ...to, length }, one));
    return [...familyOf(letter)].find((one) => !isCopied(one))?.client ?? letter.client;
  }

  /** Where a letter stands that is gone from its place. */
  function homeOf(letter: ID): ID | undefined {
    for (const one of familyOf(letter)) if (isThere(one)) return one;
    return undefined;
  }

  /**
   * What has come again of words that the user has taken out: others have moved them without having heard of that, or taken back that they had
   * moved them. Whoever has taken out all of it that they knew has rather moved it, too.
   */
  function cameAgain(moved: Copy[], { beforeState }: Transaction): Letters[] {
    if (erased.size === 0) return [];
    const isErased = (letter: ID) => [...familyOf(letter)].some(isTakenOut);
    const letters = moved.flatMap(({ client, clock, length, to }) =>
      Array.from({ length }, (_, index) => ({
        from: { client, clock: clock + index },
        to: { client: to.client, clock: to.clock + index, length: 1 },
      })),
    );
    const again = letters.filter(({ from }) => isErased(from));
    // A line's sign and number come and go by themselves.
    const isKnown = ({ client, clock }: ID) => clock < (beforeState.get(client) ?? 0);
    const isKnownWord = ({ to }: { to: ID }) =>
      /\p{L}/u.test(letterOf(Y, text, to)) && [...familyOf(to)].some(isKnown);
    if (again.filter(isKnownWord).length === letters.filter(isKnownWord).length) {
      if (again.length > 0) spared.push(again.map(({ to }) => to));
      return [];
    }
    // They may have moved it once more.
    for (const { to } of again) erased.set(nameOf(to), copies.length);
    return again.map(({ to }) => to);
  }

  /**
   * What the user has put elsewhere, and others have, too: both had cut it before they heard of each other, and it would stand twice. It stays where
   * its writer has put it, and else where the page with the higher number has. What has been taken out there since goes here, too.
   */
  function placedTwice(moved: Copy[]): Letters[] {
    if (placed.length === 0) return [];
    let isThereStill = false;
    const twice = moved.flatMap(({ to, length }) =>
      Array.from({ length }, (_, index) => {
        const theirs = { client: to.client, clock: to.clock + index, length: 1 };
        const family = [...familyOf(theirs)];
        const there = family.filter(isThere);
        const isOwn = (one: ID) => placed.some((letters) => holds(letters, one));
        const own = there.find(isOwn) ?? family.find((one) => isOwn(one) && isTakenOut(one));
        if (!own) return [];
        isThereStill ||= there.some(isOwn) && there.some(({ client }) => client === to.client);
        const writer = writerOf(theirs);
        const [isOurs, isTheirs] = [own, to].map(({ client }) => areOfOne(client, writer));
        const isKept = isOurs === isTheirs ? own.client > to.client : isOurs;
        return isKept || !isThere(own) ? theirs : { ...own, length: 1 };
      }).flat(),
    );
    return isThereStill ? twice : [];
  }

  /** The letter for which one stands, or that itself. */
  function originalOf(letter: ID): ID {
    const found = standIns.find(({ to, length }) => holds({ ...to, length }, letter));
    return found ? { client: found.client, clock: found.clock + letter.clock - found.to.clock } : letter;
  }

  /** The same with the letters for which those stand that were put in again. */
  function ofOriginals(found: Copy[]): Copy[] {
    const isStandIn = (copy: Copy) =>
      standIns.some(({ to, length }) => holds({ ...to, length }, copy) || holds(copy, to));
    return found.flatMap((copy) => {
      if (!isStandIn(copy)) return copy;
      const { client, clock, length, to } = copy;
      return Array.from({ length }, (_, index) => ({
        ...originalOf({ client, clock: clock + index }),
        length: 1,
        to: Y.createID(to.client, to.clock + index),
      }));
    });
  }

  /**
   * Whoever puts in what they have cut takes it from wherever others have put it meanwhile: it would stand twice. What has been taken out there
   * doesn't come again.
   */
  function takenFrom(found: Copy[]): Letters[] {
    const letters = found.flatMap(({ client, clock, length, to }) =>
      Array.from({ length }, (_, index) => {
        const from = { client, clock: clock + index };
        const hasMoved = !putAgain.has(nameOf(from)) && haveOthersMoved(from);
        const there = hasMoved ? [...familyOf(from)].filter(isThere) : [];
        return { to: { client: to.client, clock: to.clock + index }, hasMoved, there };
      }),
    );
    if (!letters.some(({ there }) => there.length > 0)) return [];
    const taken = letters
      .flatMap(({ to, hasMoved, there }) => (hasMoved && there.length === 0 ? to : there))
      .map((letter) => ({ ...letter, length: 1 }));
    // What the user had corrected in these words before isn't left there alone.
    const rest = spared.filter((moved) => moved.some((one) => taken.some((letter) => holds(letter, one))));
    return [...taken, ...rest.flat()];
  }

  /** Whether others have moved a letter since the user has taken it out here. */
  function haveOthersMoved(letter: ID): boolean {
    const known = erased.get(nameOf(letter)) ?? 0;
    if (copies.findLastIndex(({ isHeard }) => isHeard) < known) return false;
    const since = copies.slice(known).filter(({ isHeard }) => isHeard);
    const family = [...familyOf(letter)];
    return since.some(({ to, length }) => family.some((one) => holds({ ...to, length }, one)));
  }

  const isElsewhere = (letter: ID) => homeOf(letter) !== undefined && haveOthersMoved(letter);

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
    isThere,
    homeOf,
    /** Where others have put a letter that the user has taken out. It has gone there, too, but what was typed over it belongs there. */
    erasedHomeOf: (letter: ID): ID | undefined =>
      erased.has(nameOf(letter))
        ? [...familyOf(letter)].findLast((one) =>
            copies.some(({ to, length, isHeard }) => isHeard && holds({ ...to, length }, one)),
          )
        : undefined,
    writerOf,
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
    isPlaced: (letter: ID) => placed.some((one) => holds(one, letter)),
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
        for (const letter of deletedIn(transaction)) {
          erased.set(nameOf(letter), copies.length);
          erased.set(nameOf(originalOf(letter)), copies.length);
        }
      if (isMeant && !isMuch(transaction)) return;
      const isSelected = !transaction.meta.has(KEEPS_NEWS);
      const pieces = piecesOf(text, transaction);
      const cut = stretchesOf(pieces, 'cut');
      memory.cuts = memory.cuts.filter(({ at }) => at > Date.now() - MOVE_MS);
      if (isMeant) memory.cuts.unshift(...cut.map((stretch) => ({ ...stretch, at: Date.now() })));
      const moved = isMeant ? [] : writtenAnew(transaction);
      if (isMeant)
        for (const stretch of stretchesOf(pieces, 'new')) {
          const found = ofOriginals(findAgain(stretch, memory.cuts));
          memory.fetched.push(...takenFrom(found));
          moved.push(...found);
          if (found.length > 0) placed.push(...stretch.letters);
        }
      // What the user has put in again was never meant to go, from whichever place.
      for (const { client, clock, length } of moved)
        for (let at = 0; at < length; at++)
          for (const one of familyOf({ client, clock: clock + at })) putAgain.add(nameOf(one));
      if (isUndone) doubles = doublesIn(pieces, moved);
      copies.push(...moved);
      if (moved.length === 0 && cut.every(({ words }) => words.length < 2)) return;
      const name = `${NAME}${doc.clientID}:${Y.getState(doc.store, doc.clientID)}`;
      const isOfWhole = isSelected && cut.some(({ words }) => isWhole(words));
      const value = {
        seen: seenBeside(Y, pieces, (piece, cut) =>
          isUndone
            ? cut.endsWith('\n') || piece.words.startsWith('\n')
            : isMeant && !(isSelected && isWhole(cut) && isFresh(piece)),
        ).map(({ client, clock }) => [client, clock]),
        cut: cut
          .flatMap(({ letters }) => letters)
          .map(({ client, clock, length }) => [client, clock, length]),
        ...(isMeant && { known: [...((isOfWhole && beforeFresh()) || transaction.beforeState)] }),
        moved: moved.map(({ client, clock, length, to }) => [client, clock, length, to.clock]),
      };
      doc.transact(() => text.setAttribute(name, value), ownOrigin);
    },
    /** To be called in each change by others. Pages of earlier versions tell nothing. */
    hear({ keysChanged, transaction }: YTextEvent): Told | undefined {
      const at = Date.now();
      memory.heard = [
        ...memory.heard.filter((one) => one.at > at - SELECTED_MS),
        { at, before: transaction.beforeState },
      ];
      const names = [...keysChanged].filter((name) => String(name).startsWith(NAME));
      if (names.length === 0) return undefined;
      memory.told++;
      const seen = new Set<string>();
      const cutsTold: { cut: Letters[]; known: Map<number, number> }[] = [];
      for (const name of names) {
        const told = recordIn(text.getAttribute(name));
        const writer = text._map.get(name)?.id.client ?? 0;
        for (const [client = 0, clock = 0] of numbersIn(told.seen)) seen.add(nameOf({ client, clock }));
        cutsTold.push({
          cut: numbersIn(told.cut).map(([client = 0, clock = 0, length = 0]) => ({ client, clock, length })),
          known: new Map(numbersIn(told.known).map(([client = 0, clock = 0]) => [client, clock])),
        });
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
        memory.news.push({ moved, transaction });
      }
      const isKnown = ({ client, clock }: ID, beside: ID) =>
        cutsTold.some(
          ({ cut, known }) =>
            clock < (known.get(client) ?? 0) && cut.some((letters) => holds(letters, beside)),
        );
      return {
        hasSeen: (letter, beside) =>
          seen.has(nameOf(letter)) || (beside !== undefined && isKnown(letter, beside)),
        hasCutErased: (letter) =>
          erased.has(nameOf(letter)) &&
          cutsTold.some(({ cut }) => cut.some((letters) => holds(letters, letter))),
      };
    },
    /** What has to go behind the last undo, once. */
    takeDoubles(): Letters[] {
      const letters = doubles;
      doubles = [];
      return letters;
    },
    originalOf,
    /** Says that letters stand for others until these are back. */
    standFor: (letters: Letters[], given: Letters[]) => void standIns.push(...pairs(letters, given)),
    /** What has to go where it stood, once. */
    takeFetched(): Letters[] {
      const letters = eachOnce(memory.fetched);
      memory.fetched = [];
      return letters;
    },
    /** What has to go again, once. */
    takeUnwanted(): Letters[] {
      const { news } = memory;
      memory.news = [];
      const again = news.flatMap(({ moved, transaction }) => cameAgain(moved, transaction));
      return eachOnce([...again, ...news.flatMap(({ moved }) => placedTwice(moved))]);
    },
  };
}

const nameOf = ({ client, clock }: ID) => `${client}:${clock}`;

const eachOnce = (letters: Letters[]) => [
  ...new Map(letters.map((letter) => [nameOf(letter), letter])).values(),
];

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
