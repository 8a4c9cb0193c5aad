/*
 * Checks how studies are read from storage, merged between devices and changed, and how their
 * items are recognised, opened and named. Sparse fields become a whole study through
 * studiesStore.parse or newStudy, and withItem then files the drafts. The links and labels are
 * judged by the item that withItem returns, since that is the form in which it is stored. Where
 * the order of changes matters, small numbers serve as times.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { thingOf } from '../../lib/links/thing';
import { itemOfThing } from './item-of-thing';
import {
  mergeStudies,
  newStudy,
  type Study,
  studiesStore,
  withFields,
  withItem,
  withItemBack,
} from './studies';
import { itemOf, kindOfItem, labelForKind, linkFor } from './study-items';

const stored = (...studies: object[]) => studiesStore.parse({ studies });
const item = (id: string, ts: number) => ({ id, kind: 'verse', ref: id, ts });
/**
 * Item "x" is in both studies, at 1 here and at 12 there, while "y" and "z" are each in one of
 * them.
 */
const here = stored({ id: 'a', title: 'Here', updated: 10, items: [item('y', 9), item('x', 1)] });
const there = stored({ id: 'a', title: 'There', updated: 20, items: [item('x', 12), item('z', 5)] });

// The twin shares its id and its time 20 with `there`, so only what they contain can decide
// between them. The items of the twin mustn't have a say in whose title holds.
checkMerge('studies', studiesStore, {
  here,
  there,
  'of the same age': stored({ id: 'a', title: 'Twin', updated: 20, items: [item('a', 30)] }),
  another: stored({ id: 'b', updated: 20, items: [item('q', 2), item('p', 1)] }),
});

test('the later study gets the items of both, newest first', () => {
  // With the later copy of "x" the times are 12, 9 and 5, which gives the order x, y, z.
  expect(mergeStudies(here, there).studies).toMatchObject([
    { title: 'There', items: [{ id: 'x', ts: 12 }, { id: 'y' }, { id: 'z' }] },
  ]);
});

// One bad field doesn't cost the record: an old `name` becomes the title, tags that are no list
// become none, an item without a kind is a link, and a time of 1e20 is read as 0. Entries that are
// no records, such as null or 3, are left out.
test.each([
  [null, []],
  [{ studies: 7 }, []],
  [{ studies: [null] }, []],
  [
    { studies: [{ id: 's', name: 'Older', items: [3, { id: 'i', label: {} }], tags: 'x', updated: 1e20 }] },
    [{ title: 'Older', tags: [], items: [{ kind: 'link', label: null }], updated: 0 }],
  ],
])('the stored %j is read as far as it is sound', (found, studies) => {
  expect(studiesStore.parse(found).studies).toMatchObject(studies);
});

// Two spaces are a title that was given, so "Untitled study" doesn't replace them, and trimming
// leaves nothing. The emoji takes two units of a string: 199 + 2 is over the limit of 200, and it
// is dropped whole instead of being cut in half. The description keeps its outer spaces.
test.each([
  [{}, { title: 'Untitled study', color: 'burgundy', description: '', tags: [], created: 5, updated: 5 }],
  [{ title: '  ' }, { title: '' }],
  [
    { title: `${'a'.repeat(199)}🙏`, description: ' b ' },
    { title: 'a'.repeat(199), description: ' b ' },
  ],
])('a study is made of its fields: %#', (fields, study) => {
  expect(newStudy(fields, 5)).toMatchObject(study);
});

test('a change is later than what it changes, also under a clock that is behind', () => {
  // The clock says 7, but the study was changed at 500. The change gets 501, or a merge would take
  // the older version for the later one.
  expect(withFields(newStudy({ title: 'Acts' }, 500), { color: 'gold' }, 7)).toMatchObject({
    title: 'Acts',
    color: 'gold',
    updated: 501,
  });
});

test('the same item keeps its place and its note, and gets a new time; another label is another item', () => {
  // The note tells at which time an item was first added, so the result shows whose note was kept.
  const add = (study: Study, label: string, now: number, ref?: string) =>
    withItem(study, { kind: 'verse', label, ref, note: `at ${now}` }, now).study;
  // An empty ref and none are both stored as null, so the two drafts labelled "A" have one
  // identity. The second finds the first behind "B" and renews its time from 10 to 30 where it is.
  const study = add(add(add(newStudy({}, 1), 'A', 10, ''), 'B', 20), 'A', 30);
  expect(study).toMatchObject({
    updated: 30,
    items: [{ label: 'B' }, { label: 'A', ts: 30, note: 'at 10' }],
  });
});

test('each visit to a place is an item, and one that names none is the visit that is added next', () => {
  const bethany = (visit = '') =>
    itemOfThing(thingOf({ type: 'place', id: 'Bethany', title: 'Bethany', meta: { tool: 'jesus', visit } }));
  const add = (study: Study, visit: string) => withItem(study, bethany(visit)).study;
  // An item from before addresses named the visit; its note shows later which visit took it over.
  const older = withItem(newStudy({}), { ...bethany(), note: 'Lazarus' }).study;
  // John 11 finds the older item once the visit is cut from its own identity, and gives it its
  // address. John 12 then finds neither its own address nor one without a visit, so it becomes a
  // new item in front. The last two calls meet items that are there and only renew them.
  const { items } = ['John 11:1–44', 'John 12:1–8', 'John 11:1–44', 'John 12:1–8'].reduce(add, older);
  expect(items).toMatchObject([
    { extra: { url: bethany('John 12:1–8').extra?.url } },
    { extra: { url: bethany('John 11:1–44').extra?.url }, note: 'Lazarus' },
  ]);
});

