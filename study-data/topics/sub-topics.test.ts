/*
 * Checks the way from outline markup to a flat list of sub-topics, first in pieces and then as a
 * whole. One table tests how citations are read, one how a link finds its topic, and the last
 * sends small outlines through `readOutline` and `subTopics` together. That last table shares the
 * verse counts and the topic finder with the earlier ones, so a change to either can alter its
 * headings too.
 */
import { expect, test } from 'vitest';
import { readCitations } from './citations';
import { createTopicFinder } from './names';
import { readOutline } from './outline';
import { learnSpelling } from './spelling';
import { subTopics } from './sub-topics';

/** Books of 40 chapters, with 30 verses each. */
const verseCount = (_: string, chapter: number) => (chapter <= 40 ? 30 : 0);

// The last row tests the limits: chapter 41 has no verses and is dropped, 2:28-35 ends at verse
// 30, and the backward range 3:9-4 keeps only verse 9.
test.each([
  ['Lineage of Ex 6:16-20; Jos 21:4,10; 23:13', 'Lineage of', 'EXO|6:16-20 JOS|21:4 JOS|21:10 JOS|23:13'],
  ['Chapters Ex 28; 29; 1Ch 6:3, 5; 24', 'Chapters', 'EXO|28 EXO|29 1CH|6:3 1CH|6:5 1CH|24'],
  ['Ahaz Isa 7:12; with 7:17-25. Mt 1:23.', 'Ahaz', 'ISA|7:12 ISA|7:17-25 MAT|1:23'],
  ['Son of Micah 2Ch 34:20', 'Son of Micah', '2CH|34:20'],
  ['Hoshea to So 2Ki 17:4', 'Hoshea to So', '2KI|17:4'],
  ['Jude 1:21,24; Jud 1:5', '', 'JUD|1:21 JUD|1:24 JDG|1:5'],
  ['Hence Ps 4:7: “Sing”', 'Hence Ps 4:7: “Sing”', 'PSA|4:7'],
  ['Too far Ge 1:31; 41; 2:28-35; 3:9-4', 'Too far', 'GEN|2:28-30 GEN|3:9'],
])('citations: %s', (line, words, refs) => {
  expect(readCitations(line, verseCount)).toEqual({ words, refs: refs.split(' ') });
});

/**
 * "DUTY (TAX)" stands before "DUTY" although "DUTY, TO GOD" must lead to the plain name.
 */
const findTopic = createTopicFinder([
  'ANGER',
  'CITIES',
  'DUTY (TAX)',
  'DUTY',
  'HARLOT (PROSTITUTE)',
  'MERCY-SEAT',
  'PRIEST',
  'THEFT AND THIEVES',
  'ZEAL, RELIGIOUS',
]);

test.each([
  ['PRIESTS', 'PRIEST'],
  ['CITY', 'CITIES'],
  ['MERCY SEAT', 'MERCY-SEAT'],
  ['HARLOT', 'HARLOT (PROSTITUTE)'],
  ['ZEAL', 'ZEAL, RELIGIOUS'],
  ['THEFT', 'THEFT AND THIEVES'],
  ['ANGER OF GOD', 'ANGER'],
  ['DUTY, TO GOD', 'DUTY'],
  ['TREASURY', undefined],
])('a link to %s leads to %s', (link, name) => {
  expect(findTopic(link)).toBe(name);
});

/**
 * A word counts only after a lower-case letter and a space, with or without a comma, so the first
 * "the" is not learnt. "Bethel" is, which lets BETH-EL lose its hyphen.
 */
const spelling = learnSpelling(['the love of God, and a man from Bethel']);
const link = (name: string) => `<ref target="Nave:${name}">${name}</ref>`;

// In "a long line above", the first heading has the line in full. It exceeds 48 characters, so the
// second recalls only "A city".
test.each([
  [
    'capitals',
    "<lb/>→ LOVE 0F MAN FOR GOD' S HOUSE AT BETH-EL Ge 1",
    ["Love of man for God's house at Bethel"],
  ],
  ['no words', '<lb/>→ Ge 1', ['General scriptures']],
  [
    'items and details',
    '<lb/>→ INSTANCES OF <list><item>Sieges</item></list><lb/>Of Ai Ge 1 <item>Of Tyre Ge 2 <item>Decoy Ge 3',
    ['Instances — Sieges — Of Ai', 'Instances — Sieges — Of Tyre', 'Instances — Decoy'],
  ],
  [
    'a lost line break',
    '<lb/>1. An Ephraimite .His robbery Ge 1 <item>His priest Ge 2',
    ['An Ephraimite — His robbery', 'An Ephraimite — His priest'],
  ],
  [
    'a long line above',
    '<lb/>2. A city, which lay in the hill country to the north of Judah <item>Built Ge 1 <item>Burnt Ge 2',
    ['A city, which lay in the hill country to the north of Judah — Built', 'A city — Burnt'],
  ],
  ['a remark', '<lb/>→ (A dish) <lb/>→ Of gold Ge 1 <lb/>→ Of tin Ge 2', ['A dish — Of gold', 'Of tin']],
  [
    'what follows a numbered list',
    '<lb/>1. Josiah <lb/>2. Zedekiah <lb/>→ (History) <list><item>Of Asa Ge 1 </item></list>',
    ['Josiah', 'Zedekiah', 'History — Of Asa'],
  ],
  [
    'an item with details of its own, which begins like a detail',
    '<lb/>→ INSTANCES OF <list><item>Pharaoh</item></list><lb/>The hail Ge 1 <item>The Israelites<lb/>The calf Ge 2',
    ['Instances — Pharaoh — The hail', 'Instances — The Israelites — The calf'],
  ],
  ['namesakes', '<lb/>1. A city <lb/>2. A Levite Ge 1', ['A city', 'A Levite']],
  [
    'links',
    `<lb/>→ Of kings <item>See ${link('PRIESTS')} <item>See ${link('TREASURY')} <item>See ANGER <item>See DUTY, below`,
    ['Of kings — See Priests → PRIEST', 'See Anger → ANGER'],
  ],
])('headings: %s', (_, markup, headings) => {
  // Passages are not compared, only headings, link targets and their order.
  const entries = subTopics(readOutline(markup, verseCount), { spelling, findTopic });
  expect(entries.map(({ t, x }) => (x ? `${t} → ${x}` : t))).toEqual(headings);
});
