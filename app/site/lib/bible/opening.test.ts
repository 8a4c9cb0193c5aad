/*
 * Checks by two tables that an opening is taken off a question, misspelt or not, with its speaker
 * named, and that other texts come back as they were.
 */
import { expect, test } from 'vitest';
import { withoutOpening } from './opening';

/**
 * Among these are near misses of opening words: "paid" for "said", "days" for "says". Small
 * letters will do, since a word is put into them before it is asked about.
 */
const isKnown = (word: string) => ['paid', 'days', 'noah', 'sword'].includes(word);

test.each([
  ['where is the verse about the peace of God', 'the peace of God'],
  ['Can you tell me where in the Bible it says “love is patient”?', '“love is patient”?'],
  ['wich vers says that god is love', 'god is love'],
  ['waht does teh bibel say abuot money', 'money'],
  ['what does the apostle Paul say about running', 'running', 'the apostle Paul'],
  ['what did Jesus mean when he said I am the vine', 'I am the vine', 'Jesus'],
  ['where does it say I am that I am', 'I am that I am'],
  ['who said am I my brother’s keeper', 'am I my brother’s keeper'],
  ['top ten bible verses about not worrying about money', 'not worrying about money'],
  ['verses where Jesus talks about money', 'money', 'Jesus'],
  ['the teachings of Jesus on prayer', 'prayer', 'Jesus'],
  ['what did Jesus teach on divorce', 'divorce', 'Jesus'],
  ['do you know who built the ark', 'who built the ark'],
  ['random acts of kindness', 'kindness'],
])('"%s" asks for "%s"', (text, about, speaker?: string) => {
  // A row without a third item expects `speaker` to be undefined; `isSubject` isn't compared.
  expect(withoutOpening(text, isKnown)).toMatchObject({ about, speaker });
});

test.each([
  'All scripture is given by inspiration of God',
  'What did Jesus say on the cross',
  'where did Jesus teach the crowd',
  'who paid Judas',
  'where are the days of Noah',
  'what does the bible say',
  'psalm 23',
  'acts of the apostles',
  'show me thy ways, O Lord',
  'sermon on the mount',
  'how do I talk to my kids about God',
])('"%s" opens with nothing that could be missing', (text) => {
  // `toEqual` fails as soon as an opening is found, since `isSubject` is then true or false.
  expect(withoutOpening(text, isKnown)).toEqual({ about: text });
});
