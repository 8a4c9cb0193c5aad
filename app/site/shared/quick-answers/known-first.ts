import { inTurn } from '../../lib/basics/in-turn';
import { tellingWords, wordsIn } from '../../lib/bible/filler';
import type { BookPassage } from '../../lib/bible/references';
import type { WordSearch } from '../../lib/bible/remembered';
import { stem } from '../../lib/bible/stem';
import { cutAt, isQuestion, mayQuote, soughtIn } from '../../lib/bible/text-search';
import type { ToldPassage } from '../../lib/bible/told-passage';
import { asksWhom, tellsOfPast } from '../../topics/core/doers';
import { lexiconOf } from '../../topics/core/lexicon';
import { isNamed, isSubject } from '../../topics/core/question';
import type { Answer, AnswerSources } from './answers';
import { answerWith, isOf, isSame, isWordIn, MOST_ANSWERS, MOST_FIRST, MOST_KNOWN } from './as-answers';
import { type AskedFor, passagesAskedFor, passagesKnownBy, SAID_SO, storyFrom } from './known';
import { SENTENCE, tellsOfOwnLife, tellsOfSomebody } from './quotation';

/** Nobody says a saying quite as others do. */
const NEARLY_SO = 0.7;
/** So much is enough where somebody is told of by what they did. */
const TOLD_SO = 0.68;
/** And so much where they are named. */
const NAMED_SO = 0.75;
/** So many telling words say more than a subject does, and so does a sentence of so many words. */
const TOLD = 3;
const LONG = 6;
/** Where the words of a question stand together so, the story is told that it asks for; or it may well be. */
const SURE = 18;
const LIKELY = 12;

