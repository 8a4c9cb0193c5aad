import { editsBetween } from '../live/several-edits';
import { editBetween, mapPosition, positionAfterSameWords, type TextEdit } from '../live/text-edit';
import { whenLeft } from '../page/leaving';
import { additionsTo } from '../store/join/additions';
import { leaveHere, takeLeft } from '../store/left-here';
import { readJson, recordIn, removeKey } from '../store/storage';
import { type Caret, caretAt } from './caret';
import { createFollower, MANY_LETTERS } from './own-sentence';
import type { Gap } from './spaces';
import type { Written } from './written';

/** What is written in a plain text, and can be undone. It outlives the fields that show the text. */
export interface History {
  present(): Written;
  /** Takes in what the writer has done to the text. What goes on with the last change is one step with it. */
  write(after: Written, before?: Place, goesOn?: boolean): void;
  /** Takes in what others have made of the text. No undo takes that back, and the caret stays among its words. */
  receive(text: string): void;
  /** Goes a step back or forward. False where there is none. */
  travel(direction: 'undo' | 'redo'): boolean;
  /** All that another page of this window needs to go on with it. */
  kept(): KeptHistory;
}

/** Where the caret is, and what the next words lack there: whoever is led back goes on as they could have before. */
export interface Place extends Caret {
  gap?: Gap;
}

export const placeOf = ({ caret, gap }: Written): Place => (gap ? { ...caret, gap } : caret);

interface KeptHistory {
  present: Written;
  steps: Record<'undo' | 'redo', Step[]>;
}

/** What others have written among the writer's words, behind so many of their letters: `here` now, `there` after the step. */
interface Guest {
  text: string;
  here: number;
  there: number;
}

/**
 * A way back, or forward again: an edit of the text as it will be by then, with the carets after and before it. The guests
 * are among what it removes, and stay among what it inserts.
 */
interface Step extends TextEdit {
  guests: Guest[];
  caret: Place;
  from: Place;
}

const MAX_STEPS = 300;

export function createHistory(text: string, kept?: KeptHistory): History {
  let present: Written = kept?.present ?? { text, caret: caretAt(text.length) };
  /** The next one last. */
  const steps: KeptHistory['steps'] = kept?.steps ?? { undo: [], redo: [] };
  /** Whether the last step may go on. */
  let isOpen = false;
  const follow = createFollower();

  const history: History = {
    present: () => present,
    kept: () => ({ present: { text: present.text, caret: present.caret }, steps }),
    write(after, before = placeOf(present), goesOn = false) {
      if (after.text !== present.text) {
        const isOwn = steps.undo.at(-1)?.guests.length === 0;
        const last = goesOn && isOpen && isOwn ? steps.undo.pop() : undefined;
        const begun = last ? gone(present.text, last).text : present.text;
        const caret = last?.caret ?? before;
        const way = editBetween(after.text, begun, caret.focus);
        const step = { ...way, guests: [], caret, from: placeOf(after) };
        steps.undo = [...steps.undo, step].slice(-MAX_STEPS);
        steps.redo = [];
        isOpen = true;
      }
      present = after;
    },
    receive(text) {
      if (text === present.text) return;
      const { anchor, focus } = present.caret;
      const edit = editBetween(present.text, text);
      const added = additionsTo(present.text, text);
      const isWithin = (position: number) => position > edit.at && position < edit.at + edit.removed;
      // What has come beside the caret may be told to have come before it as well as behind it, by a space that both have.
      const moved = (position: number) => {
        const place = positionAfterSameWords(present.text, text, position);
        // Others may have written above the caret as well as behind it, which looks like one change that ends there.
        const last = present.text.slice(Math.max(0, position - MANY_LETTERS), position);
        const isAtEnd = position === edit.at + edit.removed && text.slice(0, place).endsWith(last);
        return isWithin(position) || isAtEnd || added ? place : mapPosition(position, edit);
      };
      // Others may have written on both sides of what a step has changed, which stays between.
      const additions = added?.map(({ at, from, to }) => ({
        at,
        removed: 0,
        inserted: text.slice(from, to),
      }));
      const edits = additions?.reverse() ?? editsBetween(present.text, text);
      for (const direction of ['undo', 'redo'] as const)
        steps[direction] = edits.reduce(stepsAfter, steps[direction]);
      const isPlace = anchor === focus;
      const { at, gap } = isPlace ? follow(present.text, text, focus, moved(focus)) : { at: moved(focus) };
      present = { text, caret: { ...present.caret, anchor: isPlace ? at : moved(anchor), focus: at }, gap };
    },
    travel(direction) {
      const step = steps[direction].pop();
      if (!step) return false;
      const { at, removed, guests, caret, from } = step;
      steps[direction === 'undo' ? 'redo' : 'undo'].push({
        at,
        removed: comingWith(step).length,
        inserted: withoutGuests(present.text.slice(at, at + removed), guests),
        guests: guests.map(({ text, here, there }) => ({ text, here: there, there: here })),
        caret: from,
        from: caret,
      });
      present = gone(present.text, step);
      isOpen = false;
      return true;
    },
  };
  // It may have changed since that was kept.
  history.receive(text);
  return history;
}

/** A text after a step back, or forward. */
function gone(text: string, step: Step): Written {
  const { at, removed } = step;
  const { gap, ...caret } = step.caret;
  return { text: text.slice(0, at) + comingWith(step) + text.slice(at + removed), caret, gap };
}

