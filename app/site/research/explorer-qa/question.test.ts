/*
 * Pins how a question becomes a topic, a search query, a confidence and a set of intents, and how
 * matched topics become the message that starts a conversation. The parsing cases run `parse`
 * against the real concept table, so reordering its rows or the wording patterns can change what
 * they expect. The seed cases need no files: topics, resolver and verses are made up in place.
 */
import { expect, test } from 'vitest';
import { parse } from './question';
import { harvestVerses, seededQuestion } from './seed-verses';

/**
 * The names come in the order in which `detectIntent` builds its members, so a case expects "what
 * how" and not "how what".
 */
const intentsOf = (text: string) =>
  Object.entries(parse(text).intent).flatMap(([name, isSet]) => (isSet ? name : []));

// One pass is enough here: "Where is" comes off the front, then the question mark, and that leaves
// "in the Bible" at the end, where its pattern can take it.
test('a question about a well-known subject names its topic', () => {
  expect(parse(' Where is speaking in tongues in the Bible? ')).toMatchObject({
    normalized: 'speaking in tongues',
    isQuestion: true,
    keywords: ['tongues', 'speaking', 'spirit'],
    expandedQuery: 'SPEAKING IN TONGUES',
    confidence: 'high',
  });
});

// The manna case needs a second pass: "explain" is tried before "find", so it comes off once "find
// me" is gone. A lone "Explain" stays, because its pattern wants a blank after the word.
test.each([
  ['the walls of jericho', 'the walls of jericho', 'low', 'list'],
  ['Who was Melchizedek according to the scriptures?', 'Melchizedek', 'medium', 'who'],
  ['I want to know how to tell me about Job', 'to tell me about Job', 'medium', 'what how'],
  ['find me explain the manna verses in the word of God.', 'manna', 'medium', 'where what'],
  ['what island', 'land', 'medium', 'what'],
  ['Explain', 'Explain', 'medium', 'what'],
  ['', '', 'low', 'where'],
])('"%s" asks for "%s"', (question, expandedQuery, confidence, intents) => {
  expect(parse(question)).toMatchObject({ topic: null, expandedQuery, confidence });
  expect(intentsOf(question).join(' ')).toBe(intents);
});

// The shortened question is tried before the raw one. "how to be saved" shrinks to "to be saved"
// and gets SALVATION, while "teach me how to be saved" keeps the "how" that PLAN OF SALVATION
// needs.
test.each<[string, string | null]>([
  ['water baptism in jesus name', 'WATER BAPTISM'],
  ['baptized in Jesus’ name', 'WATER BAPTISM'],
  ['holy ghost baptism', 'BAPTISM OF THE HOLY GHOST'],
  ['how to be saved', 'SALVATION'],
  ['teach me how to be saved', 'PLAN OF SALVATION'],
  ['what does the bible say about forgiveness', 'FORGIVENESS'],
  ['believers', 'FAITH'],
  ['rejoicing', 'JOY'],
  ['sinners', 'SIN'],
  ['worshipping', 'WORSHIP'],
  ["Noah's ark", 'FLOOD'],
  ['genesis 1:1', 'CREATION'],
  ...['Sinai', 'singing', 'single', 'shellfish', 'genesis 15', 'the crossing of Jordan', 'constructor'].map(
    (text): [string, null] => [text, null],
  ),
])('"%s" is about %s', (question, topic) => {
  expect(parse(question).topic).toBe(topic);
});

test('seed verses are taken once each, up to the limit, whatever the resolver does', () => {
  const topics = [
    { n: 'HOPE', e: [{ t: '' }, { t: '', r: ['ROM|5:5', '', 'ROM|8:24'] }] },
    { n: 'JOY', e: [{ t: '', r: ['ROM|5:5', 'JHN|15:11', 'PHP|4:4'] }] },
  ];
  // A reference whose text can't be had keeps its place with an empty text and still counts
  // towards the limit. So PHP|4:4, the fourth distinct reference, is left out.
  const resolver = (ref: string) => {
    if (ref === 'ROM|8:24') throw new Error('not loaded');
    return ref.toLowerCase();
  };
  expect(harvestVerses([{ name: 'HOPE' }, { name: 'NONE' }, { name: 'JOY' }], topics, resolver, 3)).toEqual([
    { ref: 'ROM|5:5', text: 'rom|5:5' },
    { ref: 'ROM|8:24', text: '' },
    { ref: 'JHN|15:11', text: 'jhn|15:11' },
  ]);
});

test('a seeded question carries 500 characters and 20 verses', () => {
  const verses = Array.from({ length: 25 }, (_, index) => ({ ref: `PSA|119:${index + 1}`, text: 'Blessed' }));
  const [question, seeds = '', last] = seededQuestion('x'.repeat(600), verses).split('\n\n');
  expect(question).toBe(`Question: ${'x'.repeat(500)}`);
  expect(seeds.split('\n').at(-1)).toBe('PSA|119:20 — "Blessed"');
  // Without verses the seed block goes entirely, heading included, and two parts remain.
  expect(seededQuestion('Why?', [])).toBe(`Question: Why?\n\n${last}`);
});
