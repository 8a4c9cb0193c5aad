/*
 * Tests the PDF export without drawing a file: a layout is plain data and payload lines are
 * strings, so both are compared directly. One shared payload and its lines serve the round trip
 * and the refusals. The layout tests flatten steps into texts, links or signs, and one outline
 * goes through three layouts. The last test runs the text helpers on small samples.
 */
import { expect, test, vi } from 'vitest';
import { type Layout, noteLayout, sermonLayout, studyLayout } from './layouts';
import { payloadLines, readPayload } from './payload';
import { fitsStandardFonts, fold, plain, printable, safeName, visualRuns } from './text';
import type { OutlineRecord } from './types';

// Imports run before these stubs, so the stubs reach only code that reads the two names when it is
// called. The links expected below begin with this address.
vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

/**
 * Drops rules and steps without text. A run of underscores shrinks to one, so the length of an
 * answer line doesn't matter.
 */
const texts = ({ steps }: Layout) =>
  steps.flatMap((step) => (step !== 'rule' && 'text' in step ? step.text.replace(/_+/, '_') : []));

/**
 * The lone surrogate survives because JSON.stringify writes it as an escape; as a raw character,
 * TextEncoder would replace it. The 600 letters make the Base64 run over several lines.
 */
const payload = { kind: 'note', data: { body: `ἀγάπη 📖 \ud800 ${'x'.repeat(600)}` } };
const lines = payloadLines(payload);

test('a record comes back from its lines in any order, among the texts of a page', () => {
  // "BDX0|" is 5 characters and "BDX180|" is 7, each before a chunk of 180.
  expect(lines.slice(0, 2).map((line) => [line.split('|')[0], line.length])).toEqual([
    ['BDX0', 185],
    ['BDX180', 187],
  ]);
  // The typed "BDX0|abc," is no chunk, since a comma is not Base64 and neither another mark nor
  // the end follows "abc".
  expect(readPayload(['On BDX0|abc, typed.', 'Page 1 of 1', ...lines.toReversed().join(' ')])).toEqual(
    payload,
  );
});

// Without the third line, the chain of chunks stops at offset 360, which leaves JSON cut short. An
// empty kind decodes well and is refused only afterwards.
test.each([
  [['Page 1 of 1'], 'No restorable data found. Only PDFs exported from this tool can be imported.'],
  [lines.toSpliced(2, 1), 'Could not read embedded data.'],
  [payloadLines({ kind: '', data: {} }), 'Unrecognized data format.'],
])('refusal %#', (strings, message) => {
  expect(() => readPayload(strings)).toThrow(message);
});

test("a note's file holds neither its earlier versions nor what the assistant said", () => {
  // A body of one space stays as it is in the record, but counts as empty on paper.
  const note = { title: '', body: ' ', tags: ['a'], history: [{ body: 'secret' }], aiSummary: 'secret' };
  expect(noteLayout(note).payload.data).toEqual({ title: '', body: ' ', tags: ['a'] });
  expect(texts(noteLayout(note))).toEqual([
    'STUDY NOTE',
    'Untitled Note',
    'Tags: a',
    '(This note is empty.)',
  ]);
  const refs = [{ ref: 'John 11:35', text: '<i>Jesus</i> wept.' }];
  const crossRefs = [{ ref: 'Luke 19:41', text: '', reason: 'over the city', addedAt: 1 }];
  expect(texts(noteLayout({ refs, crossRefs })).slice(2)).toEqual([
    '1 scripture referenced',
    'SCRIPTURES REFERENCED',
    'John 11:35',
    'Jesus wept.',
    'CROSS-REFERENCES',
    'Luke 19:41 — over the city',
  ]);
});

test('the name of a word or an event leads back to it, beside a note’s text and within that', () => {
  const refs = [
    { ref: 'Pentecost', text: 'The Spirit came.', link: '/timeline/#event=pentecost' },
    { ref: 'Passover', text: 'They went out.', link: '/timeline/#event=passover' },
  ];
  // Passover and its text stand in the body, so its link comes from there and it isn't listed
  // again; Pentecost follows as a card.
  const { steps } = noteLayout({ refs, body: 'Then came:\nPassover\nThey went out.' });
  const linked = steps.flatMap((step) => (step !== 'rule' && 'link' in step && step.link ? step : []));
  expect(linked.map(({ text, link }) => [text, link])).toEqual([
    ['Passover', 'https://quorvel.example/timeline/#event=passover'],
    ['Pentecost', 'https://quorvel.example/timeline/#event=pentecost'],
  ]);
});

