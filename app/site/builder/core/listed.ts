import { holdsRef, inFull } from '../../lib/bible/references';
import { sameJson } from '../../lib/store/json';
import { uid } from './normalise';
import { areWithVerse, haveWhole, isQuoted, type VerseHolder, versesIn } from './quoted';
import type { DocSection, RichText, VerseQuote } from './types';

// The verses that are listed beside a text.

/** Lists a verse, in the place of a part of it. False where the list has it already. */
export function listBeside(holder: VerseHolder, verse: VerseQuote): boolean {
  const verses: VerseQuote[] = holder.verses;
  if (haveWhole(verses, verse)) return false;
  const part = verses.find((one) => holdsRef([one], verse.ref));
  if (part) part.txt = verse.txt;
  else verses.push({ ...('notes' in holder && { uid: uid() }), ...verse });
  return true;
}

/** The references of a text's verses, as they stand in its markup: reading all of it would cost every key too much. */
const refsIn = (text: RichText): { ref: string }[] =>
  [...text.matchAll(/"data-ref":("(?:[^"\\]|\\.)*")/g)].map(([, ref = '""']) => ({ ref: JSON.parse(ref) }));

/**
 * After somebody has changed a text, which its holder has already: a verse that has left it leaves the list, and one that has come joins
 * that.
 */
export function followText(holder: VerseHolder, before: RichText, after: RichText): void {
  const [old, now] = [refsIn(before), refsIn(after)];
  const listed: VerseQuote[] = holder.verses;
  const unnamed = listed.filter(({ ref }) => !areWithVerse(after, ref) && areWithVerse(before, ref));
  if (unnamed.length === 0 && sameJson(old, now)) return;
  const isGone = (verse: VerseQuote) =>
    (unnamed.includes(verse) || holdsRef(old, verse.ref)) && !isQuoted(holder, verse);
  for (const verse of listed.filter(isGone)) listed.splice(listed.indexOf(verse), 1);
  for (const verse of versesIn(after))
    if (!holdsRef(old, verse.ref)) listBeside(holder, { ...verse, ref: inFull(verse.ref) });
}

/** Gives a section what others have made of its text, or somebody from elsewhere. */
export function receiveNotes(section: DocSection, notes: RichText): void {
  const before = section.notes;
  section.notes = notes;
  followText(section, before, notes);
}
