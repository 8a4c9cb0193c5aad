import { inTurn } from '../../lib/basics/in-turn';
import { books } from '../../lib/bible/books';
import { tellingWords, wordsIn } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import type { LexiconWords } from '../../lib/bible/lexicon-words';
import { meantVerses } from '../../lib/bible/meant-verses';
import { vocabulary } from '../../lib/bible/numbered-text';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassage } from '../../lib/bible/references';
import { type FoundVerse, type MemoryAids, searchWords, type WordSearch } from '../../lib/bible/remembered';
import { isNumber } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { cutAt, isLiteral, mayQuote } from '../../lib/bible/text-search';
import { type ToldPassage, toldPassage } from '../../lib/bible/told-passage';
import type { VerseRow } from '../../lib/bible/verse-text';
import { citationsOf, excerptOf } from '../../topics/core/citations';
import { askingWho } from '../../topics/core/doers';
import { lexiconOf } from '../../topics/core/lexicon';
import { passageNamed } from '../../topics/core/named-passages';
import { hasOperators } from '../../topics/core/query';
import { isNamed, isSubject } from '../../topics/core/question';
import { searchTopics, topicsFor } from '../../topics/core/search';
import type { TopicIndexEntry, TopicLead, TopicRef } from '../../topics/core/topic-files';
import {
  type AskedFor,
  passagesAskedFor,
  passagesKnownBy,
  passageToldOfJesus,
  placesToldBy,
  storyFrom,
} from './known';
import { type Need, needIn } from './need';
import { inWordsOfText, originalsIn, withMeanings } from './original-words';
import { booksOf, meantBy } from './question';
import { NEAR, SENTENCE, sayingOf, tellsOfOwnLife } from './quotation';

/** What answers a typed text: a verse with its words, a topic, or a Greek or Hebrew word by its Strong's number. */
export type Answer =
  | { ref: string; text: string }
  | { topic: string; references: number }
  | { word: string; translit: string; gloss: string };

export interface AnswerSources {
  rowsOf(id: string): VerseRow[] | undefined;
  aids: MemoryAids;
  index: TopicIndexEntry[];
  headings: string[];
  leads: TopicLead[];
  known: KnownPassages;
  lexicon: LexiconWords;
}

const MOST_ANSWERS = 5;
/** How many of them are verses where a sentence is quoted, and topics where something is asked. */
const MOST_FIRST = 3;
/** So many passages may be known by the same words. */
const MOST_KNOWN = 2;
/** Whoever says a sentence as others do means their verse above all. */
const SAID_SO = 0.97;
/** Where the words of a question stand together so, the story is told that it asks for; or it may well be. */
const SURE = 18;
const LIKELY = 12;
const HOW_OLD = /\bhow old (?=(?:was|were|is|are|did)\b)/i;

/** What answers a text; with the Greek and Hebrew words that it has, and what these mean. */
export function answersTo(asked: string, sources: AnswerSources): Answer[] {
  const originals = isLiteral(asked) ? [] : originalsIn(asked, sources);
  const unknown = originals.filter(({ isKnown }) => !isKnown);
  const answers = answersInEnglish(unknown.length > 0 ? withMeanings(asked, unknown) : asked, sources);
  if (originals.length === 0) {
    const said = answers.length === 0 && inWordsOfText(asked, sources);
    return said ? answersInEnglish(said, sources) : answers;
  }
  const words = originals.map(({ id, translit, gloss }) => ({ word: id, translit, gloss }));
  if (unknown.length === 0) return answers.toSpliced(1, 0, ...words).slice(0, MOST_ANSWERS);
  // Some passages are known by such words: "El Shaddai", "parousia".
  const known = askedFor(asked, sources).slice(0, MOST_KNOWN);
  const others = answers.filter((answer) => !known.some(({ passage }) => isOf(answer, passage)));
  const passages = known.map(({ passage }) => answerWith(sources)(passage));
  return [...words, ...passages, ...others].slice(0, MOST_ANSWERS);
}

