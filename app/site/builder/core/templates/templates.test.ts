/*
 * Checks the whole set of templates as data, then the documents that `newDoc` makes from them. The
 * counts are written out, so adding or removing a template or a section means changing the numbers
 * here too.
 */
import { expect, test } from 'vitest';
import { sketch } from '../../../../../tools/testing/builder';
import { newDoc } from '../new-doc';
import { paragraph, parseInitialContent } from '../rich-text/tree';
import { BX_TEMPLATES, templateGroups } from '../templates';

/**
 * `?? []` drops the sections without notes. An empty string would stay in the list, and then fail
 * the check for length below.
 */
const notes = BX_TEMPLATES.flatMap(({ sections }) => sections).flatMap(({ notes }) => notes ?? []);

test('every template has its sections, a line about it, and notes that are read at a glance', () => {
  expect(new Set(BX_TEMPLATES.map(({ id }) => id)).size).toBe(32);
  expect([BX_TEMPLATES.flatMap(({ sections }) => sections).length, notes.length]).toEqual([156, 115]);
  expect(BX_TEMPLATES.filter(({ desc }) => desc.length < 25 || desc.length > 100)).toEqual([]);
  expect(notes.filter(({ length }) => length < 8 || length > 257)).toEqual([]);
  // Lists the offenders: a study without an audience, or a sermon with one.
  expect(BX_TEMPLATES.filter(({ type, audience }) => (type === 'study') !== !!audience)).toEqual([]);
});

test('they are offered by audience first, and then by whether they teach doctrine', () => {
  const sizes = (type: string) => [...templateGroups(type)].map(([name, { length }]) => `${name}: ${length}`);
  expect(sizes('sermon')).toEqual(['Sermon templates: 3', 'Apostolic essentials: 3']);
  // These sizes add up to 24, and those for sermons to 6: fewer than the 32 templates counted
  // above.
  expect(sizes('study')).toEqual([
    'SOAP planner: 4',
    'Apostolic doctrinal seeds: 6',
    'For women: 5',
    'For men: 5',
    'For youth: 2',
    'For groups: 2',
  ]);
});

test('a new document shares nothing with its template, or with the next one', () => {
  // The first call asks for a sermon but names a study template: the template's type wins.
  const [one, other] = [newDoc('sermon', 'st-w-ruth'), newDoc('study', 'st-w-ruth')];
  expect(one).toMatchObject({
    type: 'study',
    audience: 'women',
    title: 'Women — Ruth: Faithful & Redeemed (SOAP)',
  });
  // Two documents and four sections in each make ten ids, all different.
  expect(new Set([one, other, ...one.sections, ...other.sections].map(({ id }) => id)).size).toBe(10);
  expect(newDoc('study', 'blank-study')).toMatchObject({ title: '', audience: 'personal' });
  const [first] = newDoc('study', 'blank-study').sections;
  expect(parseInitialContent(first?.notes).content?.at(-1), 'a line for own words').toEqual(paragraph());
  // An unknown template id does not fail: it gives six sections with empty notes.
  expect(newDoc('sermon', 'no-such').sections.map(({ notes }) => notes)).toEqual(Array(6).fill(''));
});

test('each line and each question of a template can go without the others', () => {
  const notesOf = (id: string, index: number) => sketch(newDoc('study', id).sections[index]?.notes);
  expect(notesOf('st-w-modesty', 1)).toBe(
    'ul(li(p(Which two kinds of adorning are set side by side?))li(p(Which of them lasts?))li(p(How do the inward and the outward belong together?))) p()',
  );
  // Index 1 is Day 1, behind the overview. Seven lines give seven paragraphs, the blank ones
  // empty.
  expect(notesOf('st-soap-7day', 1)).toBe('p(S:) p() p(O:) p() p(A:) p() p(P:)');
});
