/*
 * Checks how a note turns into a document for the builder, and into markup for the clipboard.
 * Bodies and cards go in through `nbBodyToBuilderJSON`, `documentOf` and `markupOfNote`; the trees
 * that come out are shortened by `outline`, so that a whole structure can be compared as one
 * string. A document carries its passages twice over, as the section's `verses` and as quotations
 * within its `notes`, which is why many tests look at both. The notes are stored as JSON text and
 * have to be parsed before they are outlined.
 */
import { expect, test, vi } from 'vitest';
import { isQuotedIn } from '../../builder/core/quoted';
import type { RichNode } from '../../builder/core/rich-text/tree';
import { caretAt } from '../../lib/writing/caret';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { insertedText, wordCard } from '../core/references/cards';
import { withCard } from '../core/references/inserting';
import { withQuotations } from '../core/references/quotations';
import { aNote } from '../core/test-notes';
import { parseMarkdown } from '../core/text/markdown';
import { documentOf, markupOfNote, nbBodyToBuilderJSON } from './document';

/**
 * Writes a tree as `type(child|child)`. A heading's level or a list's first number follows the
 * type, so `orderedList2` begins at 2. Text stands bare, or after its marks, as in
 * `bold+italic:c`. Brackets show that there is a content array, even an empty one: `heading1()`
 * has one, a bare `paragraph` has none.
 */
function outline({ type, text, marks, attrs, content }: RichNode): string {
  if (type === 'text') return marks ? `${marks.map((mark) => mark.type).join('+')}:${text}` : (text ?? '');
  return `${type}${attrs?.level ?? attrs?.start ?? ''}${content ? `(${content.map(outline).join('|')})` : ''}`;
}

// Each row is a body and its blocks. Seven hashes are no heading, since a sign has six at most. An
// unindented "why" ends a numbered list, and what follows goes on as `orderedList2`. Empty
// paragraphs drop out, save one that parts two lists, as before "1. e". Numbers that belong to a
// lettered outline stay text, with a no-break space after them. Under "Psalms 117" the verses join
// into one quotation with "[2]" between them, whereas "3:17" under "John 3:16" doesn't fit its
// reference and stays a line of its own.
test.each([
  ['', 'paragraph'],
  ['###### six\n####### seven\n# ', 'heading6(six)|paragraph(####### seven)|heading1()'],
  [' >a\n> b\n>', 'blockquote(paragraph(a)|paragraph(b)|paragraph)'],
  [
    '• a\n  - b\n* c\n\n• d',
    'bulletList(listItem(paragraph(a)|bulletList(listItem(paragraph(b))))|listItem(paragraph(c))|listItem(paragraph(d)))',
  ],
  [
    '1. a\n\t• b\nwhy\n\t• c\n2. d\n\n1. e',
    'orderedList(listItem(paragraph(a)|bulletList(listItem(paragraph(b)))))|paragraph(why)|' +
      'orderedList2(bulletList(listItem(paragraph(c)))|listItem(paragraph(d)))|paragraph|orderedList(listItem(paragraph(e)))',
  ],
  [
    '1. a\n\twhy\n\t1. b\n2. c\n\n  - d\n    - e',
    'orderedList(listItem(paragraph(a)|paragraph(why)|orderedList(listItem(paragraph(b))))|' +
      'listItem(paragraph(c)|bulletList(listItem(paragraph(d)|bulletList(listItem(paragraph(e)))))))',
  ],
  [
    'I. a\n\tA. b\n\t\t1. c\n\tB. d\n1. e',
    'paragraph(I. a)|paragraph(\tA. b)|paragraph(\t\t1.\u00a0c)|paragraph(\tB. d)|orderedList(listItem(paragraph(e)))',
  ],
  // an empty line ends a list, unless a point follows
  [
    '- a\n\twhy\n\n\tso\n- b\n\n\t- c',
    'bulletList(listItem(paragraph(a)|paragraph(why)))|paragraph(\tso)|bulletList(listItem(paragraph(b)|bulletList(listItem(paragraph(c)))))',
  ],
  [' ──—- \n---\none', 'horizontalRule|paragraph(---)|paragraph(one)'],
  [
    'See\nPsalms 117\n117:1 O praise\n\n117:2 For his\nOwn words\n\nJohn 3:16\n3:17 For God',
    'paragraph(See)|paragraph(Psalms 117 — O praise [2] For his)|paragraph(Own words)|paragraph(John 3:16)|paragraph(3:17 For God)',
  ],
  ['**a** and _b_, **_c_**', 'paragraph(bold:a| and |italic:b|, |bold+italic:c)'],
  ['- see [[Grace notes]]', 'bulletList(listItem(paragraph(see Grace notes)))'],
])('%j becomes its blocks', (body, blocks) => {
  expect(outline(nbBodyToBuilderJSON(body))).toBe(`doc(${blocks})`);
});

