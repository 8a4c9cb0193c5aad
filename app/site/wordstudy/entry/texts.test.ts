/*
 * Checks the outgoing texts, the file name and the resource made from an entry, using one small
 * entry as the common fixture. The texts are split at blank lines, so the expected arrays fix both
 * the content of each block and its order. The Spanish tests replace the global window with one
 * that holds Spanish phrases, and the hook after each test takes it away again.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { thingOf } from '../../lib/links/thing';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { entryResource } from '../core/resource';
import type { WordStudyEntry } from '../dictionary';
import { markdown, markdownFileName, pdfBody, type SentEntry, shareText, trayText } from './texts';

afterEach(() => {
  // Without this the Spanish phrases would stay in force for the tests that follow and expect
  // English.
  vi.unstubAllGlobals();
});

/**
 * The values are chosen for their edge cases: a headword with a slash for the file name, one word
 * with two Strong's numbers, a whole chapter among the references, and an empty kjv and
 * assignment, whose labels must not appear.
 */
const entry: WordStudyEntry = {
  id: 'almighty',
  headword: 'El Shaddai / Almighty',
  cat: 'Names',
  words: [{ lang: 'Hebrew', translit: 'el / Shadday', strong: 'H410 / H7706' }],
  pos: 'title',
  meaning: 'God Almighty.',
  kjv: '',
  refs: ['Gen. 17:1', 'Ps. 91'],
  study: 'Mostly in Job.',
  apostolic: 'He is able.',
  assignment: '',
  seealso: [],
};
const related = [{ ...entry, id: 'god', headword: 'God' }];
/**
 * The note has a single line break and no blank line, so splitting at blank lines leaves it in one
 * piece.
 */
const sent: SentEntry = { entry, related, note: 'Mine,\nin two lines', origin: 'http://here' };

test('Markdown has what the entry has, with links that work outside the page', () => {
  expect(markdownFileName(entry)).toBe('El-Shaddai-Almighty.md');
  // The heading and text of a long field are separate items because Markdown puts a blank line
  // between them. KJV Usage and Student Assignment are absent since their texts are empty.
  expect(markdown(sent).split('\n\n')).toEqual([
    '# El Shaddai / Almighty\n*Names*',
    '- **Hebrew** el / Shadday — [H410](http://here/strongs/?s=H410) / [H7706](http://here/strongs/?s=H7706)',
    '**Part of Speech:** title',
    '**Basic Meaning:** God Almighty.',
    '**Key KJV References:** [Gen. 17:1](http://here/read/?ref=Gen.%2017%3A1), [Ps. 91](http://here/read/?ref=Ps.%2091)',
    ...['## Word-Study Note', 'Mostly in Job.', '## Apostolic Focus', 'He is able.'],
    ...['## My Note', 'Mine,\nin two lines', '## See Also', '[God](http://here/wordstudy/?e=god)'],
    ...['---', '[Open in Quorvel Word Study](http://here/wordstudy/?e=almighty)'],
  ]);
  // A note of spaces counts as empty, and no related entries means no See Also, so the rule
  // follows directly on the last text.
  expect(markdown({ ...sent, related: [], note: ' ' })).toContain('He is able.\n\n---');
});

test('a PDF, a shared text and a tray item each take their own fields', () => {
  // Here a long field keeps its label and text in one block, with a single line break between
  // them. There is no See Also, though a related entry is passed in.
  expect(pdfBody(sent).split('\n\n')).toEqual([
    ...['Hebrew: el / Shadday (H410 / H7706)', 'Part of Speech: title', 'Meaning: God Almighty.'],
    ...[
      'Key References: Gen. 17:1; Ps. 91',
      'Word-Study Note:\nMostly in Job.',
      'Apostolic Focus:\nHe is able.',
    ],
    ...['My Note:\nMine,\nin two lines', 'Source: http://here/wordstudy/?e=almighty'],
  ]);
  expect(shareText(entry)).toBe(
    'Word Study: El Shaddai / Almighty (Names)\nHebrew el / Shadday H410 / H7706\nApostolic focus: He is able.',
  );
  // In the tray the numbers come before the transliteration, the reverse of the shared text above.
  expect(trayText(entry)).toBe(
    [
      ...['El Shaddai / Almighty', 'H410 / H7706 · el / Shadday', 'Meaning: God Almighty.'],
      ...[
        'Word-study note: Mostly in Job.',
        'Apostolic focus: He is able.',
        'Key References: Gen. 17:1; Ps. 91',
      ],
    ].join('\n'),
  );
});

test('on a Spanish page, an entry goes to others with Spanish references', () => {
  // The phrases are looked up when a text is built, not on import, so stubbing at this point is
  // early enough.
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  // A dot does not match a line break, so the pattern also demands both references on one line and
  // in order.
  for (const text of [markdown(sent), pdfBody(sent), trayText(entry)])
    expect(text).toMatch(/Gén\. 17:1.*Sal\. 91/);
});

test('a headword goes to other tools as what the word means, not as the Hebrew word itself', () => {
  const { meta } = entryResource({ ...entry, words: [{ lang: 'Hebrew', translit: 'el', strong: 'H410' }] });
  expect(meta).toMatchObject({ gloss: 'El Shaddai / Almighty' });
  expect(meta).not.toHaveProperty('lemma');
});

test.each([
  ['one word', [{ lang: 'Hebrew', translit: 'el', strong: 'H410' }]],
  ['several', entry.words],
] as const)('an entry about %s goes to other tools with all that it says, and its passages', (_, words) => {
  // The copy turns the read-only arrays made by 'as const' into the mutable one that the entry
  // type asks for.
  const { passages, text } = thingOf(entryResource({ ...entry, words: [...words] }));
  // Other tools get the full names of the books: 'Gen.' becomes 'Genesis' and 'Ps.' becomes
  // 'Psalms'.
  expect(passages).toBe('Genesis 17:1; Psalms 91');
  for (const said of ['God Almighty.', 'Mostly in Job.', 'He is able.']) expect(text).toContain(said);
});

test('on a Spanish page, all that stands around the entry is Spanish', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  // The two empty fields are filled in, since a label that is left out with its field would never
  // be tested.
  const whole = { ...sent, entry: { ...entry, kjv: '48 times', assignment: 'Read Job.' } };
  // The pattern minds its capitals, so 'wordstudy' in an address does not count as the English
  // 'Word'.
  const english =
    /Hebrew|Speech|Meaning|Usage|usage|References|Word|Focus|focus|Assignment|My |See|Open|Source/;
  for (const text of [markdown(whole), pdfBody(whole), shareText(whole.entry), trayText(whole.entry)])
    expect(text).not.toMatch(english);
});