test('points stand at the same side as in the preview, each with its own sign and its words in their order', () => {
  // The third part is missing where a step names no side; the writer then takes the side from the
  // direction.
  const coursesOf = (body: string) =>
    noteLayout({ body }).steps.flatMap((step) =>
      step !== 'rule' && 'sign' in step ? `${step.sign} ${step.direction} ${step.side ?? ''}`.trim() : [],
    );
  expect(coursesOf('1) Hope\n2) קוי יהוה\n\n- Hope\n- קוי יהוה\n- Faith')).toEqual([
    '1) ltr',
    '2) ltr',
    '• ltr ltr',
    '• rtl ltr',
    '• ltr ltr',
  ]);
  expect(coursesOf('1. אברהם\n2. יצחק\n3. יעקב is Jacob\n- אברהם')).toEqual([
    '1. rtl',
    '2. rtl',
    '3. rtl',
    '• rtl rtl',
  ]);
});

const outline: OutlineRecord = {
  mainText: 'Ruth 1',
  teacher: 'Ann',
  sections: [
    { kind: 'intro', notes: ' Welcome ' },
    {
      kind: 'point',
      words: [{ translit: 'chêçêd', gloss: 'kindness', strong: 'H2617' }],
      illustration: 'A field',
    },
    { kind: 'leader', notes: 'Go slowly' },
    { kind: 'teaching' },
    { kind: 'discussion', questions: [{ q: 'Why?', a: 'Because' }] },
    { kind: 'application', notes: 'Stay' },
  ],
};
/**
 * The marks are folded away: "chêçêd" becomes "checed".
 */
const WORD = 'Word Study|checed  -  kindness  -  H2617';

// The sermon numbers each section after the introduction, the study only its points. The
// participant's copy lacks notes, illustration and leader section, and has a blank line for the
// answer.
test.each([
  [
    sermonLayout(outline),
    'sermon',
    `Text: Ruth 1|INTRODUCTION|Exposition|Welcome|POINT 1|${WORD}|Illustration|A field|POINT 2|Exposition|Go slowly|POINT 3|POINT 4|POINT 5|Exposition|Stay`,
  ],
  [
    studyLayout(outline),
    'bible_study_leader',
    `Passage: Ruth 1  ·  Teacher: Ann|INTRODUCTION|Teaching Notes|Welcome|POINT 1|${WORD}|Illustration|A field|LEADER NOTES|Leader Notes|Go slowly|TEACHING POINT 2|DISCUSSION|Q1. Why?|Because|APPLICATION|Teaching Notes|Stay`,
  ],
  [
    studyLayout(outline, 'participant'),
    'bible_study_participant',
    `Ruth 1|INTRODUCTION|POINT 1|${WORD}|TEACHING POINT 2|DISCUSSION|Q1. Why?|Answer: _|_|APPLICATION|Notes:|_|_|“Study to shew thyself approved unto God.” — 2 Timothy 2:15`,
  ],
])('outline %#', (layout, name, content) => {
  expect([layout.name, texts(layout).slice(2).join('|')]).toEqual([name, content]);
});

test('texts are made fit for paper', () => {
  expect(['Psalm 23: Notes!', 'ἀγάπη', '—', 'x'.repeat(70)].map(safeName)).toEqual([
    'Psalm-23-Notes',
    'ἀγάπη',
    'document',
    'x'.repeat(60),
  ]);
  // Entities are replaced in one pass, so "&amp;lt;" ends as "&lt;" and not as "<".
  expect(plain('<b>a</b> &amp;lt; &quot;')).toBe('a &lt; "');
  expect(fold('“agápē”… — ἀ•')).toBe('"agape"... - -');
  expect(printable('LAW\r\n── bᵉrîyth\u0007')).toBe('LAW\n–– berîyth');
  // Each "#" is one private letter that stands for a whole picture, such as the family of three. A
  // lone 🙏 has nothing to join and stays itself.
  expect(printable('I ❤️ it 👨‍👩‍👧 so 👍🏽🇪🇸 1️⃣ © 🙏').replace(/\p{Co}/gu, '#')).toBe('I # it # so ## 1 © 🙏');
  expect(['“é” – •', 'ē'].map(fitsStandardFonts)).toEqual([true, false]);
  expect(visualRuns('read אב גד-הו, then')).toEqual(['read ', 'וה-דג בא', ', then']);
});
