/*
 * Checks how words that reach a session's text late get into the owner's saved document. Each test
 * saves a document with a stamp of the text's state, lets the two drift apart, and calls
 * bringLastWords, which changes the document in place and tells whether it brought anything.
 */
import { expect, test } from 'vitest';
import * as Y from 'yjs';
import { normDoc } from '../../builder/core/normalise';
import { plainText } from '../../builder/core/rich-text/plain';
import { asNewWriting } from '../../builder/core/store/snapshots';
import type { Doc } from '../../builder/core/types';
import { rowIn, stampFor } from '../core/live-stamp';
import { bringLastWords } from './last-words';
import { createLiveText } from './text/live-text';

const SHARED = { id: 'row', sections: [{ id: 's', type: 'point', title: '', notes: 'Abide.', verses: [] }] };

/** Ann's document, and its text as the service has it after the session. */
function atTheEnd() {
  const text = { ...createLiveText(Y, SHARED), row: 'row' };
  /** Ann's page saves the document as the text is. */
  function saved(): Doc {
    const doc = normDoc({ id: 'd', sections: [{ id: 's', notes: text.notes('s') }] });
    // The stamp holds the text's state at this moment, so what is written afterwards counts as
    // late.
    return { ...doc, liveText: stampFor('row', doc, text.state()) };
  }
  // Replaces the whole section, so each call gives all the words that are to stand there.
  const write = (words: string) => text.writePlain('s', words);
  return { text, saved, write };
}
const wordsOf = ({ sections }: Doc) => plainText(sections[0]?.notes ?? '');

test('a snapshot that was restored after the session stays, and gets what comes late', () => {
  const { text, saved, write } = atTheEnd();
  write('Abide in me.');
  const snapshot = saved();
  // The session ends with an empty text, while the snapshot still has the words.
  write('');
  const doc = asNewWriting(snapshot, saved());
  // Nothing was written since the save, and the emptied text must not empty the restored words.
  expect(bringLastWords(text, doc)).toBe(false);
  write('Ben was offline.');
  expect(bringLastWords(text, doc)).toBe(true);
  expect(wordsOf(doc)).toMatch(/Abide in me\./);
  expect(wordsOf(doc)).toMatch(/Ben was offline\./);
});

test('last words come into the owner’s document once, and those that she takes out stay out', () => {
  const { text, saved, write } = atTheEnd();
  const doc = saved();
  write('Abide. Ben was offline.');
  // The second call finds nothing new, or the sentence would come in twice.
  expect([bringLastWords(text, doc), bringLastWords(text, doc)]).toEqual([true, false]);
  expect(wordsOf(doc)).toBe('Abide. Ben was offline.');
  // The owner takes out Ben's sentence in the document alone; the text still has it.
  doc.sections = [{ ...doc.sections[0], notes: 'Abide.' } as Doc['sections'][0]];
  write('');
  write('Cara, too.');
  expect(bringLastWords(text, doc)).toBe(true);
  // Only Cara's words are new. Abide stays, though the text has lost it, and Ben's sentence
  // doesn't return.
  expect(wordsOf(doc)).toBe('Abide. Cara, too.');
});

test('last words come to the owner’s document though the next session has begun with it', () => {
  const { text, saved, write } = atTheEnd();
  const doc = saved();
  // The document now bears the stamp of another row, while the late words come from the text of
  // the first.
  doc.liveText = stampFor('next', doc);
  write('Abide. Cara was offline.');
  expect([bringLastWords(text, doc), bringLastWords(text, doc)]).toEqual([true, false]);
  expect(wordsOf(doc)).toBe('Abide. Cara was offline.');
  // Bringing them in must leave the document with its new session.
  expect(rowIn(doc)).toBe('next');
});

test('a sentence that comes late stands before the next one, though the owner has changed its first word', () => {
  const { text, saved, write } = atTheEnd();
  write('Abide. His vicar sang. It was late.');
  const doc = saved();
  // The sentence after the gap now differs from the text's by its first word, so an exact match
  // can't find the place.
  doc.sections = [{ ...doc.sections[0], notes: 'Abide. Our vicar sang. It was late.' } as Doc['sections'][0]];
  write('Abide. Ben was offline. His vicar sang. It was late.');
  expect([bringLastWords(text, doc), bringLastWords(text, doc)]).toEqual([true, false]);
  expect(wordsOf(doc)).toBe('Abide. Ben was offline. Our vicar sang. It was late.');
});
