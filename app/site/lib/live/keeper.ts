import type { ID, Item, Text as SharedText, Transaction, YTextEvent } from 'yjs';
import { MINUTE } from '../basics/dates';
import { isSentenceEnded } from '../writing/spaces';
import { type Adrift, findAdrift, findAnew, NOTHING } from './adrift';
import { createBegunLines, isOfSign } from './begun-lines';
import {
  type Change,
  cutIn,
  firstOf,
  goesOnWith,
  holds,
  type Letters,
  lastOf,
  letterBefore,
  letterOf,
  lettersAt,
  lettersIn,
  piecesOf,
  placesOf,
  type Stretch,
  stretchesOf,
  without,
} from './letters';
import { createMemory, createMoves } from './moves';
import { indexOf } from './places';
import { sentencesOf } from './same-words';
import { createSelections } from './selections';
import { endLine, endWords, insertBeside } from './whole-words';

type Library = typeof import('yjs');

/** Whoever has lost their sentence begins it anew within this time. */
const LOST_MS = MINUTE;
/** So long after a deletion it may be told what it was. */
const UNTOLD_MS = 5000;
/** So many words are remembered that have lost their neighbour. */
const MOST_ADRIFT = 20;
/** Nobody moves the same words so often within that time. Two pages whose words stand beside each other's could lead them to and fro without end. */
const MOST_LEADS = 4;
const LEADS_MS = 10_000;
/** Whoever is writing stays where they are, though their line goes to another text: their words follow when they have rested for so long. */
export const RESTS_MS = 2500;

const POINT_SIGN = /^\s*(?:[•-]|\d+[.)])\s+$/;

