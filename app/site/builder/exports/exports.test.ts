/*
 * Sends documents through normDoc and then through the writers for print, Word, mail, Markdown and
 * plain text, and checks the strings that come back. Where blank lines matter, a whole text is
 * compared; elsewhere a fragment or a pattern is looked for. A rule that several formats share
 * runs over a list of writers, so that a change in one of them can't quietly part it from the
 * others. Some tests replace globals that the writers look at, which the hook after each test puts
 * back.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { normDoc } from '../core/normalise';
import {
  paragraph,
  type RichNode,
  textOf,
  verseParagraph,
  withBlocks,
  withLink,
} from '../core/rich-text/tree';
import { toEmailMarkup } from './email';
import { toMarkdown } from './markdown';
import { toPlainText } from './plain-text';
import { toPrintMarkup } from './print';
import { toWordMarkup } from './word-file';

/**
 * Makes a rich text of one paragraph. With an empty string it is a tree that holds no words, which
 * must count as blank just as an empty string does.
 */
const tree = (text: string) => withBlocks('', [paragraph(text)]);
const verses = [{ ref: 'John 11:35', txt: 'Jesus wept.' }];
const FOOT = '\n---\n*Prepared with the Builder — KJV Scripture (public domain).*\n';

// Without this, the Spanish page or the missing website of one test would still be there for the
// tests after it.
afterEach(() => void vi.unstubAllGlobals());

test('quick points, to the blank line', () => {
  const doc = normDoc({
    title: 'Tears',
    theme: 'Grief',
    writingStyle: 'quickpoints',
    preachingTitle: 'He Cares',
    quickPoints: [
      { title: 'Near', bullets: [tree('one'), tree(''), 'two'] },
      { bullets: [' '], verses },
    ],
  });
  // The blank bullets of both kinds are gone: the first point keeps two of three, and the second,
  // which had only a space, goes straight from its heading to its verse.
  expect(toMarkdown(doc)).toBe(
    `# Tears\n\n**Theme:** Grief\n\n**Status:** Draft\n\n\n---\n\n## Preaching Title: He Cares\n\n## Point 1: Near\n\n- one\n- two\n\n## Point 2\n\n> **John 11:35** — Jesus wept.\n\n${FOOT}`,
  );
  // The preaching title stays as it was typed while the headings around it are in capitals.
  expect(toPlainText(doc)).toBe(
    'Tears\n=====\n\nTheme: Grief\nStatus: Draft\n\n\nPREACHING TITLE: He Cares\n\n\nPOINT 1: NEAR\n-------------\n\n  • one\n  • two\n\n\nPOINT 2\n-------\n\n   John 11:35 — Jesus wept.\n',
  );
});

test('as plain text, lists keep their signs and their levels, and have no empty item', () => {
  const item = (text: string, ...more: RichNode[]): RichNode => ({
    type: 'listItem',
    content: [paragraph(text), ...more],
  });
  // This list stands inside the first item of the other, so its signs must be indented by two
  // spaces and count from 1.
  const inner = { type: 'orderedList', content: [item('one'), item('two')] };
  const notes = withBlocks('', [
    paragraph('So:'),
    { type: 'bulletList', content: [item('First', inner), item('Then'), item('')] },
    paragraph('Amen'),
  ]);
  expect(toPlainText(normDoc({ sections: [{ notes }] }))).toContain(
    '\n\nSo:\n\n• First\n  1. one\n  2. two\n• Then\n\nAmen\n',
  );
});

