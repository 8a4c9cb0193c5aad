/*
 * Checks how notes on verses are edited, deleted and merged between devices. A note is kept under
 * its verse's key with its text "t", the time of its change "m", perhaps tags, and "writers", the
 * times by device that tell which texts an edit knew of. Deleting leaves an entry with an empty
 * text, so that an older copy from elsewhere doesn't bring the note back. The first tests merge
 * plain values, a longer one plays two devices through, and the last ones cover single edits, tags
 * and keys.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { createStore } from '../../lib/store/synced-store';
import {
  cleanTags,
  mergeNotes,
  noteOn,
  parseKey,
  type UserNotes,
  userNotesStore,
  withTags,
  withText,
} from './user-notes';

/**
 * A fixed time makes the ages of deletions exact. Months count from zero here, so 2 is March.
 */
const now = Date.UTC(2026, 2, 1);
const day = 24 * 60 * 60 * 1000;
const key = 'JHN.3.16';

// A deletion 89 days old is still kept as an empty text; at 91 days the entry is gone altogether,
// and the old note with it. Two different texts of the same time need a winner that doesn't depend
// on which side is asked, here "b" over "a".
test.each<[name: string, one: unknown, other: unknown, merged: unknown]>([
  ['the later of two edits', { t: 'old', m: 1, tags: ['a'] }, { t: 'new', m: 2 }, { t: 'new', m: 2 }],
  ['a note that one side lacks', { t: 'only here', m: 1 }, undefined, { t: 'only here', m: 1 }],
  ['a deletion after an edit', { t: 'gone', m: now - 2 }, { t: '', m: now - 1 }, { t: '', m: now - 1 }],
  ['an edit after a deletion', { t: '', m: now - 2 }, { t: 'again', m: now - 1 }, { t: 'again', m: now - 1 }],
  ['a deletion of 89 days ago', { t: 'x', m: 1 }, { t: '', m: now - 89 * day }, { t: '', m: now - 89 * day }],
  ['a deletion of 91 days ago', { t: 'x', m: 1 }, { t: '', m: now - 91 * day }, undefined],
  [
    'a deletion, also of a note that was tagged at the same time',
    { t: 'gone', m: now, tags: ['a'], writers: { home: 5 } },
    { t: '', m: now, writers: { home: 6 } },
    { t: '', m: now, writers: { home: 6 } },
  ],
  ['two notes of the same time', { t: 'a', m: 5 }, { t: 'b', m: 5 }, { t: 'b', m: 5 }],
  ['the same note, kept in another order', { t: 'a', m: 5 }, { m: 5, t: 'a' }, { t: 'a', m: 5 }],
  ['plain texts', 'from long ago', 'from before that', { t: 'from long ago', m: 0 }],
  ['a plain text and a dated note', 'old', { t: 'new', m: 1 }, { t: 'new', m: 1 }],
  ['a note without a time', { t: 'undated' }, { t: 'new', m: 1 }, { t: 'new', m: 1 }],
  ['values that are no notes', 17, null, undefined],
])('merging keeps, on every device, %s', (_, one, other, merged) => {
  // Undefined stands for a side without the key, which isn't the same as a key with a broken value
  // such as 17 or null.
  const side = (entry: unknown) => userNotesStore.parse(entry === undefined ? {} : { [key]: entry });
  const result = mergeNotes(side(one), side(other), now);
  expect(result[key]).toEqual(merged);
  // Devices merge in different orders, so swapping the sides must give the same notes, and merging
  // one side in again must change nothing. Otherwise two devices could go on overwriting each
  // other.
  expect(mergeNotes(side(other), side(one), now)).toEqual(result);
  expect(mergeNotes(result, side(other), now)).toEqual(result);
});

/**
 * Written at home at 5, then at the office at 6, which knew the text from home.
 */
const office = { t: 'So loved', m: 6, writers: { home: 5, office: 6 } };
// The states differ in what they know: "home" has seen the office's text of 6, "train" hasn't, and
// "deleted unseen" knows of no other device. "tagged" has a later time but no new writer, since a
// tag is no new text. Merging at time 0 keeps the deletions from being old enough to drop out.
checkMerge(
  'notes that were written apart',
  { ...userNotesStore, merge: (one, other) => mergeNotes(one, other, 0), ids: Object.keys },
  {
    office: { [key]: office },
    home: { [key]: { t: 'So loved the world', m: 8, writers: { home: 8, office: 6 } } },
    train: { [key]: { t: 'Loved how?', m: 7, writers: { home: 5, train: 7 } } },
    tagged: { [key]: { t: 'Loved', m: 9, tags: ['Grace'], writers: { home: 5 } } },
    deleted: { [key]: { t: '', m: 10, writers: { home: 8, office: 10 } } },
    'deleted unseen': { [key]: { t: '', m: 11, writers: { phone: 11 } } },
  },
);