/** The passages that people ask for in the words of a text, or of its first clause. `isOther` knows the words that are no slips, though no English ones. */
export function askedFor(
  text: string,
  sources: AnswerSources,
  isOther = (_word: string) => false,
): AskedFor[] {
  // Many add something of themselves: "is it a sin to work on sundays, i do long shifts".
  const [clause = ''] = text.split(/[?,;(]\s/);
  const texts = new Set(tellingWords(clause).length > 1 ? [text, clause] : [text]);
  const isWord = (word: string) => isOther(word) || isWordIn(sources)(word);
  return [...texts].flatMap((one) => passagesAskedFor(one, sources.known, isWord));
}

/** The passages that are asked for come after what the text is about, but first where it says what others say. */
export function withAskedFor(
  text: string,
  found: Answer[],
  likely: AskedFor[],
  sources: AnswerSources,
): Answer[] {
  // "It is finished" is short, and stands in two verses: one is known by it.
  const { isIn } = soughtIn({ pos: [text], areWhole: true });
  const hasWords = (answer?: Answer) => answer !== undefined && 'ref' in answer && isIn([answer.text]);
  // Deborah was a judge, but "judge not" says more than that word.
  const isQuoted = wordsIn(text).length > 1 && hasWords(found[0]);
  const asked = likely.filter(
    ({ isTold, passage }) => isTold || !isQuoted || hasWords(answerWith(sources)(passage)),
  );
  // Whoever names one passage by all of its words doesn't mean another by one of them: the woman at the well isn't he who does all
  // things well.
  const isExact = asked.some(({ alike }) => alike > SAID_SO);
  const names = tellingWords(text.replace(/['’]s?\b/g, '')).filter((word) => isPerson(word, sources));
  const isAside = ({ alike, isTold, passage }: AskedFor) =>
    isExact &&
    !isTold &&
    alike <= SAID_SO &&
    !names.some((name) => soughtIn({ pos: [name] }).isIn([answerWith(sources)(passage).text]));
  // A story and one of its verses may both be known by the same words.
  const isAnother = ({ passage }: AskedFor, place: number) =>
    !asked.slice(0, place).some((one) => isSame(one.passage, passage));
  const likeliest = asked.filter((one, place) => isAnother(one, place) && !isAside(one)).slice(0, MOST_KNOWN);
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
  const isVerse =
    found[0] !== undefined &&
    'ref' in found[0] &&
    (!hasWords(found[0]) || hasWords(answerWith(sources)(best.passage)));
  const isSaidSo = (isSentence || isVerse) && best.alike > SAID_SO;
  const isStory = found[0] !== undefined && 'topic' in found[0] && namesStory(text, best, sources);
  const isMeant = isSaidSo || ((tellsMore(text, best) || isStory) && !answersAll(text, found[0], sources));
  const first = found.slice(0, isMeant ? 0 : 1);
  const others = found.slice(first.length);
  // What was found by its words as well is meant all the more.
  const meant = others.filter((answer) => isOf(answer, best.passage));
  const rest = others.filter((answer) => !meant.includes(answer));
  return inPlaceOfTopics([...first, ...meant, ...inTurn<Answer>([missing, rest])]);
}

/** Where neither verse nor topic has a single word, those are meant that people tell by it: "treat". */
export function versesKnownBy(text: string, sources: AnswerSources): Answer[] {
  const [word = ''] = /^\p{L}+$/u.exec(text.trim().toLowerCase()) ?? [];
  const known = word ? passagesKnownBy(word, sources.known) : [];
  return known.slice(0, MOST_ANSWERS).map(answerWith(sources));
}

/** Whether a text has more of a passage than the one word that leads to a topic. */
function tellsMore(text: string, { alike, isTold }: AskedFor): boolean {
  if (isQuestion(text)) return false;
  if (tellsOfSomebody(text) && alike > (isTold ? TOLD_SO : SAID_SO)) return true;
  const isLong = isTold ? tellingWords(text).length >= TOLD : wordsIn(text).length >= LONG;
  return isLong && alike > SAID_SO;
}

/** What joins the two things that a story is called by: "Jacob and Laban", "riot in Ephesus". */
const JOINED = /\s(?:and|at|before|from|in|into|of|on|with)\s/i;

/** Whether a text calls a story by two things in it, or by somebody and what they did: "Paul's shipwreck". */
function namesStory(text: string, { alike, isTold }: AskedFor, sources: AnswerSources): boolean {
  if (!isTold || alike < NAMED_SO || isQuestion(text)) return false;
  const isJoined = JOINED.test(text);
  if (isJoined && alike > SAID_SO && !isSubject(sources.index, text)) return true;
  const words = tellingWords(text);
  const names = words.filter((word) => isPerson(word, sources));
  // "Pontius Pilate" is but one.
  return names.length > 0 && (isJoined || names.length < words.length);
}

/** Whether somebody is called by a word. */
function isPerson(word: string, { index }: AnswerSources): boolean {
  const { topicsFor, named } = lexiconOf(index);
  const one = stem(word);
  return [...(topicsFor(one) ?? []), ...named(one)].some(({ c }) => c === 'people');
}

/** Whether a topic answers more than one word of a text: JUDAS for "the man who betrayed Jesus". */
function answersAll(text: string, answer: Answer | undefined, { index }: AnswerSources): boolean {
  if (!answer || !('topic' in answer)) return false;
  const { topicsFor, named } = lexiconOf(index);
  const leadsThere = (one: string) =>
    [...(topicsFor(one) ?? []), ...named(one)].some(({ n }) => n === answer.topic);
  return !tellingWords(text).map(stem).some(leadsThere);
}

/** Where no topic is called so, those that treat a word leave room for the verses that say it. */
function withVersesSaying(word: string, found: Answer[], sources: AnswerSources): Answer[] {
  if (lexiconOf(sources.index).named(stem(word)).length > 0) return found;
  const known = passagesKnownBy(word, sources.known).map(answerWith(sources));
  const withWord = known.filter(({ text }) => cutAt([word], text).length > 1);
  const hasForm = ({ text }: { text: string }) => wordsIn(text).some((one) => stem(one) === stem(word));
  const saying = (withWord.length > 0 ? withWord : known.filter(hasForm)).slice(0, MOST_KNOWN);
  const others = found.filter((answer) => !('ref' in answer && saying.some(({ ref }) => ref === answer.ref)));
  return others.toSpliced(1, 0, ...saying).slice(0, MOST_ANSWERS);
}

export function withFirst(passage: BookPassage, found: Answer[], sources: AnswerSources): Answer[] {
  const others = found.filter((answer) => !isOf(answer, passage));
  return [answerWith(sources)(passage), ...others].slice(0, MOST_ANSWERS);
}

/** Of a saying that many take for a verse, first what comes nearest to it. */
export function withSaying(asked: AskedFor[], found: Answer[], sources: AnswerSources): Answer[] {
  const saying = asked.find(
    ({ isSaying, isTold, alike }) => isSaying && alike > (isTold ? NEARLY_SO : SAID_SO),
  );
  if (!saying) return found;
  const [nearest, ...others] = withFirst(saying.passage, found, sources);
  return nearest ? [{ ...nearest, isNearest: true }, ...others] : [];
}

/**
 * Who asks whom somebody killed isn't answered by the killer's topic, nor by that of killing: the passage comes first that tells of the
 * deed, or else the best known verse that has both.
 */
export function withDeed(
  text: string,
  search: WordSearch,
  answers: Answer[],
  asked: AskedFor[],
  sources: AnswerSources,
): Answer[] {
  const [first] = answers;
  if (!asksWhom(text) || !first || !('topic' in first) || answersAll(text, first, sources)) return answers;
  const all = search.wanted.reduce((bits, { isSmall }, place) => (isSmall ? bits : bits | (1 << place)), 0);
  const renownOf = ({ book, index }: WordSearch['verses'][number]) =>
    Number(sources.aids.renown[book.offset + index]) || 0;
  const [verse] = search.verses
    .filter(({ book, own, meant }) => ((own | meant) & all) === all && tellsOfPast(book))
    .sort((a, b) => renownOf(b) - renownOf(a));
  const told = asked.find(({ passage }) => tellsOfPast(passage.book));
  const passage =
    told?.passage ?? (verse && { book: verse.book, c: verse.row[0], v: verse.row[1], v2: null });
  return passage ? withFirst(passage, answers, sources) : answers;
}

/** A story that is sure comes first, and one that is only likely last. */
export function withStory(
  text: string,
  { passage, sureness }: ToldPassage,
  answers: Answer[],
  sources: AnswerSources,
): Answer[] {
  const isEnough = sureness >= (answers.length < MOST_ANSWERS ? SURE : LIKELY);
  if (!isEnough || answers.some((answer) => isOf(answer, passage))) return answers;
  const isTold = tellsOfSomebody(text) && !answersAll(text, answers[0], sources);
  // A name in a longer question is only a part of what it asks.
  const first = isTold || tellingWords(text).length >= SENTENCE ? 0 : 1;
  const place = sureness > SURE ? first : MOST_ANSWERS;
  const story = answerWith(sources)(storyFrom(passage, text, sources.known));
  return inPlaceOfTopics(answers.toSpliced(place, 0, story));
}

/** A third topic is mostly that of a mere word: it gives way before any passage does. The first stays. */
function inPlaceOfTopics(answers: Answer[]): Answer[] {
  if (answers.length <= MOST_ANSWERS) return answers;
  const topics = answers.filter((answer) => 'topic' in answer);
  const least = topics.length >= MOST_FIRST ? topics.at(-1) : answers.findLast((one) => one !== topics[0]);
  return inPlaceOfTopics(answers.filter((answer) => answer !== least));
}