/** What answers a text, whatever it opens with; and if that names somebody, also what they say of it. */
function answersInEnglish(asked: string, sources: AnswerSources): Answer[] {
  const answers = answersToWords(asked, sources);
  const unquoted = asked.replace(/["“”]/g, ' ').trim();
  // Who quotes a word within a question doesn't look for verses that have all of it.
  return answers.length > 0 || unquoted === asked || !/["“”].*\s/.test(asked)
    ? answers
    : answersToWords(unquoted, sources);
}

function answersToWords(asked: string, sources: AnswerSources): Answer[] {
  const { about, speaker } = meantBy(asked, sources);
  const need = needIn(asked, about);
  if (need) return comfortIn(need, sources);
  const answers = answersToText(about, sources);
  const own = speaker ? booksOf(speaker) : [];
  const isOwn = ({ book }: BookPassage) => own.includes(book);
  if (own.length === 0 || answers.some((one) => 'ref' in one && readPassages(one.ref).some(isOwn)))
    return answers;
  const verses = meantVerses(about, sources.rowsOf, sources.aids);
  const said = verses.filter((verse) => isOwn(passageOf(verse)) && verse.likeness > NEAR).slice(0, 1);
  return [...answers.slice(0, MOST_ANSWERS - said.length), ...said.map(passageOf).map(answerWith(sources))];
}

function comfortIn({ passages, topic }: Need, sources: AnswerSources): Answer[] {
  const references = sources.index.find(({ n }) => n === topic)?.r;
  const verses = passages.flatMap((ref) => readPassages(ref)).map(answerWith(sources));
  return references ? [...verses, { topic, references }] : verses;
}

/** What a text is about; among that, the passages that people ask for in such words; and the story that it tells of. */
function answersToText(text: string, sources: AnswerSources): Answer[] {
  const { rowsOf, aids, known } = sources;
  const search = isLiteral(text) ? undefined : searchWords(text, books, rowsOf, aids);
  if (isMereNumber(text, sources) && !meantVerses(text, rowsOf, aids, search)[0]?.isQuoted) return [];
  const found = answersAbout(text, sources, search);
  const deed = passageToldOfJesus(text, known);
  const answers = deed ? withFirst(deed, found, sources) : withAskedFor(text, found, sources);
  // Whoever is hit needs no story of somebody who bore it.
  const story = search && !tellsOfOwnLife(text) && toldPassage(search, aids, placesToldBy(known));
  return story ? withStory(text, story, answers, sources) : answers;
}

/** Whether a sentence tells nothing but a number: "See you at 5", "I'm on page 3". "The twelve" are known. */
function isMereNumber(text: string, { index }: AnswerSources): boolean {
  const lexicon = lexiconOf(index);
  const telling = tellingWords(text);
  const others = telling.filter((word) => !isNumber(word));
  const tells = (one: string) =>
    vocabulary.has(one) || lexicon.topicsFor(one) || lexicon.named(one).length > 0;
  return mayQuote(text) && others.length < telling.length && !others.map(stem).some(tells);
}

/**
 * The verses that a sentence quotes, and what it is about; or, of a question or a subject, its topics, and then the verses
 * that people mean by them, with the one whose words come nearest.
 */
function answersAbout(said: string, sources: AnswerSources, search?: WordSearch): Answer[] {
  const { rowsOf, aids, index } = sources;
  const verses = meantVerses(said, rowsOf, aids, search);
  const [nearest] = verses;
  // Who asks how old somebody was doesn't ask about old age.
  const text = nearest?.isQuoted ? said : askingWho(said).replace(HOW_OLD, 'how ');
  const treated = topicsTreating(said, sources);
  const topics = treated.map(({ topic, references }) => ({ topic, references }));
  const answersWith = (passages: BookPassage[]) => [
    ...new Map(passages.map((passage) => [writePassage(passage), answerWith(sources)(passage)])).values(),
  ];
  const named = passageNamed(text, lexiconOf(index).respell);
  if (named) return [...answersWith([named]), ...topics].slice(0, MOST_ANSWERS);
  // Without a topic of that name, headings only happen to have the word: "abide" is what Jesus says of the vine.
  if (nearest?.isQuoted && !isNamed(index, text, isWordIn(sources))) {
    const together = mostTogether(verses).slice(0, MOST_FIRST).map(passageOf);
    return [...answersWith(together), ...topics].slice(0, MOST_ANSWERS);
  }
  const quoted = answersWith(verses.slice(0, MOST_FIRST).map(passageOf));
  const cited = treated.map(({ refs }) => citationsOf(refs));
  const saying = sayingOf(text, verses, isSubject(index, text), aids.renown);
  if (saying === 'quotes') return [...quoted, ...topics].slice(0, MOST_ANSWERS);
  // A few words of a verse, or what it is about: "turn the other cheek", "caring for aging parents".
  if (saying === 'recalls') return inTurn<Answer>([quoted, topics]).slice(0, MOST_ANSWERS);
  if (saying === 'asks') {
    const near = verses.filter(({ likeness }) => likeness > NEAR).map(passageOf);
    const [first = [], ...rest] = cited;
    const isSentence = wordsIn(text).length >= SENTENCE;
    const others = answersWith(inTurn(isSentence ? [first, near, ...rest] : [...cited, near]));
    return [...topics, ...others].slice(0, MOST_ANSWERS);
  }
  const about = inTurn<Answer>([topics, answersWith(inTurn(cited))]).slice(0, MOST_ANSWERS);
  const last = saying === 'resembles' ? quoted.slice(0, 1) : [];
  const isThere = about.some((answer) => 'ref' in answer && answer.ref === last[0]?.ref);
  return isThere ? about : [...about.slice(0, MOST_ANSWERS - last.length), ...last];
}

/** The first topics for a text, each with the references that people mean by it. ANXIETY only leads to CARE: one is enough. */
function topicsTreating(text: string, sources: AnswerSources) {
  const { index, headings, leads } = sources;
  const topics = hasOperators(text)
    ? searchTopics(index, text).matches
    : topicsFor(index, text.replace(HOW_OLD, 'how '), headings, isWordIn(sources));
  const found = new Map<string, { topic: string; references: number; refs: TopicRef[] }>();
  for (const { name: topic, refs: references } of topics) {
    const [treated, ...refs] = leads[index.findIndex(({ n }) => n === topic)] ?? [topic];
    if (!found.has(treated)) found.set(treated, { topic, references, refs });
    if (found.size === MOST_FIRST) break;
  }
  return [...found.values()];
}

/** How many verses around one may treat of the same. */
const AROUND = 5;

/** The verses that quote a word, those first around which most others do; of neighbours only the first. */
function mostTogether(verses: FoundVerse[]): FoundVerse[] {
  const quoted = verses.filter(({ isQuoted }) => isQuoted);
  const isNear = (one: FoundVerse, other: FoundVerse) => Math.abs(one.id - other.id) <= AROUND;
  const ranked = quoted
    .map((verse) => ({ verse, count: quoted.filter((other) => isNear(verse, other)).length }))
    .sort((a, b) => b.count - a.count)
    .map(({ verse }) => verse);
  return ranked.filter((verse, place) => !ranked.slice(0, place).some((other) => isNear(verse, other)));
}

/** The passages that people ask for in the words of a text, or of its first clause. */
function askedFor(text: string, sources: AnswerSources): AskedFor[] {
  // Many add something of themselves: "is it a sin to work on sundays, i do long shifts".
  const [clause = ''] = text.split(/[?,;(]\s/);
  const texts = new Set(tellingWords(clause).length > 1 ? [text, clause] : [text]);
  return [...texts].flatMap((one) => passagesAskedFor(one, sources.known, isWordIn(sources)));
}

/** The passages that are asked for come after what the text is about, but first where it says what others say. */
function withAskedFor(text: string, found: Answer[], sources: AnswerSources): Answer[] {
  const asked = askedFor(text, sources);
  // A story and one of its verses may both be known by the same words.
  const isAnother = ({ passage }: AskedFor, place: number) =>
    !asked.slice(0, place).some((one) => isSame(one.passage, passage));
  const likeliest = asked.filter(isAnother).slice(0, MOST_KNOWN);
  const missing = likeliest
    .filter(({ passage }) => !found.some((answer) => isOf(answer, passage)))
    .map(({ passage }) => answerWith(sources)(passage));
  // One word asks for the whole subject: what else has it comes after that.
  if (wordsIn(text).length === 1 && isNamed(sources.index, text, isWordIn(sources)))
    return withVersesSaying(text, inPlaceOfTopics([...found, ...missing.slice(0, 1)]), sources);
  const [best] = asked;
  if (!best) return found;
  // Who asks something, or tells of their own life, first gets what that is about.
  const isSentence = mayQuote(text) && !tellsOfOwnLife(text) && !isSubject(sources.index, text);
  const first = found.slice(0, isSentence && best.alike > SAID_SO ? 0 : 1);
  const others = found.slice(first.length);
  // What was found by its words as well is meant all the more.
  const meant = others.filter((answer) => isOf(answer, best.passage));
  const rest = others.filter((answer) => !meant.includes(answer));
  return inPlaceOfTopics([...first, ...meant, ...inTurn([missing, rest])]);
}

/** Where no topic is called so, those that treat a word leave room for the verses that say it. */
function withVersesSaying(word: string, found: Answer[], sources: AnswerSources): Answer[] {
  if (lexiconOf(sources.index).named(stem(word)).length > 0) return found;
  const saying = passagesKnownBy(word, sources.known)
    .map(answerWith(sources))
    .filter(({ text }) => cutAt([word], text).length > 1)
    .slice(0, MOST_KNOWN);
  const others = found.filter((answer) => !('ref' in answer && saying.some(({ ref }) => ref === answer.ref)));
  return others.toSpliced(1, 0, ...saying).slice(0, MOST_ANSWERS);
}

function withFirst(passage: BookPassage, found: Answer[], sources: AnswerSources): Answer[] {
  const others = found.filter((answer) => !isOf(answer, passage));
  return [answerWith(sources)(passage), ...others].slice(0, MOST_ANSWERS);
}

/** A story that is sure comes first, and one that is only likely last. */
function withStory(
  text: string,
  { passage, sureness }: ToldPassage,
  answers: Answer[],
  sources: AnswerSources,
): Answer[] {
  const isEnough = sureness >= (answers.length < MOST_ANSWERS ? SURE : LIKELY);
  if (!isEnough || answers.some((answer) => isOf(answer, passage))) return answers;
  // A name in a longer question is only a part of what it asks.
  const first = tellingWords(text).length >= SENTENCE ? 0 : 1;
  const place = sureness > SURE ? first : MOST_ANSWERS;
  const story = answerWith(sources)(storyFrom(passage, text, sources.known));
  return inPlaceOfTopics(answers.toSpliced(place, 0, story));
}

/** A third topic is mostly that of a mere word: it gives way before any passage does. */
function inPlaceOfTopics(answers: Answer[]): Answer[] {
  if (answers.length <= MOST_ANSWERS) return answers;
  const topics = answers.filter((answer) => 'topic' in answer);
  const least = (topics.length >= MOST_FIRST && topics.at(-1)) || answers.at(-1);
  return inPlaceOfTopics(answers.filter((answer) => answer !== least));
}

const answerWith =
  ({ rowsOf }: AnswerSources) =>
  (passage: BookPassage) => ({
    ref: writePassage(passage),
    text: excerptOf(rowsOf(passage.book.id) ?? [], passage),
  });

const passageOf = ({ book, row: [c, v] }: FoundVerse): BookPassage => ({ book, c, v, v2: null });

const isSame = (one: BookPassage, other: BookPassage) => one.book === other.book && overlap(one, other);

/** Whether an answer has verses of a passage. */
const isOf = (answer: Answer, passage: BookPassage): boolean =>
  'ref' in answer && readPassages(answer.ref).some((own) => isSame(own, passage));

const isWordIn =
  ({ aids }: AnswerSources) =>
  (stem: string) =>
    stem in aids.meanings;
