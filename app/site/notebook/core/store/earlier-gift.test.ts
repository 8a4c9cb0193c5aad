/*
 * Reads notes that carry a friend's words inside their body, and checks that those words move to
 * the gift while the owner's own text stays. One group of cases has only the present body to go
 * by, another also has the first version in the history, and the last holds notes that must come
 * through unchanged.
 */
import { expect, test } from 'vitest';
import { aNote } from '../test-notes';
import { hashBody } from '../text/hash-body';
import { asNote } from './parse';

const id = `n_${'1e'.repeat(16)}`;
const text = 'Jonah went down.\n\nThe captain says: “Arise.”\n\nMy close.';
const heading = 'From Ann Lee: “She is failing.”';
/**
 * Has quotation marks and an inch sign inside it, so the first closing mark isn't the end of the
 * friend's words.
 */
const long = 'From Ann Lee: “She is failing.\n\nSay “Amen”, by the 6” board.\n\nTell nobody.”';
/**
 * The earlier bodies are stamped 0, 1 and so on, from the oldest.
 */
const received = (body: string, ...earlier: string[]) =>
  aNote(id, { body, history: earlier.map((body, ts) => ({ ts, body, wc: 1 })) });

// Each row has the body as found, then the owner's text and the gift expected from it. An empty
// gift means that no friend's words were recognised, and the body then stays whole.
test.each([
  ['as it came', `${heading}\n\n${text}`, text, heading],
  ['with several paragraphs', `${long}\n\n${text}`, text, long],
  ['written before', `My start.\n${heading}\n\n${text}`, `My start.\n\n${text}`, heading],
  ['written far before', `From now on.\n\n\n${heading}\n\n${text}`, `From now on.\n\n\n${text}`, heading],
  [
    'written behind',
    `${heading} The board is 6” long, bring two.\n\n${text}`,
    `The board is 6” long, bring two.\n\n${text}`,
    heading,
  ],
  [
    'written behind in Dutch',
    `${heading} He said: „Kom” and went.\n\n${text}`,
    `He said: „Kom” and went.\n\n${text}`,
    heading,
  ],
  [
    'with inches of hers',
    `From Ann Lee: “It is 5” long.” I said: “Go.”\n\n${text}`,
    `I said: “Go.”\n\n${text}`,
    'From Ann Lee: “It is 5” long.”',
  ],
  ['written before in its line', `My start. ${heading}\n\n${text}`, `My start. \n\n${text}`, heading],
  ['made a quotation', `> ${heading}\n\n${text}`, text, heading],
  ['made an item', `- ${heading}\n\n${text}`, text, heading],
  ['made bold', `**${heading}**\n\n${text}`, text, heading],
  [
    'without words',
    `From Ann Lee\n\nFrom Paul: “Rejoice”\n\n${text}`,
    `From Ann Lee\n\nFrom Paul: “Rejoice”\n\n${text}`,
    '',
  ],
  ['with nothing of hers', text, text, ''],
  [
    'with a sentence like hers',
    `From the cross: “Done.”\n\n${text}`,
    `From the cross: “Done.”\n\n${text}`,
    '',
  ],
  [
    'by a long name',
    `From Dr. Ann de la Cruz-Lee: “Hi.”\n\n${text}`,
    text,
    'From Dr. Ann de la Cruz-Lee: “Hi.”',
  ],
])('an earlier friend’s note %s has their words beside its text', (_, body, own, gift) => {
  // The hash matches the body before the split, so it must be renewed for the shorter text, while
  // updatedAt stays at 5. Reading the result again must change nothing.
  const note = asNote({ ...received(body), updatedAt: 5, aiBodyHash: hashBody(body) });
  expect(note).toMatchObject({ body: own, gift, updatedAt: 5, aiBodyHash: hashBody(own) });
  expect(asNote({ ...note }), 'once').toEqual(note);
});

// The friend's lines are looked up one after another, and whatever stands between two of them is
// the owner's. With the answer from Monday, that piece is kept before the text and the gift is
// still all three paragraphs. In the last row only Paul's words are left; they have another sender
// than the first version, so they don't become the gift.
test.each([
  [
    'an answer between them',
    long.replace('\n\nSay', '\n\nI told her on Monday.\n\nSay'),
    'I told her on Monday.\n\n',
    long,
  ],
  ['an answer in their line', long.replace('.\n\nSay', '. I told her.\n\nSay'), 'I told her.\n\n', long],
  ['an answer that begins a line of theirs', long.replace('Tell', 'I did. Tell'), 'I did. \n\n', long],
  ['a quotation before them', `From Paul: “Rejoice”\n\n${long}`, 'From Paul: “Rejoice”\n\n', long],
  ['them taken out', 'From Paul: “Rejoice”', 'From Paul: “Rejoice”\n\n', ''],
])('the first version tells a friend’s words from their reader’s: %s', (_, start, own, gift) => {
  const came = `${long}\n\n${text}`;
  // createdAt is 0 to match the stamp of the first version, which marks it as the text that the
  // note came with.
  const { history = [], ...note } = asNote({ ...received(`${start}\n\n${text}`, came), createdAt: 0 });
  expect(note).toMatchObject({ body: own + text, gift });
  // A version that is put back brings nothing into the text that stands beside it.
  expect(history[0]?.body).toBe(gift ? text : came);
});

// An empty gift counts as an answer already given, so even a body with a friend's heading isn't
// split again.
test.each([
  ['one’s own note', aNote('n1', { body: `${heading}\n\n${text}` })],
  ['a note that says by whom it came', { ...received(`${heading}\n\n${text}`), gift: '' }],
  ['a locked note', { ...received('__ENC__:{}'), encrypted: true }],
])('%s stays as it is', (_, note) => expect(asNote({ ...note })).toEqual(note));