/** A line up to where a sentence begins: behind another one, or the sign of a point. */
const SENTENCE_BEGIN = /^\s*(?:(?:[•-]|\d+[.)])\s+)?$|[.!?…]["'”’)]*\s*$/;

/**
 * Keeps what this page is writing together where others cut or move the words among which it stands. It goes to where these are now. Until they
 * stand anywhere, it has a line of its own, with what was begun of its sentence. Only the page that has written it does so: others would do it
 * a second time. `lineEnd` is how a line's end looks, and `memory` what is
 * known of all texts of the document.
 */
export function createKeeper(
  Y: Library,
  text: SharedText,
  origin: unknown,
  lineEnd = {},
  memory = createMemory(),
) {
  const moves = createMoves(Y, text, origin, memory);
  /** The numbers under which this page has written. */
  const own = new Set<number>();
  const begunLines = createBegunLines(Y, text, own, lineEnd);
  const selections = createSelections(Y, text, homeHere, moves.writerOf);
  /** What others have deleted without having told of it yet. */
  let untold: (Pick<Transaction, 'deleteSet'> & { at: number })[] = [];
  /** What others have cut lately. */
  let lost: (Stretch & { at: number })[] = [];
  let news: Adrift[] = [];
  let adrift: Adrift[] = [];
  /** What this page has led to another place lately. */
  let leads: { words: string; at: number }[] = [];
  /** How often others had told of what they cut or moved when this page has last looked. */
  let told = memory.told;
  /** What the user has last written here. */
  let typed: Letters & { at: number } = { client: 0, clock: 0, length: 0, at: 0 };
  /** Whether words wait until the user rests. */
  let isWaiting = false;

  /** Where a letter of this text stands in it by now. */
  function homeHere(letter: ID): ID | undefined {
    const home = moves.homeOf(letter) ?? moves.homeOf(moves.originalOf(letter));
    return home && textWith(home) === text ? home : undefined;
  }

  /** The letters of such words as they stand by now. */
  function lettersOf({ first, until, given }: Adrift): Letters[] {
    const letters: Letters[] = [];
    let isWithin = false;
    for (let item = text._start; item; item = item.right) {
      const all = lettersIn(item);
      if (until && holds(all, until)) break;
      isWithin ||= holds(all, first);
      if (!isWithin || item.deleted || !item.countable) continue;
      // Behind what others have put there, words may stand that have been led to them.
      if (!own.has(all.client)) break;
      letters.push(all);
    }
    return without(letters, [...given.letters, ...given.ends]);
  }

  /** Where a letter stands, or has stood. */
  function placeOf({ client, clock }: ID): number {
    const place = Y.createRelativePositionFromJSON({ item: { client, clock } });
    return indexOf(Y, text.doc, place, false);
  }

  function textOf(letters: Letters[]): string {
    const all = text.toString();
    const places = placesOf(text, letters).reverse();
    return places.map(({ at, length }) => all.slice(at, at + length)).join('');
  }

  /** The text in which a letter stands. */
  function textWith({ client, clock }: ID): SharedText {
    const { store } = text.doc ?? {};
    const isKnown = store && clock < Y.getState(store, client);
    return isKnown ? ((Y.getItem(store, { client, clock }) as Item).parent as SharedText) : text;
  }

  function erase(letters: Letters[]): void {
    for (const one of new Set(letters.map(textWith)))
      for (const { at, length } of placesOf(one, letters)) one.delete(at, length);
  }

  /**
   * Takes out the end of a line, unless that joins two. Where a line is back with its own end, it does not: then letters of that stand beside
   * it, and not those that were `led` there.
   */
  function closeLine(at: number, led?: Letters): boolean {
    const all = text.toString();
    const beside = [at - 1, at + 1];
    function isBack(place: number): boolean {
      const letter = Y.createRelativePositionFromTypeIndex(text, place).item;
      return led !== undefined && moves.isBack(letter) && !holds(led, letter);
    }
    const isSpare = beside.some((place) => (all[place] ?? '\n') === '\n' || isBack(place));
    if (all[at] !== '\n' || !isSpare) return false;
    text.delete(at, 1);
    return true;
  }

  /** Gives such words a line, as far as theirs was cut, and what was begun of their sentence. */
  function give(one: Adrift): void {
    const { above, below } = one;
    const all = text.toString();
    const words = textOf(lettersOf(one));
    const from = placeOf(one.first);
    const to = from + words.length;
    const [ahead = ''] = above.includes('\n') ? [] : all.slice(0, from).split('\n').slice(-1);
    // A word that was put into another's sentence was no sentence itself.
    const isWhole = own.has(one.beside.client) || /^(\n|$)/.test(below);
    const begun = isWhole && SENTENCE_BEGIN.test(ahead) ? begunSentence(above, words) : '';
    const isLine = above.includes('\n') || below.includes('\n');
    const space = !begun && isLine && /^ \S/.test(words) ? ' ' : '';
    text.doc?.transact(({ doc }) => {
      const write = (isMeant: boolean, work: () => void): Letters[] => {
        const clock = Y.getState(doc.store, doc.clientID);
        if (isMeant) work();
        return [{ client: doc.clientID, clock, length: Y.getState(doc.store, doc.clientID) - clock }];
      };
      const isGlued = (cut: string, beside = '\n') => cut.includes('\n') && beside !== '\n';
      // What others have put there since goes on with these words.
      const isBesideRest = !one.rest || !/\p{L}/u.test(all.slice(to, placeOf(one.rest)));
      const end = write(isBesideRest && isGlued(below, all[to]), () => endLine(Y, text, to, lineEnd));
      const letters = write(begun !== '', () => text.insert(from, begun, {}));
      const first = begun ? Y.createRelativePositionFromTypeIndex(text, from).item : null;
      const begin = write(isGlued(above, all[from - 1]), () => endLine(Y, text, from, lineEnd));
      if (space) text.delete(from, 1);
      if (isLine && words.startsWith('\n')) closeLine(from);
      const before = first ? (letterBefore(Y, text, first) ?? null) : undefined;
      one.given = { begun, letters, before, ends: [...begin, ...end], space };
      const cut = { words: above, letters: one.aboveLetters };
      if (first)
        moves.standFor(lettersAt(cut, above.length - begun.length, begun.length), [
          { ...first, length: begun.length },
        ]);
    }, origin);
  }

  /**
   * The letter beside which such words belong by now. Whoever wrote before them may have gone on there, and then they come behind all of that. A
   * space that was cut with the words before them may not come again: then they get another.
   */
  function homeOf(one: Adrift): ID | undefined {
    const { beside, since = [], given } = one;
    for (const letter of since) {
      const home = moves.homeOf(letter);
      if (home) return home;
    }
    const home = moves.homeOf(beside) ?? moves.erasedHomeOf(beside);
    if (home || one.isAhead || letterOf(Y, text, beside) !== ' ') return home;
    const word = letterBefore(Y, text, beside);
    const wordHome = word && moves.homeOf(word);
    if (wordHome) one.given = { ...given, space: ' ' };
    return wordHome;
  }

  /**
   * What the user has written in the beginning that such words were given. It goes along with what stands behind it there: with the letter for which
   * that stands, or with the words themselves.
   */
  function writtenIn(one: Adrift): Adrift[] {
    const { letters: given, before } = one.given;
    if (before === undefined) return [];
    const written: Adrift[] = [];
    let begun: ID | undefined;
    let isWithin = before === null;
    for (let item = text._start; item; item = item.right) {
      const all = lettersIn(item);
      if (holds(all, one.first)) break;
      const isGiven = given.some((letters) => holds(letters, all));
      if (isWithin && !item.deleted && item.countable) {
        if (begun && isGiven) {
          const beside = moves.originalOf(firstOf(all));
          written.push({
            ...one,
            beside,
            isAhead: true,
            since: [],
            first: begun,
            until: firstOf(all),
            given: NOTHING,
          });
          begun = undefined;
        } else if (!isGiven && own.has(all.client)) begun ??= firstOf(all);
      }
      isWithin ||= holds(all, before);
    }
    if (begun) one.first = begun;
    return written;
  }

  /** Puts such words beside their letter, wherever that is now. The caret goes along. */
  function join(one: Adrift, home: ID): void {
    const { isAhead, first, given } = one;
    const target = textWith(home);
    const isHere = target === text;
    const letters = lettersOf(one);
    const words = textOf(letters);
    const [into, from] = [placeOf(home) + Number(!isAhead), placeOf(first)];
    const [low, high] = isAhead ? [from + words.length, into] : [into, from];
    const between = placesOf(text, [...given.letters, ...given.ends]).filter(
      ({ at }) => at >= low && at < high,
    );
    const isThere = isHere && between.reduce((sum, { length }) => sum + length, low) === high;
    let led: Letters = { client: 0, clock: 0, length: 0 };
    text.doc?.transact((transaction) => {
      if (isThere) {
        for (const { at, length } of between) text.delete(at, length);
        if (given.space) text.insert(placeOf(first), given.space);
        return;
      }
      if (!words) return;
      const { doc } = transaction;
      let clock = Y.getState(doc.store, doc.clientID) + given.space.length;
      led = { client: doc.clientID, clock, length: words.length };
      insertBeside(Y, transaction, target, home, given.space + words, isAhead);
      // An undo of the user's takes them out there, and others' words follow them.
      for (const { client, clock: old, length } of letters) {
        Y.getItemCleanStart(transaction, Y.createID(client, old)).redone = Y.createID(doc.clientID, clock);
        clock += length;
      }
      // The user may be going on with them.
      if (!isAhead) endWords(Y, target, { at: placeOf(home) + 1, removed: 0, inserted: given.space + words });
    }, origin);
    text.doc?.transact(() => {
      erase(isThere ? given.letters : [...given.letters, ...letters]);
      // Others may have gone on in that line. Then it needs its end, and only what has become empty goes.
      const isEndBack = one.cutEnds.some(moves.homeOf);
      for (const { at } of placesOf(text, given.ends))
        if (!closeLine(at, isEndBack ? led : undefined)) closeLine(placeOf(first));
    }, origin);
  }

  /**
   * What others have deleted up to a change in which they tell of it. Every page knows of all deletions, and so they may come earlier, from
   * somebody else.
   */
  function deletedBy({ beforeState, deleteSet }: Transaction): Change {
    const all = [...untold.map((one) => one.deleteSet), deleteSet];
    untold = [];
    return { beforeState, deleteSet: Y.mergeDeleteSets(all) };
  }

  /** The letters before another that have come with a change, and were gone by then. */
  function cameGone(first: ID, { beforeState }: Change): ID[] {
    const letters: ID[] = [];
    const isNew = ({ client, clock }: ID) => clock >= (beforeState.get(client) ?? 0);
    for (let last = letterBefore(Y, text, first); last && isNew(last); last = letterBefore(Y, text, last))
      if (!moves.isThere(last)) letters.push(last);
    return letters;
  }

  function forgetLost(): void {
    lost = lost.filter(({ at }) => at > Date.now() - LOST_MS);
  }

  function beginsLine({ words, letters: [first] }: Stretch): boolean {
    const at = first ? placeOf(first) : 0;
    return words.startsWith('\n') || at === 0 || text.toString()[at - 1] === '\n';
  }

  /** What this page writes may begin a sentence anew that others have cut. */
  function noteOwn(event: YTextEvent): void {
    moves.tell(event);
    forgetLost();
    const { transaction } = event;
    if (transaction.origin !== origin) {
      begunLines.noteOwn(event);
      const { clientID } = transaction.doc;
      const [clock = 0, end = 0] = [transaction.beforeState, transaction.afterState].map((state) =>
        state.get(clientID),
      );
      typed = { client: clientID, clock, length: end - clock, at: Date.now() };
    }
    if (lost.length === 0 || transaction.origin === origin) return;
    for (const written of stretchesOf(piecesOf(text, transaction), 'new')) {
      // What the user has cut and put in again is no sentence to go on with, nor is what only goes on with a line.
      if (moves.hasPlaced(written.letters) || !beginsLine(written)) continue;
      for (const cut of lost) {
        const anew = findAnew(written, cut);
        if (anew) adrift.unshift(anew);
        if (anew) break;
      }
    }
  }

  /** Whether words have been led to and fro, and are to stay where they are. */
  function areRestless(words: string): boolean {
    leads = leads.filter(({ at }) => at > Date.now() - LEADS_MS);
    return leads.filter((one) => one.words === words).length >= MOST_LEADS;
  }

  /** Whether words may go where their neighbour is now. What is just being written would be parted if it went to another text. */
  function mayFollow(one: Adrift, home: ID): boolean {
    const isWritten = () => lettersOf(one).some((own) => holds(own, typed) || holds(typed, own));
    const isFree = textWith(home) === text || Date.now() >= typed.at + RESTS_MS || !isWritten();
    isWaiting ||= !isFree;
    return isFree;
  }

  /** Leads this page's words to where their neighbours are now, and gives the first letters of those that had just lost them. */
  function lead(): ID[] {
    // A line keeps its end, and its sign.
    const unwanted = moves.takeUnwanted().filter((letter) => !isOfSign(Y, text, letter));
    if (unwanted.length > 0) text.doc?.transact(() => erase(unwanted), origin);
    const fresh = news;
    news = [];
    adrift = [...fresh, ...adrift].slice(0, MOST_ADRIFT).filter((one) => {
      const words = textOf(lettersOf(one));
      // Who has only begun a line below others' words stays there.
      const isLine = words.startsWith('\n');
      const home = isLine ? undefined : homeOf(one);
      if (!home || !mayFollow(one, home)) {
        if (fresh.includes(one) && !moves.isPlaced(one.first)) give(one);
        return !isLine;
      }
      if (!areRestless(words)) {
        leads.push({ words, at: Date.now() });
        for (const written of writtenIn(one)) {
          const place = homeOf(written);
          if (place) join(written, place);
        }
        join(one, home);
      }
      return false;
    });
    return fresh.map(({ first }) => first);
  }

  return {
    movedTo: moves.movedTo,
    writerOf: moves.writerOf,
    follow: selections.follow,
    /** To be called in each change of the text. */
    note(event: YTextEvent): void {
      const { transaction } = event;
      own.add(transaction.doc.clientID);
      if (transaction.local) {
        if (transaction.origin !== origin) selections.forget();
        if (event.delta.length > 0) noteOwn(event);
        const fetched = moves.takeFetched();
        // Whoever has written hears of it when that is done.
        if (fetched.length > 0) queueMicrotask(() => text.doc?.transact(() => erase(fetched), origin));
        return;
      }
      if (event.delta.length > 0) begunLines.note(event);
      const told = moves.hear(event);
      if (!told) {
        const at = Date.now();
        const { deleteSet } = transaction;
        untold = untold.filter((one) => one.at > at - UNTOLD_MS);
        if (deleteSet.clients.size > 0) untold.push({ at, deleteSet });
        return;
      }
      const { hasSeen, hasCutErased } = told;
      const pieces = piecesOf(text, deletedBy(transaction)).flatMap((piece) => {
        if (piece.state === 'new') return [];
        return piece.state === 'cut' ? moves.withoutErased(piece) : piece;
      });
      const gone = cutIn(pieces);
      // Where others have taken such a line in hand themselves, it is theirs to place.
      adrift = adrift.filter(
        ({ first }) => !pieces.some((piece) => gone.has(piece.item) && holds(piece, first)),
      );
      news.push(
        ...findAdrift(
          pieces,
          (piece) =>
            piece.state === 'there' &&
            own.has(piece.client) &&
            !hasSeen(piece) &&
            !hasSeen(lastOf(piece)) &&
            !(/^(?:\d+$|[.)])/.test(piece.words) && isOfSign(Y, text, piece)),
          (piece) => goesOnWith(Y, piece, gone),
          (piece) => {
            const letter = letterBefore(Y, text, firstOf(piece));
            return letter && hasCutErased(letter) ? letter : undefined;
          },
        )
          // What the user has put somewhere stays there, unless the rest of that goes.
          .filter(({ first, beside }) => !moves.isPlaced(first) || moves.isPlaced(beside))
          .filter(({ first, beside }) => !hasSeen(first, beside))
          .map((one) => (one.isAhead ? one : { ...one, since: cameGone(one.first, transaction) })),
      );
      forgetLost();
      lost.unshift(...stretchesOf(pieces, 'cut').map((stretch) => ({ ...stretch, at: Date.now() })));
    },
    /** To be called behind each undo. Words that others have moved on since stay there. */
    mendUndone(): void {
      const doubles = moves.takeDoubles();
      if (doubles.length > 0) text.doc?.transact(() => erase(doubles), origin);
    },
    isWaiting: () => isWaiting,
    /** To be called behind each change by others, and when the user rests while words wait: all that they have written is to be in the text by then. */
    keep(): void {
      const isNews = isWaiting || told !== memory.told;
      isWaiting = false;
      told = memory.told;
      const led = isNews ? lead() : [];
      begunLines.part(led, origin);
    },
  };
}

/** What was cut of the sentence that other words go on with, with the sign of a point that begins with it. */
function begunSentence(cut: string, next: string): string {
  const isNext = next.startsWith('\n') || (isSentenceEnded(cut) && !/^\S/.test(next));
  if (isNext) return '';
  const sentence = (sentencesOf(cut).at(-1) ?? '').trimStart();
  const [line = ''] = cut.split('\n').slice(-1);
  const sign = line.slice(0, line.length - sentence.length);
  return POINT_SIGN.test(sign) ? sign + sentence : sentence;
}
