import { inTurn } from '../../lib/basics/in-turn';
import { isWithin } from '../../lib/basics/misspelt';
import { books } from '../../lib/bible/books';
import { withWordsApart, withWordsTogether } from '../../lib/bible/compounds';
import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { parseStrongsId, plainLetters } from '../../lib/bible/lexicon';
import { type LexiconWord, type LexiconWords, wordOf } from '../../lib/bible/lexicon-words';
import { meantVerses } from '../../lib/bible/meant-verses';
import { passageNamed } from '../../lib/bible/named-passages';
import { type Need, needIn } from '../../lib/bible/need';
import { END_OF_VERSE, numbered, placeOf, vocabulary, writtenWords } from '../../lib/bible/numbered-text';
import { withoutOpening } from '../../lib/bible/opening';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages, unknownBookIn, writePassage } from '../../lib/bible/references';
import { type FoundVerse, type MemoryAids, searchWords, type WordSearch } from '../../lib/bible/remembered';
import { commonForm } from '../../lib/bible/said-words';
import { isNumber } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import {
  cutAt,
  isLiteral,
  isQuestion,
  mayQuote,
  soughtIn,
  unquoted,
  wishIn,
} from '../../lib/bible/text-search';
import { type ToldPassage, toldPassage } from '../../lib/bible/told-passage';
import type { VerseRow } from '../../lib/bible/verse-text';
import { citationsOf, excerptOf } from '../../topics/core/citations';
import { askingWho } from '../../topics/core/doers';
import { lexiconOf } from '../../topics/core/lexicon';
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
import { inWordsOfText, originalsFor, originalsIn, withMeanings } from './original-words';
import { meantBy } from './question';
import { NEAR, SENTENCE, sayingOf, tellsOfOwnLife, tellsOfSomebody } from './quotation';
import { saidOf, wordsOf } from './speakers';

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
  sayings: TopicRef[][];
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
/** Of such a text, all is meant word for word. */
const QUOTATION = /^\s*["“”][^"“”]*[^\s"“”]\s+[^\s"“”][^"“”]*["“”]\s*$/;
const HOW_OLD = /\bhow old (?=(?:was|were|is|are|did)\b)/i;

/** What answers a text. Of each passage that part is shown which has its words. */
export function answersTo(asked: string, sources: AnswerSources): Answer[] {
  const texts = books.map(({ id }) => sources.rowsOf(id) ?? []);
  const typed = isLiteral(asked) ? asked : withWordsTogether(asked, texts);
  const words = wordsIn(typed).filter((word) => !isFiller(word));
  const sought = new Set(words.map(stem));
  return answersWithOriginals(typed, sources).map((answer) => {
    const [passage] = 'ref' in answer ? readPassages(answer.ref) : [];
    const rows = passage && sources.rowsOf(passage.book.id);
    return rows ? { ...answer, text: excerptOf(rows, passage, sought) } : answer;
  });
}

