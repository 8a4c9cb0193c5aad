import { commonParts } from '../store/join/lists';
import { editBetween, type TextEdit } from './text-edit';

/** The number of a list's item. */
const ITEM_NUMBER = /(?<=^[ \t]*)\d+(?=[.)][ \t])/gm;
/** Stands for any of them. No text has this character, and so none is taken for a number. */
const ANY_NUMBER = '\uFFFF';

/**
 * The edits that turn one text into the other, from the last to the first. Where lines come or go, the items below them are only
 * numbered anew, where a sentence has gone to another place, those in between stay, and so do words that get signs around them: others may be
 * writing there.
 */
export const editsBetween = (before: string, after: string, caret?: number | null): TextEdit[] =>
  placesOf(before, after, caret).flatMap((edit) => aroundWords(before, edit));

const SIGNS = /^[^\p{L}\p{N}]+$/u;

/** An edit that puts signs around words, as bold ones have, or takes them off: one before these, and one behind. */
function aroundWords(before: string, edit: TextEdit): TextEdit[] {
  const { at, removed, inserted } = edit;
  const gone = before.slice(at, at + removed);
  const [words, all] = gone.length < inserted.length ? [gone, inserted] : [inserted, gone];
  const begin = all.indexOf(words);
  const [left, right] = [all.slice(0, begin), all.slice(begin + words.length)];
  if (begin < 1 || !words.trim() || ![left, right].every((signs) => SIGNS.test(signs))) return [edit];
  return words === gone
    ? [
        { at: at + removed, removed: 0, inserted: right },
        { at, removed: 0, inserted: left },
      ]
    : [
        { at: at + removed - right.length, removed: right.length, inserted: '' },
        { at, removed: left.length, inserted: '' },
      ];
}

function placesOf(before: string, after: string, caret?: number | null): TextEdit[] {
  const whole = editBetween(before, after, caret);
  if (!isOfSeveral(before, whole) && !before.slice(whole.at, whole.at + whole.removed).includes('\n'))
    return [whole];
  const [was, is] = [numberless(before), numberless(after)];
  const place = caret && is.placeOf(caret);
  const edit = editBetween(was.text, is.text, place);
  const edits = edit.removed && edit.inserted ? sentenceEdits(was.text, is.text, place) : [edit];
  /** How much further on the rest stands by now. */
  let shift = 0;
  let end = 0;
  const made: TextEdit[] = [];
  function keepUntil(next: number): void {
    for (const { at, place, digits } of was.numbers) {
      const now = place >= end && place < next ? is.digitsAt(place + shift) : undefined;
      if (now && now !== digits) made.unshift({ at, removed: digits.length, inserted: now, isCount: true });
    }
  }
  for (const { at, removed, inserted } of edits.map((one) => ofWholeLines(was.text, one))) {
    keepUntil(at);
    end = at + removed;
    const [from, newFrom] = [was.inFull(at), is.inFull(at + shift)];
    shift += inserted.length - removed;
    made.unshift({
      at: from,
      removed: was.inFull(end) - from,
      inserted: after.slice(newFrom, is.inFull(end + shift)),
    });
  }
  keepUntil(Number.POSITIVE_INFINITY);
  return made;
}

const SEVERAL_WORDS = /\S\s+\S/;

/** Whether there may be words between the places of a change that it has left alone. */
export const isOfSeveral = (before: string, { at, removed, inserted }: TextEdit): boolean =>
  inserted.includes('\n') ||
  (SEVERAL_WORDS.test(inserted) && SEVERAL_WORDS.test(before.slice(at, at + removed)));

/** Whoever cuts or puts in an item stands behind the next one's sign. But it is their own that goes or comes, and not that. */
function ofWholeLines(text: string, edit: TextEdit): TextEdit {
  const { at, removed, inserted } = edit;
  const begun = text.slice(text.slice(0, at).lastIndexOf('\n') + 1, at);
  const lines = inserted || text.slice(at, at + removed);
  const areWhole = !(inserted && removed) && text[at] !== '\n' && lines.endsWith(`\n${begun}`);
  if (!areWhole) return edit;
  const own = inserted && begun + inserted.slice(0, inserted.length - begun.length);
  return { at: at - begun.length, removed, inserted: own };
}

/** A text in which all items have the same number, and its places there and in full. */
function numberless(full: string) {
  let longer = 0;
  const numbers = [...full.matchAll(ITEM_NUMBER)].map(({ 0: digits, index: at }) => {
    const place = at - longer;
    longer += digits.length - 1;
    return { digits, at, place, longer };
  });
  const digits = new Map(numbers.map((number) => [number.place, number.digits]));
  return {
    text: full.replace(ITEM_NUMBER, ANY_NUMBER),
    numbers,
    digitsAt: (place: number) => digits.get(place),
    placeOf: (at: number) => at - (numbers.findLast((number) => number.at < at)?.longer ?? 0),
    inFull: (place: number) => place + (numbers.findLast((number) => number.place < place)?.longer ?? 0),
  };
}

interface Sentence {
  words: string;
  from: number;
  to: number;
}

/** Each with the space or the line ends behind it, and with its sign. A line that is set in, or becomes an item, says the same. */
function sentencesIn(text: string): Sentence[] {
  let to = 0;
  return text.split(/(?<=\n\s*|[^\uFFFF][.!?…]["'”’)]*\s+)(?=\S)/).flatMap((sentence) => {
    const from = to;
    to += sentence.length;
    const words = sentence.replace(/^[^\p{L}\p{N}]+|[*_]*\s*$/gu, '');
    return words ? [{ words, from, to }] : [];
  });
}

/**
 * The edits, from the first to the last, around the sentences that both texts have. What was just put in ends at the caret: of two that have
 * changed places, it is the one that has moved.
 */
function sentenceEdits(before: string, after: string, caret?: number | null): TextEdit[] {
  const was = sentencesIn(before);
  const is = sentencesIn(after).filter(({ from, to }) => !(caret && from < caret && caret <= to));
  const edits: TextEdit[] = [];
  let [at, inAfter] = [0, 0];
  function changeUntil(to: number, toInAfter: number): void {
    const edit = editBetween(before.slice(at, to), after.slice(inAfter, toInAfter), caret && caret - inAfter);
    const last = edits.at(-1);
    const begin = at + edit.at;
    if (last && last.at + last.removed === begin) {
      const both = editBetween(before.slice(last.at, begin + edit.removed), last.inserted + edit.inserted);
      edits.splice(-1, 1, { ...both, at: last.at + both.at });
    } else if (edit.removed || edit.inserted) edits.push({ ...edit, at: begin });
    [at, inAfter] = [to, toInAfter];
  }
  const words = (sentences: Sentence[]) => sentences.map((sentence) => sentence.words);
  for (const [here, there] of commonParts(words(was), words(is))) {
    const [old, now] = [was[here], is[there]];
    if (!old || !now) continue;
    changeUntil(old.from, now.from);
    changeUntil(old.to, now.to);
  }
  changeUntil(before.length, after.length);
  return edits;
}
