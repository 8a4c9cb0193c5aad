/*
 * Pins down how an answer's Markdown becomes markup, and how readAnswer splits an answer into body
 * text, dated timeline entries and pictures. The cases call both functions directly and compare
 * whole results, so a stray tag or a lost line fails them. Both heading styles, `## ` and bold,
 * have to work alike.
 */
import { expect, test } from 'vitest';
import { SCROLLS_ANSWER } from '../../../../tools/testing/explorer';
import { renderMarkdown } from './markdown';
import { readAnswer } from './sections';

const HOST = 'commons.wikimedia.org';
/**
 * Holds both an underscore and `%20`: the file name is expected back as written, while a caption
 * made from it reads "Tel Dan Stele.jpg".
 */
const FILE_PAGE = `https://${HOST}/wiki/File:Tel_Dan%20Stele.jpg`;

// One or four hashes match no heading rule and stay text in a paragraph. A blank line belongs to
// no list, so it closes the open one: items 3 and 4 share an `ol`, item 5 gets a second, and the
// dash after it switches to a `ul`.
test.each([
  ['', ''],
  ['# One\n#### Four', '<p># One</p><p>#### Four</p>'],
  ['## A **b** <i>', '<h2>A <strong>b</strong> &lt;i&gt;</h2>'],
  [' **A** and **B** ', '<h3><strong>A</strong> and <strong>B</strong></h3>'],
  [
    '3. a\n4. *b*\n\n5. `c`\n- d',
    '<ol><li>a</li><li><em>b</em></li></ol><ol><li><code>c</code></li></ol><ul><li>d</li></ul>',
  ],
  ['> a\n> b\n>c', '<blockquote><p>a</p><p>b</p></blockquote><p>&gt;c</p>'],
  ['[a](javascript:run) [b]( java\tscript:run)', '<p>a b</p>'],
  [
    '[a](https://x.org/"onclick="run)',
    '<p><a href="https://x.org/&quot;onclick=&quot;run" target="_blank" rel="noopener noreferrer" tabindex="-1">a</a></p>',
  ],
])('%j is drawn as %s', (markdown, markup) => {
  expect(renderMarkdown(markdown)).toBe(markup);
});

test('timeline and pictures leave the body, and what follows them stays', () => {
  const { text, timeline } = readAnswer(SCROLLS_ANSWER, HOST);
  expect(text.match(/^##+ .*/gm)).toEqual(['## Overview', '### What was found', '## Where scholars differ']);
  // An entry without a separate date keeps its whole line as text; toEqual takes an undefined
  // `date` for a missing one.
  expect(timeline.slice(2)).toEqual([
    { date: 'c. 68 AD', text: 'Roman troops destroy Qumran; the scrolls stay hidden' },
    { text: '1947 — Bedouin shepherds find the first cave' },
  ]);
});

test('a timeline that the prose announces is not lost', () => {
  const answer =
    'See the historical timeline below.\n## Finds\n- A jar\n## Historical Timeline\n1. c. 900-850 BC: Omri';
  // The words in the prose are no heading, so "A jar" under Finds must not be taken for an entry.
  expect(readAnswer(answer, HOST).timeline).toEqual([{ date: 'c. 900-850 BC', text: 'Omri' }]);
});

test.each([
  ['## ', ''],
  ['**', '**'],
])(
  'what follows the entries under a head with %s stays in the text, and nothing stands twice',
  (before, after) => {
    const head = (title: string) => `${before}${title}${after}`;
    const answer = [
      ...['Omri built Samaria.', head('Historical Timeline'), 'Of his house:', '- c. 880 BC — Omri', ''],
      ...[head('Sources'), '- Kings', head('Visual References'), '- A map', '', 'So much is known.'],
    ].join('\n');
    // The lead-in "Of his house:" and the blank line after the entry stay, while both special
    // headings and their entries go.
    expect(readAnswer(answer, HOST)).toEqual({
      text: `Omri built Samaria.\nOf his house:\n\n${head('Sources')}\n- Kings\n\nSo much is known.`,
      timeline: [{ date: 'c. 880 BC', text: 'Omri' }],
      pictures: [{ caption: 'A map', license: 'Public domain' }],
    });
  },
);

test('a section without entries stays as it was written', () => {
  const answer = '## Historical Timeline\nNothing is dated.';
  expect(readAnswer(answer, HOST)).toEqual({ text: answer, timeline: [], pictures: [] });
});

test.each([
  ['- FILE: Scroll.jpg | The scroll | CC BY-SA', 'Scroll.jpg', 'The scroll', 'CC BY-SA'],
  ['file: Scroll.jpg | The scroll', 'Scroll.jpg', 'The scroll', 'Public domain'],
  [`- The stele: ${FILE_PAGE} (CC BY-SA 4.0)`, 'File:Tel_Dan%20Stele.jpg', 'The stele', 'CC BY-SA 4.0'],
  [
    `- [Stele](${FILE_PAGE}) (Creative Commons)`,
    'File:Tel_Dan%20Stele.jpg',
    'Tel Dan Stele.jpg',
    'Creative Commons',
  ],
  ['* A map (Accho to Tyre) https://x.org/map', undefined, 'A map (Accho to Tyre)', 'Public domain'],
  ['- A coin (CC0)', undefined, 'A coin', 'CC0'],
])('"%s" names a picture', (line, file, caption, license) => {
  const { pictures } = readAnswer(`**Visual References**\nProse.\n${line}`, HOST);
  // toEqual lets `file` be undefined, as for the map, whose brackets also stay in the caption
  // because they hold no licence.
  expect(pictures).toEqual([{ file, caption, license }]);
});