/** What answers a text; with the Greek and Hebrew words that it has, and what these mean. */
function answersWithOriginals(typed: string, sources: AnswerSources): Answer[] {
  const { about } = withoutOpening(typed, () => true);
  const plain = unquoted(typed);
  // Within other questions, or around a single word, quotation marks only set something apart.
  const asked = [typed, about].find((text) => QUOTATION.test(text)) ?? (isLiteral(plain) ? typed : plain);
  // A reference says itself what it means.
  if (readPassages(asked).length > 0) return [];
  if (
    unknownBookIn(asked) &&
    searchTopics(sources.index, asked, {}, sources.headings, isWordIn(sources)).matches.length === 0
  )
    return [];
  const id = parseStrongsId(asked)?.id;
  if (id) return answersToNumber(id, sources);
  const sought = originalsFor(asked, sources);
  if (sought.words.length > 0)
    return [...sought.words.map(asAnswer), ...answersInEnglish(sought.meaning, sources)].slice(
      0,
      MOST_ANSWERS,
    );
  const alike = isLiteral(asked) ? [] : originalsIn(asked, sources);
  // "Genisis" sounds like a Greek word.
  const isTitle = alike.length > 0 && titleMeant(asked, meantBy(asked, sources).about);
  const originals = isTitle ? [] : alike;
  const unknown = originals.filter(({ isKnown }) => !isKnown);
  const answers = answersInEnglish(unknown.length > 0 ? withMeanings(asked, unknown) : asked, sources);
  if (originals.length === 0) {
    if (answers.length > 0) return answers;
    const said = inWordsOfText(asked, sources) ?? withWordsApart(asked, sources.aids.meanings);
    return said === asked ? answers : answersInEnglish(said, sources);
  }
  const words = originals.map(asAnswer);
  if (unknown.length === 0) return answers.toSpliced(1, 0, ...words).slice(0, MOST_ANSWERS);
  // Some passages are known by such words: "El Shaddai", "parousia".
  const asWritten = unknown.reduce(
    (text, { typed, translit }) => text.replace(typed, plainLetters(translit)),
    asked,
  );
  const isOriginal = (word: string) =>
    unknown.some(({ typed, translit }) => [typed, plainLetters(translit)].map(commonForm).includes(word));
  const [known = []] = [asked, asWritten]
    .map((text) => askedFor(text, sources, isOriginal).slice(0, MOST_KNOWN))
    .filter(({ length }) => length > 0);
  const others = answers.filter((answer) => !known.some(({ passage }) => isOf(answer, passage)));
  const passages = known.map(({ passage }) => answerWith(sources)(passage));
  const names = unknown.flatMap(({ name }) => (name ? { topic: name.n, references: name.r } : []));
  const found = [...passages, ...others];
  // One word of a story sounds like a Hebrew one: "Shadrach, Meshach and Abednego" asks for none.
  const isPart = tellingWords(asked).length > originals.length;
  // Who writes "Sampson" means the man, and not what he is called in Greek.
  const isBearer = unknown.some(({ typed }) => isNameLike(typed, found[0]));
  const before = isPart || isBearer ? found.splice(0, 1) : [];
  return [...before, ...words, ...names.slice(0, 1), ...found].slice(0, MOST_ANSWERS);
}

const isNameLike = (typed: string, answer?: Answer): boolean =>
  answer !== undefined && 'topic' in answer && isWithin(2, typed.toLowerCase(), answer.topic.toLowerCase());

const asAnswer = ({ id, translit, gloss }: Pick<LexiconWord, 'id' | 'translit' | 'gloss'>): Answer => ({
  word: id,
  translit,
  gloss,
});

/** The word with that Strong's number, and the verses of most renown that have it. */
function answersToNumber(id: string, sources: AnswerSources): Answer[] {
  const word = wordOf(sources.lexicon, id);
  if (!word.translit) return [];
  const number = placeOf(id);
  const found = books.flatMap((book) => {
    const rows = sources.rowsOf(book.id) ?? [];
    const places = new Set<number>();
    let index = 0;
    for (const one of numbered(rows)) {
      if (one === number) places.add(index);
      if (one === END_OF_VERSE) index++;
    }
    return [...places].flatMap((place) => {
      const row = rows[place];
      const renown = Number(sources.aids.renown[book.offset + place]) || 0;
      return row ? { passage: { book, c: row[0], v: row[1], v2: null }, renown } : [];
    });
  });
  const verses = found.toSorted((a, b) => b.renown - a.renown).map(({ passage }) => passage);
  return [asAnswer({ id, ...word }), ...verses.slice(0, MOST_ANSWERS - 1).map(answerWith(sources))];
}

/** What answers a text; or a quotation without its marks, where no verse has it word for word. */
function answersInEnglish(asked: string, sources: AnswerSources): Answer[] {
  const answers = answersToWords(asked, sources);
  return answers.length === 0 && QUOTATION.test(asked) ? answersToWords(unquoted(asked), sources) : answers;
}

/** What answers a text, whatever it opens with; and if that names somebody, first what they say of it. */
function answersToWords(asked: string, sources: AnswerSources): Answer[] {
  const { about, speaker, isSubject: asksAbout } = meantBy(asked, sources);
  const need = needIn(asked, about);
  if (need) return comfortIn(need, sources);
  const title = titleMeant(asked, about);
  const answers = title
    ? withFirst({ book: title, c: 1, v: null, v2: null }, answersToText(about, sources), sources)
    : answersToText(about, sources);
  const isOwn = speaker ? wordsOf(speaker) : undefined;
  if (!isOwn) return answers;
  const found = answers.flatMap((answer) => ('ref' in answer ? readPassages(answer.ref) : []));
  const said = asksAbout ? saidOf(about, isOwn, found, sources).slice(0, MOST_FIRST) : [];
  const isEnough = said.length > 0 ? said.length === MOST_FIRST : found.some(isOwn);
  const verses = isEnough ? [] : meantVerses(about, sources.rowsOf, sources.aids);
  const nearest = verses.filter((verse) => isOwn(passageOf(verse)) && verse.likeness > NEAR).slice(0, 1);
  const own = withoutRepeats([...said, ...nearest.map(passageOf)]);
  const others = answers.filter((answer) => !own.some((passage) => isOf(answer, passage)));
  // A verse that only has the words may tell of something else.
  const place = said.length > 0 ? 0 : MOST_ANSWERS - own.length;
  return others.toSpliced(place, 0, ...own.map(answerWith(sources))).slice(0, MOST_ANSWERS);
}