/** What a step puts into the text: the writer's words, with the guests among them. */
function comingWith({ inserted, guests }: Pick<Step, 'inserted' | 'guests'>): string {
  const pieces = guests.map(
    ({ text, there }, index) => inserted.slice(guests[index - 1]?.there ?? 0, there) + text,
  );
  return pieces.join('') + inserted.slice(guests.at(-1)?.there ?? 0);
}

function withoutGuests(text: string, guests: Guest[]): string {
  let own = text;
  for (const { text: theirs, here } of guests) own = own.slice(0, here) + own.slice(here + theirs.length);
  return own;
}

/** The guests, or parts of them, in a part of what a step removes. */
function guestsWithin(guests: Guest[], from: number, to: number): Guest[] {
  let passed = 0;
  return guests.flatMap((guest) => {
    const start = guest.here + passed;
    passed += guest.text.length;
    const text = guest.text.slice(Math.max(0, from - start), Math.max(0, to - start));
    return text ? { ...guest, text } : [];
  });
}

/** The guests of a step after a change by others, which lies within what it removes. */
function guestsAfter({ at, inserted, guests }: Step, change: TextEdit): Guest[] {
  const [start, end] = [change.at - at, change.at - at + change.removed];
  const [before, cut, after] = [
    guestsWithin(guests, 0, start),
    guestsWithin(guests, start, end),
    guestsWithin(guests, end, Number.POSITIVE_INFINITY),
  ];
  const lengthOf = (some: Guest[]) => some.reduce((sum, { text }) => sum + text.length, 0);
  const ownRemoved = change.removed - lengthOf(cut);
  const here = start - lengthOf(before);
  const there = after[0]?.there ?? before.at(-1)?.there ?? inserted.length;
  return [
    ...before,
    ...(change.inserted ? [{ text: change.inserted, here, there }] : []),
    ...after.map((guest) => ({ ...guest, here: guest.here - ownRemoved })),
  ];
}

/** The histories of a page's texts, by whatever names these. */
export interface Histories {
  /** The one of that name, or else a new one of this text. */
  of(name: string, text: string): History;
  forget(name: string): void;
}

const KEY = 'qv_text_steps_v1';
const MOST_KEPT = 4;
/** Longer ones would take room from what people write. */
const LONGEST_KEPT = 300_000;

/**
 * Whoever looks something up in another tool, and comes back to this window, can still take back what they did before. Nothing of a text that
 * `isLocked` may be kept for that.
 */
export function createHistories(isLocked: (name: string) => boolean): Histories {
  const histories = new Map<string, History>();
  let left: Record<string, KeptHistory> | undefined;

  whenLeft(() => {
    const now = [...histories].flatMap(([name, history]) => {
      const kept = history.kept();
      return kept.steps.undo.length + kept.steps.redo.length > 0 ? [[name, kept] as const] : [];
    });
    const all = [...Object.entries(left ?? {}), ...now].filter(([name]) => !isLocked(name));
    const short = all.slice(-MOST_KEPT).filter(([, kept]) => JSON.stringify(kept).length < LONGEST_KEPT);
    if (short.length > 0) leaveHere(KEY, { texts: Object.fromEntries(short) });
  });

  function takeTexts(): Record<string, KeptHistory> {
    const texts = recordIn(takeLeft(KEY)?.texts);
    // What another window has left may have been locked since.
    if (Object.keys(recordIn(recordIn(readJson(KEY)).texts)).some(isLocked)) removeKey(KEY);
    return texts as Record<string, KeptHistory>;
  }

  return {
    of(name, text) {
      const known = histories.get(name);
      if (known) return known;
      left ??= takeTexts();
      const history = createHistory(text, left[name]);
      delete left[name];
      histories.set(name, history);
      return history;
    },
    forget: (name) => void histories.delete(name),
  };
}

const growth = ({ removed, inserted }: TextEdit) => inserted.length - removed;

/** The steps in a text that somebody else has changed, up to one that was made of half the same words. */
function stepsAfter(steps: Step[], change: TextEdit): Step[] {
  const kept: Step[] = [];
  // What the next step meets first, and the one after it where the next has left it.
  let other = change;
  const moved = (caret: Caret) => ({
    ...caret,
    anchor: mapPosition(caret.anchor, other),
    focus: mapPosition(caret.focus, other),
  });
  for (const before of steps.toReversed()) {
    const { at, removed, caret, from } = before;
    const [start, end] = [other.at, other.at + other.removed];
    const coming = comingWith(before);
    const step = { ...before, from: moved(from) };
    // What others write where something was taken out stood behind that, unless they have brought it back.
    const isInPlace = removed === 0 && start === at && end === at;
    const added = isInPlace ? editBetween(coming, other.inserted) : undefined;
    if (added && 2 * added.removed < coming.length) {
      other = { ...added, at: at + added.at };
      continue;
    }
    if (end <= at && !isInPlace) {
      step.at += growth(other);
    } else if (start >= at + removed) {
      other = { ...other, at: start + coming.length - removed };
    } else if (start >= at && end <= at + removed) {
      step.removed += growth(other);
      step.guests = guestsAfter(before, other);
      const edit = editBetween(coming, comingWith(step));
      other = { ...edit, at: at + edit.at };
    } else break;
    kept.unshift({ ...step, caret: moved(caret) });
  }
  return kept;
}
