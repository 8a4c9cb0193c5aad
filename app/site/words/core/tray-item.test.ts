/*
 * Checks the heading, body and clipboard text that `trayItemTexts` makes for verses, words and
 * other kinds, with their gaps: a verse without text, a word without payload, a kind that the code
 * doesn't name.
 */
import { expect, test } from 'vitest';
import { trayItemTexts } from './tray-item';

/**
 * Longer than the 140 characters a body shows, so the body must be cut while the copied text stays
 * whole.
 */
const long = 'x'.repeat(200);

test.each([
  [
    { kind: 'verse', ref: 'John 11:35', text: 'Jesus wept.' },
    'John 11:35',
    'Jesus wept.',
    'John 11:35 — Jesus wept.',
  ],
  [{ kind: 'verse', ref: 'John 11:35' }, 'John 11:35', '', 'John 11:35'],
  [
    { kind: 'word', payload: { strong: 'G26', lemma: 'ἀγάπη', gloss: 'love', lang: 'G' } },
    'G26',
    'love · Greek',
    'G26 · ἀγάπη — love',
  ],
  [{ kind: 'word' }, "Strong's entry", 'Word study entry', ''],
  [{ kind: 'text', label: 'Idea', text: long }, 'Idea', `${'x'.repeat(140)}…`, `Idea: ${long}`],
  [
    { kind: 'text', label: 'What is grace?', text: '**A gift**' },
    'What is grace?',
    'A gift',
    'What is grace?: **A gift**',
  ],
  [
    { kind: 'text', label: 'Word Study: Grace', text: 'Grace' },
    'Word Study: Grace',
    'Grace',
    'Word Study: Grace',
  ],
  [{ kind: 'new', text: 'short' }, 'Snippet', 'short', 'short'],
])('a tray item reads as it should: %#', (item, head, body, copied) => {
  // The cases leave out the `id`, which the type requires. With `namesLanguage` the word's body
  // ends in "Greek".
  expect(trayItemTexts({ id: 't1', ...item }, { namesLanguage: true })).toEqual({ head, body, copied });
});
