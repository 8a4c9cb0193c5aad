import { inTurn } from '../../lib/basics/in-turn';
import { books } from '../../lib/bible/books';
import { tellingWords, wordsIn } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { meantVerses } from '../../lib/bible/meant-verses';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassage } from '../../lib/bible/references';
import { type FoundVerse, type MemoryAids, searchWords, type WordSearch } from '../../lib/bible/remembered';
import { isLiteral, mayQuote } from '../../lib/bible/text-search';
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
import { passagesAskedFor, passageToldOfJesus, placesToldBy, storyFrom } from './known';
import { type Need, needIn } from './need';
import { booksOf, meantBy } from './question';

/** What answers a typed text: a verse with its words, or a topic. */
export type Answer = { ref: string; text: string } | { topic: string; references: number };

export interface AnswerSources {
  rowsOf(id: string): VerseRow[] | undefined;
  aids: MemoryAids;
  index: TopicIndexEntry[];
  headings: string[];
  leads: TopicLead[];
  known: KnownPassages;
}

const MOST_ANSWERS = 5;
/** So many passages may be known by the same words. */
const MOST_KNOWN = 2;
/** How many of them are verses where a sentence is quoted, and topics where something is asked. */
const MOST_FIRST = 3;
/** A verse with less of a question isn't what it is about. */
const NEAR = 0.65;
/** But half of a long sentence is enough for a verse that is known: "If anyone won't work he shouldn't eat". */
const HALF = 0.5;
const LONG = 7;
const KNOWN = 4;
/** A verse that has so much of a sentence, together and in its order, is quoted by it. */
const QUOTED = 0.6;
/** Where no verse has so much of it, a sentence may be said in other words: "Don't worry about tomorrow". */
const RECALLED = 0.4;
/** Who has nearly all of a verse quotes it, even if only one of its words tells something: "Be still and know I'm God". */
const NEARLY_ALL = 0.85;
/** Who begins so rather tells of their own life than quotes a verse, unless that has most of the words in their order. */
const MOSTLY = 0.68;
const OWN_LIFE = /^\s*(?:i|i['’]?m|i['’]?ve|my|our|we|we['’]re|we['’]ve)\s/i;
/** So does who names what befalls them: "being bullied at school". */
const BEFALLS = /^\s*(?:being|getting|feeling|having|losing|dealing|coping|struggling|living|moving)\s/i;
/** Nobody quotes so: "I lost my son", "I hate my job". */
const OWN_LOSS = /^\s*i(?:['’]?ve| have)? \w+ my \w+\s*$/i;
/** But "you" is said by somebody else: "I know the plans I have for you". */
const TO_SOMEBODY = /\s(?:you|your|yours|yourself|thee|thy)\b/i;
/** Verses go on from those before them: "For I know the plans I have for you". */
const JOINING = /^\s*(?:for|and|but|because)(?=\s)/i;
/** Who asks so may still quote a verse, unless the rest is a subject: "Who is this King of glory?" */
const ASKS_ABOUT = /^\s*(?:who|what)(?:['’]?s| is| are| was| were)\b/i;
const HOW_OLD = /\bhow old (?=(?:was|were|is|are|did)\b)/i;
const ASKS_WHO_WAS = /^\s*who (?:was|were)\b/i;
/** Where the words of a question stand together so, the story is told that it asks for; or it may well be. */
const SURE = 18;
const LIKELY = 12;
/** With fewer words than this, a text is rather a subject than a sentence. */
const SENTENCE = 4;

/** What answers a text, whatever it opens with; and if that names somebody, also what they say of it. */
export function answersTo(asked: string, sources: AnswerSources): Answer[] {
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
  const answers = withKnownVerse(about, sources);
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

const answerWith =
  ({ rowsOf }: AnswerSources) =>
  (passage: BookPassage) => ({
    ref: writePassage(passage),
    text: excerptOf(rowsOf(passage.book.id) ?? [], passage),
  });

/** What answers a text, with the passage that people ask for in such words. */
function withKnownVerse(text: string, sources: AnswerSources): Answer[] {
  const { rowsOf, aids } = sources;
  const search = isLiteral(text) ? undefined : searchWords(text, books, rowsOf, aids);
  const answers = withKnown(text, sources, answersAbout(text, sources, search));
  // Whoever is hit needs no story of somebody who bore it.
  const told =
    search && !OWN_LIFE.test(text) ? toldPassage(search, aids, placesToldBy(sources.known)) : undefined;
  const isThere = ({ passage }: ToldPassage) =>
    answers.some((answer) => 'ref' in answer && isPartOf(answer.ref, passage));
  const isNamed = answers.length < MOST_ANSWERS;
  if (!told || told.sureness < (isNamed ? SURE : LIKELY) || isThere(told)) return answers;
  // A name in a longer question is only a part of what it asks.
  const first = tellingWords(text).length >= SENTENCE ? 0 : 1;
  const place = told.sureness > SURE ? first : MOST_ANSWERS;
  return inPlaceOfTopics(
    answers.toSpliced(place, 0, answerWith(sources)(storyFrom(told.passage, text, sources.known))),
  );
}

function withKnown(text: string, sources: AnswerSources, answers: Answer[]): Answer[] {
  const told = passageToldOfJesus(text, sources.known);
  if (told) {
    const others = answers.filter((answer) => !('ref' in answer && isPartOf(answer.ref, told)));
    return [answerWith(sources)(told), ...others].slice(0, MOST_ANSWERS);
  }
  const isThere = (passage: BookPassage) =>
    answers.some((answer) => 'ref' in answer && isPartOf(answer.ref, passage));
  const isWord = (one: string) => one in sources.aids.meanings;
  // Many add something of themselves: "is it a sin to work on sundays, i do long shifts".
  const [clause = ''] = text.split(/[?,;(]\s/);
  const ofClause = tellingWords(clause).length > 1 ? passagesAskedFor(clause, sources.known, isWord) : [];
  const asked = [...passagesAskedFor(text, sources.known, isWord), ...ofClause];
  // A story and one of its verses may both be known by the same words.
  const isAnother = (passage: BookPassage, place: number) =>
    !asked.slice(0, place).some((one) => one.book === passage.book && overlap(one, passage));
  const known = asked
    .filter(isAnother)
    .slice(0, MOST_KNOWN)
    .filter((passage) => !isThere(passage))
    .map(answerWith(sources));
  // One word asks for the whole subject: what else has it comes after that.
  if (wordsIn(text).length === 1 && isNamed(sources.index, text, isWord))
    return inPlaceOfTopics([...answers, ...known.slice(0, 1)]);
  const [first = [], ...others] = answers.map((answer) => [answer]);
  return inPlaceOfTopics([...first, ...inTurn<Answer>([known, others.flat()])]);
}

/** A third topic is mostly that of a mere word: it gives way before any passage does. */
function inPlaceOfTopics(answers: Answer[]): Answer[] {
  if (answers.length <= MOST_ANSWERS) return answers;
  const topics = answers.filter((answer) => 'topic' in answer);
  const least = (topics.length >= MOST_FIRST && topics.at(-1)) || answers.at(-1);
  return inPlaceOfTopics(answers.filter((answer) => answer !== least));
}

const isPartOf = (ref: string, passage: BookPassage) =>
  readPassages(ref).some((one) => one.book === passage.book && overlap(one, passage));

/**
 * The verses that a sentence quotes, and what it is about; or, of a question or a subject, its topics, and then the verses
 * that people mean by them, with the one whose words come nearest.
 */
function answersAbout(said: string, sources: AnswerSources, search?: WordSearch): Answer[] {
  const { rowsOf, aids, index, headings, leads } = sources;
  const isWord = (one: string) => one in aids.meanings;
  const verses = meantVerses(said, rowsOf, aids, search);
  // Who asks how old somebody was doesn't ask about old age.
  const text = verses[0]?.isQuoted ? said : askingWho(said).replace(HOW_OLD, 'how ');
  // By the topic that has the verses: ANXIETY only leads to CARE.
  const found = new Map<string, { topic: string; references: number; refs: TopicRef[] }>();
  const topics = hasOperators(said)
    ? searchTopics(index, said).matches
    : topicsFor(index, said.replace(HOW_OLD, 'how '), headings, isWord);
  for (const { name, refs: references } of topics) {
    const [treated, ...refs] = leads[index.findIndex(({ n }) => n === name)] ?? [name];
    if (!found.has(treated)) found.set(treated, { topic: name, references, refs });
    if (found.size === MOST_FIRST) break;
  }
  const topicAnswers = [...found.values()].map(({ topic, references }) => ({ topic, references }));
  const verseAnswers = (passages: BookPassage[]) => [
    ...new Map(passages.map((passage) => [writePassage(passage), answerWith(sources)(passage)])).values(),
  ];
  const quoted = verseAnswers(verses.slice(0, MOST_FIRST).map(passageOf));
  const named = passageNamed(text, lexiconOf(index).respell);
  if (named) return [...verseAnswers([named]), ...topicAnswers].slice(0, MOST_ANSWERS);
  const isSaid = OWN_LIFE.test(text.replace(JOINING, '')) && TO_SOMEBODY.test(text);
  const subject = isSubject(index, text) && !isSaid;
  // Without a topic of that name, headings only happen to have the word: "abide" is what Jesus says of the vine.
  if (verses[0]?.isQuoted && !isNamed(index, text, isWord)) {
    const treating = verseAnswers(mostTogether(verses).slice(0, MOST_FIRST).map(passageOf));
    return [...treating, ...topicAnswers].slice(0, MOST_ANSWERS);
  }
  const [{ nearness = 0, likeness = 0, isQuoted = false } = {}] = verses;
  const mayBeQuoted = (isQuoted || nearness >= MOSTLY) && !OWN_LOSS.test(text);
  const isOwnLife = !isSaid && (OWN_LIFE.test(text) || BEFALLS.test(text)) && !mayBeQuoted;
  if (!isOwnLife && isQuotation(text, verses, subject))
    return [...quoted, ...topicAnswers].slice(0, MOST_ANSWERS);
  const cited = [...found.values()].map(({ refs }) => citationsOf(refs));
  if (mayQuote(text)) {
    // A few words of a verse, or what it is about: "turn the other cheek", "caring for aging parents".
    if ((isSaid || nearness > RECALLED) && !subject && !isOwnLife)
      return inTurn<Answer>([quoted, topicAnswers]).slice(0, MOST_ANSWERS);
    // Who prays for somebody ill isn't told "Woe unto the wicked! it shall be ill with him".
    const isKnown = Number(aids.renown[verses[0]?.id ?? -1]) >= KNOWN;
    const isEnough = isKnown && wordsIn(text).length >= LONG && !isOwnLife && !subject;
    const last = likeness > (isEnough ? HALF : NEAR) ? quoted.slice(0, 1) : [];
    const about = inTurn<Answer>([topicAnswers, verseAnswers(inTurn(cited))]).slice(0, MOST_ANSWERS);
    const isThere = about.some((answer) => 'ref' in answer && answer.ref === last[0]?.ref);
    return isThere ? about : [...about.slice(0, MOST_ANSWERS - last.length), ...last];
  }
  const near = verses.filter((verse) => verse.likeness > NEAR).map(passageOf);
  const isSentence = wordsIn(text).length >= SENTENCE;
  const [first = [], ...rest] = cited;
  const others = verseAnswers(inTurn(isSentence ? [first, near, ...rest] : [...cited, near]));
  return [...topicAnswers, ...others].slice(0, MOST_ANSWERS);
}

const passageOf = ({ book, row: [c, v] }: FoundVerse): BookPassage => ({ book, c, v, v2: null });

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

/** Also where it is short, or begins as a question does: "Jesus wept", "Where your treasure is, there …". */
function isQuotation(text: string, [best, , third]: FoundVerse[], isSubject: boolean): boolean {
  if (!best) return false;
  const { length } = wordsIn(text);
  // "Which were Moses and Elias" tells nobody who Moses was.
  if (ASKS_WHO_WAS.test(text) || (isSubject && ASKS_ABOUT.test(text))) return false;
  if (best.isQuoted && length > 2) return true;
  // "Broken heart" is a subject, and "Jesus wept" a verse.
  if (isSubject) return mayQuote(text) && best.nearness > NEARLY_ALL;
  return (best.isQuoted && length > 1 && !third?.isQuoted) || (length >= SENTENCE && best.nearness > QUOTED);
}