test('no verse note written offline is lost to a tag, or to another text; deleting takes them all', async () => {
  const openNotes = () => createStore(userNotesStore);
  const { home, away, meet, rest, savePoint, restore } = openTwoDevices(openNotes);
  // Reads and writes within the page of one device, so an edit starts from what that device knows
  // at that moment.
  const change = (page: typeof home, edit: (notes: UserNotes) => UserNotes) =>
    onPage(page, () => page.stores.write(edit(page.stores.read())));
  const texts = () => onBoth([home, away], ({ read }) => noteOn(read(), key)?.t);
  await meet();
  change(home, (notes) => withText(notes, key, 'Loved', Date.now()));
  await meet();
  // Kept while both devices hold just "Loved", for going back to it further down.
  const before = savePoint();

  away.device.network = 'none';
  change(away, (notes) => withText(notes, key, 'Loved: what I saw on the train', Date.now()));
  await rest(10);
  // The tag is set after the text on the train was written, by a device that hasn't seen that
  // text. By time alone the tagged "Loved" would win; instead the new text and the tag both stay.
  change(home, (notes) => withTags(notes, key, ['Grace'], Date.now()));
  await meet();
  expect(texts()).toEqual(Array(2).fill('Loved: what I saw on the train'));
  expect(onBoth([home, away], ({ read }) => noteOn(read(), key)?.tags)).toEqual([['Grace'], ['Grace']]);

  away.device.network = 'none';
  change(away, (notes) => withText(notes, key, 'And on the way back', Date.now()));
  await rest(10);
  change(home, (notes) => withText(notes, key, 'Meanwhile at home', Date.now()));
  await meet();
  // Neither text knew of the other, so they are joined, the later one first.
  expect(texts()).toEqual(Array(2).fill('Meanwhile at home\n\nAnd on the way back'));
  // This edit starts from the joined text and so knows both parts, which lets it replace them.
  change(away, (notes) => withText(notes, key, 'Both, in short', Date.now()));
  await meet();
  expect(texts()).toEqual(Array(2).fill('Both, in short'));

  // Home falls back to its old copy. Its "Loved" is then put before the newer text, and neither is
  // dropped.
  await restore(home, before);
  await meet();
  expect(texts()).toEqual(Array(2).fill('Loved\n\nBoth, in short'));
  away.device.network = 'none';
  change(away, (notes) => withText(notes, key, 'Loved, and found on the train', Date.now()));
  await rest(10);
  // Home deletes without having seen what was written on the train, so the deletion is later but
  // doesn't take that text along.
  change(home, (notes) => withText(notes, key, '', Date.now()));
  await meet();
  expect(texts(), 'a deletion that knew nothing of it').toEqual(
    Array(2).fill('Loved, and found on the train'),
  );
  // By now home has met the text, so the same deletion counts.
  change(home, (notes) => withText(notes, key, '', Date.now()));
  await meet();
  expect(texts()).toEqual([undefined, undefined]);
});

test('a note is trimmed, keeps its tags when edited, and loses them when emptied', () => {
  let notes = withText({}, key, '  Loved \n', 10);
  // The tags lose their "#" and blanks, and "grace" falls away as a repetition of "Grace".
  notes = withTags(notes, key, ['#Grace', 'grace', ' hope '], 20);
  expect(notes).toEqual({ [key]: { t: 'Loved', m: 20, tags: ['Grace', 'hope'] } });
  notes = withText(notes, key, 'So loved', 30);
  expect(noteOn(notes, key)).toEqual({ t: 'So loved', m: 30, tags: ['Grace', 'hope'] });
  expect(withTags(notes, key, [' '], 40)).toEqual({ [key]: { t: 'So loved', m: 40 } });
  // Blanks alone count as empty, so the note turns into a deletion at time 50, without its tags.
  notes = withText(notes, key, ' ', 50);
  expect(notes).toEqual({ [key]: { t: '', m: 50 } });
  expect(noteOn(notes, key)).toBeNull();
  // The very same object comes back, as a deleted note can't be tagged: no new time is set that
  // could outdo a real edit.
  expect(withTags(notes, key, ['late'], 60)).toBe(notes);
});

test('nothing is left behind where there was no note to delete', () => {
  // An empty entry here would be a deletion of nothing, carried to the other devices.
  expect(withText({}, key, '', 10)).toEqual({});
});

test('a change counts as later than a note from a device whose clock is ahead', () => {
  const ahead = { [key]: { t: 'written elsewhere', m: 1000 } };
  // The clock says 500, but the note is from 1000. The deletion needs a time past 1000, or the
  // merge would bring the note back.
  expect(noteOn(mergeNotes(ahead, withText(ahead, key, '', 500), 500), key)).toBeNull();
});

test('tags are short, without "#", and each there once', () => {
  // The emoji is the 40th character but takes two units of the string, so a cut at 40 units would
  // split it.
  const long = `${'x'.repeat(39)}🔥 and more`;
  expect(cleanTags([' #Faith', 'faith', '##hope', '', null, long])).toEqual([
    'Faith',
    'hope',
    `${'x'.repeat(39)}🔥`,
  ]);
});

// A key needs a book, a chapter and a verse; a missing part, an empty book or a chapter that is no
// number gives null.
test.each([
  ['JHN.3.16', { bid: 'JHN', c: 3, v: 16 }],
  ['JHN.3', null],
  ['.3.16', null],
  ['JHN.x.16', null],
])('the key %s names %o', (text, verse) => {
  expect(parseKey(text)).toEqual(verse);
});