test('what is no sermon becomes a study, with each reference once', () => {
  const card = (ref: string, text = '') => ({ ref, text, sourceTool: '', reason: 'why', addedAt: 1 });
  // The blank reference yields no verse. " John 3:3 " and "JOHN 3:3" count as one, in the spelling
  // first met, and Titus is kept although it has no words. Of the two wordings around the plus
  // sign, the verse takes the first.
  const note = aNote('n', {
    title: '',
    studyType: 'verse-study',
    refs: [card(' '), card(' John 3:3 ', '3:3 born again + 3.3 or, from above')],
    crossRefs: [card('JOHN 3:3'), card('Titus 3:5')],
  });
  const verses = [
    { ref: 'John 3:3', txt: 'born again' },
    { ref: 'Titus 3:5', txt: '' },
  ];
  // Only what is named here is compared; ids and times differ from run to run. The reasons are
  // looked for in the notes, because a verse has no field for them.
  expect(documentOf(note)).toMatchObject({
    type: 'study',
    title: 'Untitled note',
    mainText: 'John 3:3',
    writingStyle: 'soap',
    audience: 'personal',
    sections: [
      { kind: 'observation', title: 'Verse-study', verses, notes: expect.stringContaining(' — why') },
    ],
  });
  expect(documentOf(aNote('n')).sections?.[0]?.title).toBe('Notes');
});

test('a friend’s passage that was put into the text is a quotation, and numbers out of order stay as they are', () => {
  const text = '1. In the beginning\n3. And God said\n1. And on';
  // The slice cuts off the last ten characters, a line break and "1. And on". So the card knows
  // two of the three numbered lines in the body, and the third has to stay the writer's own,
  // outside the quotation.
  const refs = [
    { ref: 'Genesis 1:1, 3', text: text.slice(0, -10), sourceTool: 'Shared', addedAt: 1 },
    { ref: 'John 11:35', text: 'Jesus wept.', sourceTool: 'Shared', addedAt: 1 },
  ];
  const body = `Genesis 1:1, 3\n${text}\n3. Third\nJohn 11:35\nJesus wept.\nMine`;
  const { sections: [section] = [] } = documentOf(aNote('n', { body, refs }));
  expect(section?.verses.map(({ txt }) => txt)).toEqual(['In the beginning [3] And God said', 'Jesus wept.']);
  expect(outline(JSON.parse(section?.notes ?? ''))).toBe(
    'doc(paragraph(Genesis 1:1, 3 — In the beginning [3] And God said)|paragraph(1.\u00a0And on)|' +
      'paragraph(3.\u00a0Third)|paragraph(John 11:35 — Jesus wept.)|paragraph(Mine))',
  );
});

test('a passage that a note quotes in its text is one of the document’s verses', () => {
  // The note has no cards at all: the verse comes from the quotation in the body, with its
  // reference read from behind the dash.
  const { sections } = documentOf(aNote('n', { body: 'See\n> Jesus wept.  — John 11:35' }));
  expect(sections).toMatchObject([{ verses: [{ ref: 'John 11:35', txt: 'Jesus wept.' }] }]);
});