test('each part of a topic is an item, whose address they have in common', () => {
  // The id is the same for all three, so only the label tells the parts apart. The third call
  // finds the first item again, and two are left.
  const add = (study: Study, title: string) =>
    withItem(study, itemOfThing(thingOf({ type: 'topic', id: 'GRACE', title }))).study;
  const { items } = ['GRACE · Key verses', 'GRACE · Of God', 'GRACE · Key verses'].reduce(add, newStudy({}));
  expect(items.map(({ label }) => label)).toEqual(['GRACE · Of God', 'GRACE · Key verses']);
});

test('a removed item comes back in its place, whatever has come and gone since', () => {
  // The times fall from 9 by position, so the ids are given newest first, as a study holds them.
  const studyOf = (...ids: string[]) =>
    stored({ id: 's', items: ids.map((id, n) => item(id, 9 - n)) }).studies[0] as Study;
  const former = studyOf('a', 'b', 'c', 'd');
  // The letters of the item ids, in their order after the item was put back into `study`.
  const after = (study: Study, id: string) => {
    const removed = former.items.find((each) => each.id === id);
    return withItemBack(study, former, removed as Study['items'][0])
      .items.map((each) => each.id)
      .join('');
  };
  // With "c" gone too, "b" goes before "d", the next of its former followers that is left. Nothing
  // came after "d", so it goes to the end. A "b" that is still there is taken out first and isn't
  // doubled.
  expect([after(studyOf('new', 'a', 'd'), 'b'), after(studyOf('a'), 'd'), after(former, 'b')]).toEqual([
    'newabd',
    'ad',
    'abcd',
  ]);
});

test('a study takes any number of items', () => {
  const items = Array.from({ length: 500 }, (_, n) => item(`i${n}`, 500 - n));
  const [full] = stored({ id: 's', items }).studies;
  // The 500 items there are all kept when another is added: no old one makes room for it.
  expect(withItem(full as Study, { kind: 'verse', ref: 'new' }).study.items).toHaveLength(501);
});

// The end of a range is only in the ref: the key LUK.15.11 with "Luke 15:11-32" opens verses
// 11-32. A kind alone doesn't decide either: a "strongs" item whose ref is a passage opens in the
// reader, and a "word" with the ref G26 opens in the lexicon. Undefined means that there is
// nothing to open, as for a note of which only the title is known.
test.each([
  [{ kind: 'verse', ref: 'John 3:16', canonical: 'JHN.3.16' }, '/read/#b=JHN&c=3&v=16'],
  [{ kind: 'verse', ref: 'Luke 15:11-32', canonical: 'LUK.15.11' }, '/read/#b=LUK&c=15&v=11-32'],
  [itemOf({ kind: 'chat', meta: { sessionId: 's1' } }), '/explorer/#chat=s1'],
  [itemOf({ kind: 'passage_guide', ref: 'John 3' }), '/explorer/#pg=John%203'],
  [itemOf({ kind: 'sermon_edit', meta: { docId: 'd1' } }), '/builder/#doc=d1'],
  [itemOf({ kind: 'wordstudy', meta: { strongs: 'G26' } }), '/wordstudy/#strongs=G26'],
  [itemOf({ kind: 'strongs', meta: { strongs: 'G26' } }), '/strongs/?s=G26'],
  [{ kind: 'strongs', ref: 'John 3:16' }, '/read/#ref=John%203%3A16'],
  [{ kind: 'word', ref: 'G26' }, '/strongs/?s=G26'],
  [
    { kind: 'place', ref: 'Acts 18:1', extra: { url: '/atlas/#tool=paul&place=x' } },
    '/atlas/#tool=paul&place=x',
  ],
  [{ kind: 'ai_result', ref: 'baptism', source: 'collab:Doctrine Trace' }, '/explorer/?mode=trace&q=baptism'],
  [{ kind: 'text', ref: 'a thought' }, undefined],
  [{ kind: 'link', extra: { url: 'javascript:alert(1)' } }, undefined],
  [itemOf({ kind: 'notebook_note', title: 'Grace' }), undefined],
  [itemOf({ kind: 'notebook_note', title: 'Grace', url: '/notebook/?note=n1' }), '/notebook/?note=n1'],
  [itemOf({ kind: 'notebook_note', meta: { noteId: 'n1' } }), '/notebook/?note=n1'],
  [itemOf({ kind: 'reading_plan', meta: { planId: 'nt90' } }), '/journey/?plan=nt90'],
])('%j opens at %s', (draft, address) => {
  // The draft is filed first, which fills the fields it lacks with null, as linkFor would find
  // them in a stored study.
  expect(linkFor(withItem(newStudy({}), draft).item)).toBe(address);
});

// A "notebook_note" and a "note" are different things with different names: the second belongs to
// a passage in the reader.
test.each([
  [itemOf({ kind: 'notebook_note', url: '/notebook/?note=n1' }), 'Note'],
  [itemOf({ kind: 'note', canonical: 'JHN.3.16' }), 'Reader note'],
  [itemOf({ kind: 'message', url: '/journey/message-bank/?msg=m1' }), 'Message'],
  [itemOf({ kind: 'saved_topic', url: '/explorer/?topic=GRACE' }), 'Topic'],
  [{ kind: 'link', extra: { url: 'https://example.org/' } }, 'Link'],
])('%j is called a %s', (draft, label) => {
  expect(labelForKind(kindOfItem(withItem(newStudy({}), draft).item))).toBe(label);
});