test('in a mail, an item that runs against its list stays beside its sign', () => {
  const listOf = (...texts: string[]) => ({
    type: 'bulletList',
    content: texts.map((text) => ({ type: 'listItem', content: [paragraph(text)] })),
  });
  // The first list starts with English and has one Hebrew item; the second starts with Hebrew and
  // has one English item. Only these two run against their lists. The other Hebrew item agrees
  // with its list and must get no side of its own.
  const notes = withBlocks('', [listOf('truth and grace', 'אֱמֶת'), listOf('שָׁלוֹם', 'עוֹלָם', 'peace')]);
  const sides = toEmailMarkup(normDoc({ sections: [{ notes }] })).matchAll(/text-align:(\w+)" dir="(\w+)"/g);
  // A Hebrew item in a list from the left is set to the left, where the list has its signs, and
  // the English item in the other list to the right.
  expect(Array.from(sides, ([, side, dir]) => `${dir} ${side}`)).toEqual(['rtl left', 'ltr right']);
});

test('titles run as their words do', () => {
  // The marks at the ends matter: in a line that runs from the left, a closing mark after Hebrew
  // would be shown on the wrong side of it.
  const doc = normDoc({ title: 'חֶסֶד!', sections: [{ title: 'אֱמֶת?', notes: 'אָמֵן.' }, { title: 'Grace' }] });
  for (const write of [toPrintMarkup, toWordMarkup, toEmailMarkup]) {
    // Takes the text of each element whose last attribute turns it to the right. "Grace" must not
    // be among them.
    const turned = write(doc).matchAll(/<[^>]* dir="rtl">([^<]*)/g);
    expect(Array.from(turned, ([, text]) => text)).toEqual(['חֶסֶד!', 'אֱמֶת?', 'אָמֵן.']);
  }
});

test('numbers stay behind the Hebrew words that they follow', () => {
  const notes = withBlocks('', [paragraph('The word חֶסֶד, 26 times')]);
  const doc = normDoc({ title: 'On חֶסֶד 1', sections: [{ title: 'One', notes }] });
  for (const write of [toPrintMarkup, toWordMarkup, toEmailMarkup]) {
    // Digits after Hebrew letters are drawn into their direction and would be shown to the left of
    // the word. The bdi element shuts the word off from what follows.
    expect(write(doc)).toContain('>On <bdi>חֶסֶד</bdi> 1<');
    expect(write(doc)).toContain('>The word <bdi>חֶסֶד</bdi>, 26 times<');
  }
});

test('a teaching outline leaves out what is blank, and its questions keep their numbers', () => {
  const teachingOutline = {
    introduction: tree(''),
    points: [{ body: 'Body' }],
    reviewQuestions: ['Who?', tree(''), 'Why?'],
  };
  const doc = normDoc({ type: 'study', speaker: 'Ann', writingStyle: 'teaching', teachingOutline });
  // The blank introduction and the absent conclusion have no heading, whereas a point with a body
  // but no title gets a general one.
  expect(toPlainText(doc)).toBe(
    'Untitled\n========\n\nTeacher: Ann\nAudience: Personal\nStatus: Draft\n\n\n1. TEACHING POINT\n-----------------\n\nBody\n\nREVIEW QUESTIONS\n----------------\n\n1. Who?\n3. Why?\n',
  );
  // An HTML list would count the third question as 2, so the item after the gap has to carry its
  // number.
  expect(toEmailMarkup(doc)).toContain('<li>Who?</li><li value="3">Why?</li></ol>');
  // The plain text above names the audience, but a mail leaves that line out.
  expect(toEmailMarkup(doc)).not.toContain('Audience');
});

test('headings in a text stand below that of its section', () => {
  const heading = (level: number) => ({ ...paragraph(`H${level}`), type: 'heading', attrs: { level } });
  const notes = withBlocks('', [1, 2, 3].map(heading));
  const doc = normDoc({ sections: [{ title: 'One', notes }] });
  // Levels move down by two, since the section's own heading has the second: H1 becomes h3, and H3
  // becomes h5.
  expect(toWordMarkup(doc)).toContain('<h2>One</h2><div><h3>H1</h3><h4>H2</h4><h5>H3</h5></div>');
  expect(toMarkdown(doc)).toContain('## One\n\n### H1\n\n#### H2\n\n##### H3');
  const styles = toEmailMarkup(doc).matchAll(/<h[345] style="([^"]*)/g);
  const looks = Array.from(styles, ([, style = '']) => style);
  // The first size is that of the section's heading, which is an h3 too. The three from the text
  // are smaller and of one size.
  expect(looks.map((style) => /font-size:(\d+)px/.exec(style)?.[1])).toEqual(['15', '14', '14', '14']);
  // With one size for three levels, slant and weight have to tell them apart.
  expect(new Set(looks).size, 'each level has its own look').toBe(4);
});

test.each([toPrintMarkup, toWordMarkup, toEmailMarkup])(
  'a name that leads only to our own tools is no link for others (%#)',
  (write) => {
    vi.stubGlobal('HAS_WEBSITE', false);
    const notes = withBlocks('', withLink([paragraph('Elijah prayed')], 'Elijah', '/timeline/#event=elijah'));
    // The paragraph is expected without a tag inside it: the name stays, and only its link goes.
    expect(write(normDoc({ sections: [{ notes }] }))).toContain('<p>Elijah prayed</p>');
  },
);

test.each([toPrintMarkup, toWordMarkup, toEmailMarkup])('markup in any text stays text (%#)', (write) => {
  const x = '<img src=x>';
  // The markup comes as a plain string, as a tree, and after a brace, which looks like the start
  // of JSON but can't be parsed. Titles, references and verse texts carry it as well.
  const sections = [x, tree(x), `{${x}`].map((notes) => ({ title: x, notes, verses: [{ ref: x, txt: x }] }));
  expect(write(normDoc({ title: x, theme: x, sections }))).not.toContain('<img');
});