test('passages are quoted as a sermon does it, and a word or an event is part of its text, with its link', () => {
  const card = (ref: string, text: string, link = '') => ({ ref, text, link, sourceTool: '', addedAt: 1 });
  const refs = [
    { ...wordCard({ strong: 'G26', lemma: 'ἀγάπη', def: 'affection', lang: 'G' }), addedAt: 1 },
    card('Day of Pentecost', 'Three thousand', '/timeline/#event=pentecost'),
    card('Psalms Chapter 117', '117:1 O praise the LORD\n\n117:2 For his merciful kindness'),
  ];
  // The main text is the first passage, though a word and an event come before it. The psalm was
  // collected after the last of those, so it is found among the verses and not in the notes.
  const { mainText, sections: [section] = [] } = documentOf(aNote('n', { body: 'Own', refs }));
  expect(mainText).toBe('Psalms 117');
  expect(section?.verses).toMatchObject([
    { ref: 'Psalms 117', txt: 'O praise the LORD [2] For his merciful kindness' },
  ]);
  // A word that stands beside the text keeps its number, "G26 · ἀγάπη". Where it was inserted into
  // the text, as in later tests, the name stands alone.
  const texts = ['Own', 'bold+link:G26 · ἀγάπη', 'affection', 'bold+link:Day of Pentecost', 'Three thousand'];
  expect(outline(JSON.parse(section?.notes ?? ''))).toBe(
    `doc(${texts.map((text) => `paragraph(${text})`).join('|')})`,
  );
  expect(section?.notes).toContain('"href":"/strongs/?s=G26"');
  expect(section?.notes).toContain('"href":"/timeline/#event=pentecost"');
});

test('passages, words and events keep the order in which they were collected', () => {
  const card = (ref: string, text: string, link = '') => ({ ref, text, link, sourceTool: '', addedAt: 1 });
  const refs = [
    card('Genesis 1:1', '1:1 In the beginning'),
    card('John 11:35', '11:35 Jesus wept.'),
    card('Babylon', 'A city.', '/atlas/#place=Babylon'),
    card('Psalms 117', '117:1 O praise\n\n117:2 For his'),
    card('Day of Pentecost', 'Three thousand', '/timeline/#event=pentecost'),
    card('Romans 5:8', '5:8 But God'),
  ];
  // Genesis is quoted in the body already, so its card adds nothing. The cards up to Pentecost,
  // the last that is no passage, go into the notes in their order, and Romans behind it remains a
  // verse only.
  const body = '> In the beginning  — Genesis 1:1';
  const { sections: [section] = [] } = documentOf(aNote('n', { body, refs }));
  const texts = [
    'Genesis 1:1 — In the beginning',
    'John 11:35 — Jesus wept.',
    'bold+link:Babylon',
    'A city.',
    'Psalms 117 — O praise [2] For his',
    'bold+link:Day of Pentecost',
    'Three thousand',
  ];
  expect(outline(JSON.parse(section?.notes ?? ''))).toBe(
    `doc(${texts.map((text) => `paragraph(${text})`).join('|')})`,
  );
  // What is left after filtering are the verses that the notes don't quote: Romans alone, so no
  // passage is lost between the two places.
  expect(section?.verses.filter((verse) => !isQuotedIn(section.notes, verse))).toMatchObject([
    { ref: 'Romans 5:8' },
  ]);
});

test('what was inserted into the text stands there once, with its link and its verses as quotations', () => {
  const refs = [
    { ...wordCard({ strong: 'G26', lemma: 'ἀγάπη', def: 'love', lang: 'G' }), addedAt: 1 },
    {
      ref: 'Babylon',
      text: 'A city.\n\nDaniel 4:30\n4:30 The king spake',
      link: '/atlas/#place=Babylon',
      sourceTool: 'Atlas',
      addedAt: 1,
    },
  ];
  // The cards are in the body and in `refs` alike. Each must be recognised in the text, or it
  // would be added below a second time. Daniel 4:30 is part of Babylon's own text and still
  // becomes a quotation.
  const body = ['Own', ...refs.map(insertedText)].join('\n');
  const { sections: [section] = [] } = documentOf(aNote('n', { body, refs }));
  const texts = [
    'Own',
    'bold+link:ἀγάπη',
    'love',
    'bold+link:Babylon',
    'A city.',
    'Daniel 4:30 — The king spake',
  ];
  expect(outline(JSON.parse(section?.notes ?? ''))).toBe(
    `doc(${texts.map((text) => `paragraph(${text})`).join('|')})`,
  );
});

