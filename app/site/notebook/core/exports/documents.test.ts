/*
 * Checks what the exports make of a note as Markdown, plain text, Word paragraphs and a file name.
 * Two fixtures serve most tests: a full note, whose every part should show up, and an untitled
 * one, whose exports should hold almost nothing. Later tests spread the untitled note with a body
 * of their own, so their expected text starts with the same short front matter. Word output is
 * compared after its XML is boiled down to what matters in the test at hand.
 */
import { expect, test, vi } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { withCard } from '../references/inserting';
import { aNote } from '../test-notes';
import { fileNameOf, markdownOf, markdownOfAll, plainTextOf, wordParagraphs } from './documents';

vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

/**
 * The update falls half an hour before midnight UTC: a day counted in a zone further east would be
 * 2026-03-02, and the front matter must say 2026-03-01. The first card ends in a marginal note, "+
 * 1.2 note", which no export may carry over.
 */
const note = aNote('a', {
  title: 'The "Word"',
  body: 'Text',
  folder: 'Sermons',
  tags: ['a', 'b'],
  color: 'ruby',
  updatedAt: Date.UTC(2026, 2, 1, 23, 30),
  refs: [
    { ref: 'John 1:1-2', text: '1:1 In\n\n1:2 The + 1.2 note', sourceTool: 'Reader', addedAt: 1 },
    { ref: 'Ruth 1', text: '', sourceTool: '', addedAt: 1 },
  ],
  crossRefs: [
    { ref: 'Genesis 1:1', text: '', reason: 'Beginning', addedAt: 1 },
    { ref: 'Job 38', text: '', reason: '', addedAt: 1 },
  ],
});
const bare = aNote('b', { title: '' });
/**
 * Ends before the colour, because the export of several notes leaves that line out and goes
 * straight on to the date.
 */
const HEAD = '---\ntitle: "The \\"Word\\""\ntags: [a, b]\nfolder: "Sermons"\n';
const BARE = '---\ntitle: "Untitled"\n---\n\n';
const CROSS_REFS = '**Genesis 1:1** — Beginning\n\n**Job 38**';
const VERSES = '## Scriptures\n\n**John 1:1-2**\n1:1 In\n\n1:2 The';

test('as Markdown', () => {
  expect(markdownOf(note)).toBe(
    `${HEAD}color: ruby\nupdated: 2026-03-01\n---\n\nText\n\n${VERSES}\n_Source: Reader_\n\n**Ruth 1**\n\n## Cross-References\n\n${CROSS_REFS}`,
  );
  expect(markdownOf(bare)).toBe(BARE);
  // Only the underscores around "gra" become asterisks, as a letter follows the closing one. Those
  // of a word standing alone stay, and so does the heading with underscores in it.
  expect(markdownOf({ ...bare, body: '_gra_ce _alone_\n# a_b_c' })).toBe(`${BARE}*gra*ce _alone_\n# a_b_c`);
  expect(markdownOf({ ...bare, body: '• a\n\t• b\n────\n- c' })).toBe(`${BARE}- a\n\t- b\n***\n- c`);
  expect(markdownOfAll([note, bare])).toBe(
    `${HEAD}updated: 2026-03-01\n---\n\nText\n\n${VERSES}\n\n**Ruth 1**\n\n## Cross-References\n\n${CROSS_REFS}\n\n---\n\n${BARE}`,
  );
});

test('as plain text', () => {
  // A card without verses still ends in a line break, hence three breaks after "Ruth 1" where the
  // join of parts alone gives two.
  expect(plainTextOf(note)).toBe(
    'The "Word"\n\nTags: a, b\n\nText\n\n--- Scriptures ---\nJohn 1:1-2\n1:1 In\n\n1:2 The\nRuth 1\n\n\n--- Cross-References ---\nGenesis 1:1 — Beginning\nJob 38',
  );
  expect(plainTextOf(bare)).toBe('Untitled');
});

test('as a Word document', () => {
  const body =
    '# **One**\n## Two\n> _Said_ **he**\n- **a** [[Ruth]]\n\t2) c\n-b\n  \n**_bold_** and _italic_';
  // Styles, bold, italics and tabs turn into bracketed marks before the remaining tags are
  // stripped; the other way round they would be lost with the rest. Each bar is the end of a
  // paragraph, so two in a row show an empty one.
  const outline = wordParagraphs({ ...note, title: '', body })
    .join('')
    .replace(/<w:pStyle w:val="(\w+)"\/>|<w:(b|i|tab)\/>/g, '[$1$2]')
    .replaceAll('</w:p>', '|')
    .replace(/<[^>]*>/g, '');
  // Headings keep their asterisks as typed, "-b" is no item without a space after its sign, and
  // the line of two spaces becomes an empty paragraph.
  expect(outline).toBe(
    '[Heading1][b]Untitled|[metadata]Folder: Sermons   ·   Tags: a, b||' +
      '[Heading1][b]**One**|[Heading2][b]Two|[Quote][i]Said[i] [b][i]he|•[tab][b]a Ruth|2)[tab]c|-b||[b][i]bold and [i]italic||' +
      '[Heading2][b]Scriptures|[Bold][b]John 1:1-2|[Scripture]1:1 In|[Scripture]1:2 The||[Bold][b]Ruth 1||' +
      '[Heading2][b]Cross-References|[Bold][b]Genesis 1:1 — Beginning|[Bold][b]Job 38||',
  );
});