/** The book that a misspelt name alone is meant for: "Collosians". The others are open to whoever types them. */
const titleMeant = (asked: string, about: string) =>
  asked.trim().toLowerCase() === about ? undefined : books.find(({ name }) => name.toLowerCase() === about);

function comfortIn({ passages, topic }: Need, sources: AnswerSources): Answer[] {
  const references = sources.index.find(({ n }) => n === topic)?.r;
  const verses = passages.flatMap((ref) => readPassages(ref)).map(answerWith(sources));
  return references ? [...verses, { topic, references }] : verses;
}

/** What a text is about; among that, the passages that people ask for in such words; and the story that it tells of. */
function answersToText(text: string, sources: AnswerSources): Answer[] {
  const { rowsOf, aids, known } = sources;
  if (QUOTATION.test(text))
    return meantVerses(text, rowsOf, aids).slice(0, MOST_ANSWERS).map(passageOf).map(answerWith(sources));
  const search = isLiteral(text) ? undefined : searchWords(text, books, rowsOf, aids);
  if (isMereNumber(text, sources) && !meantVerses(text, rowsOf, aids, search)[0]?.isQuoted) return [];
  const found = answersAbout(text, sources, search);
  const deed = passageToldOfJesus(text, known);
  const answers = deed ? withFirst(deed, found, sources) : withAskedFor(text, found, sources);
  // Whoever is hit needs no story of somebody who bore it, and a wish tells none.
  const isStory = !tellsOfOwnLife(text) && !wishIn(text);
  const story = search && isStory && toldPassage(search, aids, placesToldBy(known));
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
  const word = said.trim().toLowerCase();
  const soundAlike = new Set(
    lexiconOf(index)
      .takenFor(word)
      .map(({ n }) => n),
  );
  const treated = topicsTreating(said, sources).filter(
    ({ topic }) => !soundAlike.has(topic) || isRatherMeant(topic, word),
  );
  const topics = treated.map(({ topic, references }) => ({ topic, references }));
  const answersWith = (passages: BookPassage[]) => withoutRepeats(passages).map(answerWith(sources));
  const named = passageNamed(text, lexiconOf(index).respell);
  if (named) return [...answersWith([named]), ...topics].slice(0, MOST_ANSWERS);
  // Without a topic of that name, headings only happen to have the word: "abide" is what Jesus says of the vine.
  if (nearest?.isQuoted && !isNamed(index, text, isWordIn(sources))) {
    const together = mostTogether(verses).slice(0, MOST_FIRST).map(passageOf);
    const first = topics.filter(({ topic }) => soundAlike.has(topic));
    return [...new Set([...first, ...answersWith(together), ...topics])].slice(0, MOST_ANSWERS);
  }
  const quoted = answersWith(verses.slice(0, MOST_FIRST).map(passageOf));
  const cited = treated.map(({ refs }) => citationsOf(refs));
  const saying = sayingOf(text, verses, isSubject(index, text), aids.renown);
  if (saying === 'quotes') return [...quoted, ...topics].slice(0, MOST_ANSWERS);
  // A few words of a verse, or what it is about: "turn the other cheek", "caring for aging parents".
  if (saying === 'recalls') return inTurn<Answer>([quoted, topics]).slice(0, MOST_ANSWERS);
  if (saying === 'asks') {
    const wish = wishIn(text);
    const { isIn } = soughtIn({ pos: [wish ?? ''] });
    const near = verses
      .filter(({ likeness, row }) => likeness > NEAR && (!wish || isIn(row[2])))
      .map(passageOf);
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

/** So much less speaks against a word that the Bible has ten times as often. */
const TEN_TIMES = 0.2;

/** Whether a topic is meant by a rare word that sounds like its name: ANGEL by "angles", but not the prophets by "profit". */
function isRatherMeant(topic: string, word: string): boolean {
  const costs = writtenWords();
  const costOf = (one: string) => costs.get(one) ?? 1;
  return costOf(word) - costOf(topic.toLowerCase()) > TEN_TIMES;
}

/** Whoever tells that somebody suffers these isn't asking about mothers, friends or dogs. */
const SUFFERED = new Set(['DISEASE', 'SICK, THE', 'DESPONDENCY', 'BEREAVEMENT']);

/** The first topics for a text, each with the references that people mean by it. ANXIETY only leads to CARE: one is enough. */
function topicsTreating(text: string, sources: AnswerSources) {
  const { index, headings, leads } = sources;
  const topics = hasOperators(text)
    ? searchTopics(index, text).matches
    : topicsFor(index, text.replace(HOW_OLD, 'how '), headings, isWordIn(sources));
  const found = new Map<string, { topic: string; references: number; refs: TopicRef[] }>();
  const suffered = topics.filter(({ name }) => tellsOfOwnLife(text) && SUFFERED.has(name));
  for (const { name: topic, refs: references } of new Set([...suffered, ...topics])) {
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

/** The passages that people ask for in the words of a text, or of its first clause. `isOther` knows the words that are no slips, though no English ones. */
function askedFor(text: string, sources: AnswerSources, isOther = (_word: string) => false): AskedFor[] {
  // Many add something of themselves: "is it a sin to work on sundays, i do long shifts".
  const [clause = ''] = text.split(/[?,;(]\s/);
  const texts = new Set(tellingWords(clause).length > 1 ? [text, clause] : [text]);
  const isWord = (word: string) => isOther(word) || isWordIn(sources)(word);
  return [...texts].flatMap((one) => passagesAskedFor(one, sources.known, isWord));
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
  // "It is finished" is short, and stands in two verses: one is known by it.
  const { isIn } = soughtIn({ pos: [text], areWhole: true });
  const hasWords = (answer?: Answer) => answer !== undefined && 'ref' in answer && isIn([answer.text]);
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
  return inPlaceOfTopics([...first, ...meant, ...inTurn([missing, rest])]);
}

/** Whether a text has more of a passage than the one word that leads to a topic. */
function tellsMore(text: string, { alike, isTold }: AskedFor): boolean {
  if (isQuestion(text)) return false;
  if (tellsOfSomebody(text) && alike > (isTold ? TOLD_SO : SAID_SO)) return true;
  const isLong = isTold ? tellingWords(text).length >= TOLD : wordsIn(text).length >= LONG;
  return isLong && alike > SAID_SO;
}

/** Whether a text names somebody together with what they did, or with something else: "Paul's shipwreck", "Jacob and Laban". */
function namesStory(text: string, { alike, isTold }: AskedFor, { index }: AnswerSources): boolean {
  if (!isTold || alike < NAMED_SO || isQuestion(text)) return false;
  const { topicsFor, named } = lexiconOf(index);
  const isName = (word: string) =>
    [...(topicsFor(word) ?? []), ...named(word)].some(({ c }) => c === 'people');
  const words = tellingWords(text).map(stem);
  // "Pontius Pilate" is but one.
  return words.some(isName) && (!words.every(isName) || wordsIn(text).length > words.length);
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
  const isTold = tellsOfSomebody(text) && !answersAll(text, answers[0], sources);
  // A name in a longer question is only a part of what it asks.
  const first = isTold || tellingWords(text).length >= SENTENCE ? 0 : 1;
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

/** No verse twice: 1 Timothy 2:9 gives its place to 2:9-10. */
function withoutRepeats(passages: BookPassage[]): BookPassage[] {
  const kept: BookPassage[] = [];
  for (const passage of passages) {
    const place = kept.findIndex((one) => isSame(one, passage));
    if (place < 0) kept.push(passage);
    else if (passage.v2 !== null && kept[place]?.v2 === null) kept[place] = passage;
  }
  return kept;
}

const isSame = (one: BookPassage, other: BookPassage) => one.book === other.book && overlap(one, other);

/** Whether an answer has verses of a passage. */
const isOf = (answer: Answer, passage: BookPassage): boolean =>
  'ref' in answer && readPassages(answer.ref).some((own) => isSame(own, passage));

const isWordIn =
  ({ aids }: AnswerSources) =>
  (stem: string) =>
    stem in aids.meanings;
