/*
 * Checks that typing which isn't saved yet survives a note that changes meanwhile. Each draft is
 * made by withTyped against the saved note, then applied by applyDraft to a note with news in it.
 * What the draft remembers of the field before typing decides whether a text replaces the news or
 * joins it.
 */
import { expect, test } from 'vitest';
import { applyDraft, asDraft, type NoteDraft, withTyped } from './note-draft';

const note = { text: 'Saved', tags: 'love, hope' };

test.each([
  ['text', 'Typed', {}, { text: 'Typed' }],
  ['text', '', {}, { text: '' }],
  ['text', 'Typed', { tags: 'faith' }, { text: 'Typed', tags: 'faith' }],
  ['text', 'Typed', { text: 'Newer' }, { text: 'Newer\n\nTyped' }],
  ['text', 'Saved and typed', { text: 'Saved again' }, { text: 'Saved again and typed' }],
  ['text', 'Newer, and typed', { text: 'Newer' }, { text: 'Newer, and typed' }],
  ['text', '', { text: 'Newer' }, { text: 'Newer' }],
  ['text', 'Typed', { text: '', tags: '' }, { text: 'Typed', tags: '' }],
  ['tags', 'love', { text: 'Newer' }, { text: 'Newer', tags: 'love' }],
  ['tags', 'love, joy', { tags: 'love, hope, faith' }, { tags: 'love, joy, faith' }],
] as const)('%s "%s", saved after the news %j, gives %j', (field, typed, news, result) => {
  // The draft is made against the old note, so "before" holds "Saved" or "love, hope". For tags
  // "love, joy" and the news "love, hope, faith", only "faith" is unknown to the draft and is
  // added, while "hope" stays removed.
  const draft = withTyped(undefined, note, field, typed) as NoteDraft;
  expect(applyDraft(draft, { ...note, ...news })).toEqual({ ...note, ...result });
});

test('typing on does not make the news known, and what is typed back to the saved note is no draft', () => {
  const newer = { ...note, text: 'Newer' };
  // The second call gets the newer note but keeps "before" from the first, which is "Saved". If it
  // took "Newer" instead, saving would replace that text without a trace.
  const draft = withTyped(withTyped(undefined, note, 'text', 'T'), newer, 'text', 'Typed') as NoteDraft;
  expect(applyDraft(draft, newer).text).toBe('Newer\n\nTyped');
  // Text equal to the saved note clears the field's change, and with no tags typed either, asDraft
  // finds nothing to keep.
  expect(withTyped(draft, newer, 'text', 'Newer')).toBeUndefined();
});

test('an old draft is read, a broken one is none', () => {
  // A plain string becomes the typed text with an empty "before".
  expect(asDraft({ text: 'Typed', isOpen: true })?.text?.typed).toBe('Typed');
  expect([null, 'x', { text: 5 }, { text: { typed: null } }].filter(asDraft)).toEqual([]);
});