test.each([toPrintMarkup, toWordMarkup, toEmailMarkup, toMarkdown, toPlainText])(
  'a verse that stands in the text is not repeated below it (%#)',
  (write) => {
    const notes = withBlocks('', [verseParagraph('John 11:35', 'Jesus wept.')]);
    const shortened = withBlocks('', [verseParagraph('John 11:35', 'wept.')]);
    const written = write(
      normDoc({ sections: [{ notes, verses }, { notes: shortened, verses }, { verses }] }),
    );
    // The first section writes the verse once, in its text. The second has only the shortened
    // "wept.", and the full verse isn't added below it. The third has no text, so the verse stands
    // below. That makes "wept" three times and "Jesus" twice.
    expect([written.match(/wept/g)?.length, written.match(/Jesus/g)?.length]).toEqual([3, 2]);
  },
);

test.each([
  [toPrintMarkup, '<div class="verse"><strong>John 11:35</strong> — Jesus wept.</div>'],
  [toMarkdown, '\n> **John 11:35** — Jesus wept.\n'],
])('an added verse looks the same in the text and below it (%#)', (write, shown) => {
  const notes = withBlocks('', [verseParagraph('John 11:35', 'Jesus wept.')]);
  for (const section of [{ notes }, { verses }])
    expect(write(normDoc({ sections: [section] }))).toContain(shown);
});

test('on a Spanish page, all that stands around somebody’s words is Spanish', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  vi.stubGlobal('document', { documentElement: { lang: 'es' } });
  // "Theme" and "Hope" are the writer's own words here, so they must come through in English
  // beside Spanish labels.
  const head = { mainText: 'Tito 2:11', theme: 'Theme', speaker: 'Ana', series: 'Hope' };
  const sermon = normDoc({ ...head, title: 'Gracia', sections: [{ kind: 'point', notes: 'Uno' }] });
  expect(toPlainText(sermon)).toBe(
    'Gracia\n======\n\nTexto: Tito 2:11\nTema: Theme\nPredicador: Ana\nSerie: Hope\nEstado: Borrador\n\n\nPUNTO\n-----\n\nUno\n',
  );
  const passage = { ref: 'Titus 2:11', txt: 'For the grace' };
  expect(textOf(verseParagraph(passage.ref, passage.txt))).toBe('Tito 2:11 — For the grace');
  const notes = withBlocks('', [verseParagraph(passage.ref, passage.txt)]);
  const sections = [{ notes }, { verses: [passage] }];
  for (const write of [toPrintMarkup, toWordMarkup, toEmailMarkup, toMarkdown, toPlainText]) {
    const { ref } = passage;
    const written = write(normDoc({ title: ref, mainText: ref, date: '2027-01-03', sections }));
    // The four are the title, the main text, the verse in the notes and the verse below the other
    // section. The references were given in English and are turned as they are written.
    expect([written.match(/Tito 2:11/g)?.length, written.includes('3 de enero de 2027')]).toEqual([4, true]);
    expect(written).not.toContain('Titus');
  }
  const teachingOutline = {
    introduction: 'a',
    points: [{ body: 'b' }],
    reviewQuestions: ['c'],
    conclusion: 'd',
  };
  const devotional = { keyVerse: verses[0], prayer: 'e' };
  const quickPoints = [{ bullets: ['f'] }];
  // One set of content serves three styles. Its parts are filled, since a label over a blank part
  // might be left out and so never be tested.
  const styles = ['teaching', 'devotional', 'quickpoints'].map((writingStyle) =>
    normDoc({
      ...head,
      type: 'study',
      writingStyle,
      teachingOutline,
      devotional,
      quickPoints,
      preachingTitle: 'g',
    }),
  );
  // Capitals count in this pattern, so a class or tag such as "verse" or "title" doesn't match.
  // The colon after "Theme" spares the writer's own word.
  const english =
    /Untitled|Text:|Theme:|Teacher|Audience|Personal:|Status|Draft|Introduction|Point|Conclusion|Questions|Verse|Prayer|Title|Prepared/;
  for (const write of [toPrintMarkup, toWordMarkup, toEmailMarkup, toMarkdown, toPlainText])
    for (const doc of [sermon, ...styles]) expect(write(doc)).not.toMatch(english);
});

test.each([toPrintMarkup, toWordMarkup, toEmailMarkup, toMarkdown, toPlainText])(
  'a place that a template has left for words isn’t written without any, but a title of one’s own is (%#)',
  (write) => {
    // Only the third has words added to what a template gives. The others have neither such words
    // nor notes, so nothing of them may be written.
    const titles = ['Introduction', 'Point I — ', 'Point II — He calls', 'Verse-by-Verse — II', ''];
    const sections = [...titles.map((title) => ({ title })), { title: 'Conclusion', notes: 'Amen' }];
    const written = write(normDoc({ sections }));
    // Plain text puts headings in capitals and spreads them over lines, hence both flags.
    expect(written).toMatch(/Point II — He calls.*Conclusion.*Amen/is);
    expect(written).not.toMatch(/Introduction|Point I —|Verse-by-Verse/i);
  },
);