test('in a Word document, Hebrew lines run from right to left, and points stand at one side', () => {
  const body =
    'נִפְגָּשׁוּ. (תהלים 85:11, see Psalm 85) אמן!\n# חסד\nGrace is חסד.\n\n- חסד!\n- חסד\n- grace\n\n1. אמן';
  // Skips the title and the empty paragraph below it, so that the rest match the lines of the body
  // one to one.
  const [, , ...paragraphs] = wordParagraphs(aNote('d', { title: 'T', body }));
  const turned = (xml: string) => xml.includes('<w:bidi/>');
  // The seventh, "- grace", is turned although its word is English: an item stands at the side of
  // its list. Empty lines are never turned.
  expect(paragraphs.map((xml) => (turned(xml) ? 'rtl' : 'ltr'))).toEqual(
    'rtl rtl ltr ltr rtl rtl rtl ltr rtl'.split(' '),
  );
  // Signs run as their paragraph, or brackets would turn the wrong way.
  const runs = Array.from(paragraphs[0]?.match(/<w:r>.*?<\/w:r>/g) ?? [], (run) => [
    run.replace(/<[^>]*>/g, ''),
    run.includes('<w:rtl/>'),
  ]);
  expect(runs).toEqual([
    ['נִפְגָּשׁוּ. (תהלים 85:11, ', true],
    ['see Psalm 85', false],
    [') אמן!', true],
  ]);
});

test('a word or a place leads back to its tool, also where it was inserted into the text', () => {
  const word = {
    ref: 'G26 · ἀγάπη',
    text: 'Greek',
    insertOverride: 'ἀγάπη\nlove',
    sourceTool: '',
    addedAt: 1,
  };
  const place = {
    ref: 'Jericho',
    text: '',
    link: '/atlas/#tool=exodus&place=jericho',
    sourceTool: '',
    addedAt: 1,
  };
  const things = aNote('c', { body: 'Read:\nἀγάπη\nlove', refs: [word, place] });
  const addresses = [
    'https://quorvel.example/strongs/?s=G26',
    'https://quorvel.example/atlas/#tool=exodus&place=jericho',
  ];
  // Of a word inserted as two lines only the first is linked. Its card is missing below because
  // the text already holds it, while Jericho, which the text lacks, is listed.
  expect(markdownOf(things)).toContain(
    `Read:\n[ἀγάπη](${addresses[0]})\nlove\n\n## Scriptures\n\n**[Jericho](${addresses[1]})**`,
  );
  const links = wordParagraphs(things)
    .join('')
    .matchAll(/HYPERLINK "(.*?)"/g);
  // The ampersand in an address is escaped in the XML and has to be turned back before comparing.
  expect(Array.from(links, ([, address]) => address?.replace('&amp;', '&'))).toEqual(addresses);
});

test('a scripture that stands in the text is written there alone, in one form', () => {
  const card = { ref: 'John 1:1,4', text: '1:1 In\n\n1:4 In him', sourceTool: '', addedAt: 1 };
  const { text } = withCard({ text: 'Read', caret: caretAt(4) }, card);
  const inserted = {
    ...bare,
    body: `${text}Mine`,
    refs: [card, { ...card, ref: 'Psalms Chapter 117', text: '117:1 O' }],
  };
  const written = 'Read\nJohn 1:1, 4\n1:1 In\n\n1:4 In him\nMine';
  expect(markdownOf(inserted)).toBe(
    `${BARE}Read\n> John 1:1, 4 — In [4] In him\n\nMine\n\n## Scriptures\n\n**Psalms 117**\n117:1 O`,
  );
  // "Amen." names no passage, so it stays right below the verse before it, while the two cited
  // verses are parted by an empty line.
  expect(markdownOf({ ...bare, body: '> For God  — John 3:16\n> But God  — Romans 5:8\n> Amen.' })).toBe(
    `${BARE}> John 3:16 — For God\n\n> Romans 5:8 — But God\n> Amen.`,
  );
  // The tab moves in front of the quotation's sign, which keeps the verse inside the point it
  // explains.
  expect(markdownOf({ ...bare, body: '1. a\n> \tJesus wept.  — John 11:35\n\tMine' })).toBe(
    `${BARE}1. a\n\t> John 11:35 — Jesus wept.\n\n\tMine`,
  );
  expect(plainTextOf(inserted)).toBe(`Untitled\n\n${written}\n\n--- Scriptures ---\nPsalms 117\n117:1 O`);
});

test('a title in any letters names the file, and one without letters makes no name', () => {
  expect([' ἀγάπη ', ' ❤ '].map((title) => fileNameOf({ ...note, title }))).toEqual(['ἀγάπη', 'note']);
});