// The first card brings its own quotation to insert, the second is put in as reference and
// numbered verse. The bodies differ, but both have to end as the same quotation within the point.
test.each([
  [
    { ref: '', text: '', insertOverride: '> Jesus wept.  — John 11:35' },
    '- a\n> \tJesus wept.  — John 11:35\n\tMine',
  ],
  [{ ref: 'John 11:35', text: '11:35 Jesus wept.' }, '- a\n\tJohn 11:35\n\t11:35 Jesus wept.\n\tMine'],
])(
  'a passage that comes to a line within a point stays there, in the preview and in a sermon',
  (card, body) => {
    // Caret 5 is the end of "- a", a line break and a tab. The insertion ends with a new line
    // indented alike, so "Mine" still belongs to the point.
    const { text } = withCard({ text: '- a\n\t', caret: caretAt(5) }, { sourceTool: '', ...card });
    expect(`${text}Mine`).toBe(body);
    expect(parseMarkdown(withQuotations(body))[1]).toMatchObject({ kind: 'quote', depth: 1 });
    expect(outline(nbBodyToBuilderJSON(body))).toBe(
      'doc(bulletList(listItem(paragraph(a)|paragraph(John 11:35 — Jesus wept.)|paragraph(Mine))))',
    );
  },
);

test('so does a word or an event, which leads back in the sermon, and stands there once', () => {
  const event = {
    ref: 'Pentecost',
    text: 'The Spirit came.',
    sourceTool: 'Timeline',
    link: '/timeline/#event=p',
  };
  const word = wordCard({ strong: 'G26', lemma: 'ἀγάπη', def: 'love' });
  const refs = [event, word].map((card) => ({ ...card, addedAt: 1 }));
  // Each insertion starts from the text and caret that the one before returned, beginning at 8,
  // the end of "why". The order of `refs` is therefore the order in the body.
  const { text: body } = refs.reduce(withCard, { text: '- a\n\twhy', caret: caretAt(8) });
  expect(body).toBe('- a\n\twhy\n\tPentecost\n\tThe Spirit came.\n\tἀγάπη\n\tlove\n\t');
  const { sections: [section] = [] } = documentOf(aNote('n', { body: `${body}So`, refs }));
  // "a" and "why" are one paragraph with a break here, while `nbBodyToBuilderJSON` alone keeps
  // them apart: `textOfNote` joins a point's lines in its last step. The cards' lines stay
  // paragraphs of their own.
  const texts = [
    'a|hardBreak|why',
    'bold+link:Pentecost',
    'The Spirit came.',
    'bold+link:ἀγάπη',
    'love',
    'So',
  ];
  expect(outline(JSON.parse(section?.notes ?? ''))).toBe(
    `doc(bulletList(listItem(${texts.map((text) => `paragraph(${text})`).join('|')})))`,
  );
});

test('a note that is copied into a sermon has its outline, and its passages as quotations, each once', () => {
  const refs = [
    { ref: 'John 11:35', text: '11:35 Jesus wept.', sourceTool: '', addedAt: 1 },
    { ref: 'Romans 5:8', text: '5:8 But God', sourceTool: '', addedAt: 1 },
  ];
  const quoted = (ref: string, text: string) =>
    `<p class="bx-verse-inline" data-ref="${ref}">${ref} — ${text}</p>`;
  const body = '1. **Ask**\n\t• bread\n2. Seek\nJohn 11:35\n11:35 Jesus wept.\n\na\nb\n\nc';
  // Hides the function of that name for this test: here it is the expected markup of the list.
  const outline =
    '<ol><li><p><strong>Ask</strong></p><ul><li><p>bread</p></li></ul></li><li><p>Seek</p></li></ol>';
  // John is quoted where it stands in the body, Romans, which is only a card, after the last line.
  // The empty line between "b" and "c" needs a `<br>` to be seen.
  expect(markupOfNote(aNote('n', { title: 'Love', body, refs }))).toBe(
    `<h2>Love</h2>${outline}${quoted('John 11:35', 'Jesus wept.')}<p>a</p><p>b</p><p><br></p><p>c</p>${quoted('Romans 5:8', 'But God')}`,
  );
  // The title takes the second level, so the note's own headings move down: one hash becomes `h3`,
  // two become `h4`.
  const headed = aNote('n', { title: 'Love', body: '# Asked\n## Given' });
  expect(markupOfNote(headed)).toBe('<h2>Love</h2><h3>Asked</h3><h4>Given</h4>');
});

test('on a Spanish page, a document that is made of a note speaks Spanish', () => {
  // `phrase` finds its wordings through the page's `window`, which this test has to supply. The
  // card's reference is English, and only what is shown is translated.
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const refs = [{ ref: 'Psalms 23', text: 'The LORD is my shepherd.', sourceTool: '', addedAt: 1 }];
  expect(documentOf(aNote('n', { refs }))).toMatchObject({
    mainText: 'Salmos 23',
    sections: [{ title: 'Notas' }],
  });
  vi.unstubAllGlobals();
});
