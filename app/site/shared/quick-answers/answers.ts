import { inTurn } from '../../lib/basics/in-turn';
import { isWithin } from '../../lib/basics/misspelt';
import { absentBook } from '../../lib/bible/absent-books';
import type { Kin } from '../../lib/bible/akin-words';
import { books } from '../../lib/bible/books';
import { withWordsApart, withWordsTogether } from '../../lib/bible/compounds';
import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { plainLetters, strongsMeant } from '../../lib/bible/lexicon';
import { type LexiconWord, type LexiconWords, wordOf } from '../../lib/bible/lexicon-words';
import { hasAllWords, meantVerses } from '../../lib/bible/meant-verses';
import { passagesNamed } from '../../lib/bible/named-passages';
import { type Need, needIn } from '../../lib/bible/need';
import { END_OF_VERSE, numbered, placeOf, vocabulary, writtenWords } from '../../lib/bible/numbered-text';
import { type Asked, withoutOpening } from '../../lib/bible/opening';
import type { Relevance } from '../../lib/bible/own-texts';
import type { OtherWords } from '../../lib/bible/passage-search';
import {
  type BookPassage,
  citedIn,
  passagesSought,
  readPassages,
  unknownBookIn,
} from '../../lib/bible/references';
import { type FoundVerse, type MemoryAids, searchWords } from '../../lib/bible/remembered';
import { isKnownWord } from '../../lib/bible/respell';
import { commonForm } from '../../lib/bible/said-words';
import { isNumber } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { isLiteral, mayQuote, soughtIn, unquoted, wishIn } from '../../lib/bible/text-search';
import { toldPassage } from '../../lib/bible/told-passage';
import type { VerseRow } from '../../lib/bible/verse-text';
import { citationsOf, excerptOf } from '../../topics/core/citations';
import { askingWho } from '../../topics/core/doers';
import { lexiconOf } from '../../topics/core/lexicon';
import { hasOperators } from '../../topics/core/query';
import { isGeneral, isNamed, isSubject, namesRelative } from '../../topics/core/question';
import { searchTopics, topicsFor } from '../../topics/core/search';
import type { TopicIndexEntry, TopicLead, TopicRef } from '../../topics/core/topic-files';
import {
  answerWith,
  isOf,
  isWordIn,
  MOST_ANSWERS,
  MOST_FIRST,
  MOST_KNOWN,
  passageOf,
  withoutRepeats,
} from './as-answers';
import { passageToldOfJesus, placesToldBy, spellingsIn } from './known';
import {
  askedFor,
  versesKnownBy,
  withAskedFor,
  withDeed,
  withFirst,
  withSaying,
  withStory,
} from './known-first';
import { inWordsOfText, originalsFor, originalsIn, withMeanings } from './original-words';
import { meantBy } from './question';
import { isSaying, NEAR, SENTENCE, sayingOf, tellsOfOwnLife } from './quotation';
import { saidOf, wordsOf } from './speakers';

/** What answers a typed text: a verse with its words, a topic, or a Greek or Hebrew word by its Strong's number. */
export type Answer = (
  | { ref: string; text: string }
  | { topic: string; references: number /** Whether somebody is called so. */; isPerson?: true }
  | { word: string; translit: string; gloss: string }
) & {
  /** Whether it only answers what a word may be meant for that neither Bible nor topics know. */
  isGuess?: true;
  /** Whether it comes nearest to a saying that many take for a verse, though none has it. */
  isNearest?: true;
};

/** What is found for a text. */
export interface Found extends Partial<Kin> {
  answers: Answer[];
  /** Only for a search of the user's own work, and where the text is about the Bible. */
  relevance?: Relevance | undefined;
  /** Only for such a search. */
  otherWords?: OtherWords | undefined;
}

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

/** Of such a text, all is meant word for word. */
const QUOTATION = /^\s*["“”][^"“”]*[^\s"“”]\s+[^\s"“”][^"“”]*["“”]\s*$/;
/** With the small words of a question, many a verse has most of it, here and there: this much has to stand together. */
const TOGETHER = 0.55;
const HOW_OLD = /\bhow old (?=(?:was|were|is|are|did)\b)/i;

/** What answers a text. Of each passage that part is shown which has its words. */
export function answersTo(asked: string, sources: AnswerSources): Answer[] {
  const typed = isLiteral(asked) ? asked : compoundsAsInText(asked, sources);
  const words = wordsIn(typed).filter((word) => !isFiller(word));
  const sought = new Set(words.map(stem));
  const found = answersWithOriginals(typed, sources);
  const isNumber = found.length === 0 && /^\d+$/.test(typed);
  return (isNumber ? answersWithOriginals(`strongs ${typed}`, sources) : found).map((answer) => {
    if ('topic' in answer) return isSomebody(answer.topic, sources) ? { ...answer, isPerson: true } : answer;
    const [passage] = 'ref' in answer ? readPassages(answer.ref) : [];
    const rows = passage && sources.rowsOf(passage.book.id);
    return rows ? { ...answer, text: excerptOf(rows, passage, sought) } : answer;
  });
}

const isSomebody = (topic: string, { index }: AnswerSources): boolean =>
  index.some(({ n, c }) => n === topic && c === 'people');

function compoundsAsInText(asked: string, { rowsOf, aids, index, known }: AnswerSources): string {
  const texts = books.map(({ id }) => rowsOf(id) ?? []);
  const { words } = lexiconOf(index);
  const isKnown = (word: string) =>
    [word, stem(word)].some(
      (one) => words.has(one) || known.spellings.includes(one) || known.stems.includes(one),
    );
  const isPhrase = (...both: string[]) => lexiconOf(index).topicsFor(both.map(stem).join(' ')) !== undefined;
  return withWordsTogether(withWordsApart(asked, texts, aids.meanings, isKnown, isPhrase), texts);
}

/** What answers a text; with the Greek and Hebrew words that it has, and what these mean. */
function answersWithOriginals(typed: string, sources: AnswerSources): Answer[] {
  const { about } = withoutOpening(typed, () => true);
  const plain = unquoted(typed);
  // Within other questions, or around a single word, quotation marks only set something apart.
  const asked = [typed, about].find((text) => QUOTATION.test(text)) ?? (isLiteral(plain) ? typed : plain);
  // A reference says itself what it means.
  if (passagesSought(asked).length > 0 || absentBook(typed)) return [];
  if (unknownBookIn(asked))
    return searchTopics(sources.index, asked).matches.map(({ name, refs }) => ({
      topic: name,
      references: refs,
    }));
  const numbered = strongsMeant(asked).map(({ id }) => answersToNumber(id, sources));
  if (numbered.length > 0)
    return numbered.flatMap((found) => (numbered.length > 1 ? found.slice(0, 1) : found));
  const sought = originalsFor(asked, sources);
  if (sought.words.length > 0)
    return [...sought.words.map(asAnswer), ...answersInEnglish(sought.meaning, sources)].slice(
      0,
      MOST_ANSWERS,
    );
  // "What is Genesis 1 about?" asks for no Greek word.
  const alike = isLiteral(asked) || citedIn(asked).length > 0 ? [] : originalsIn(asked, sources);
  // "Genesis" is a Greek word.
  const isTitle = alike.length > 0 && namesBook(asked, sources);
  const originals = isTitle ? [] : alike;
  const unknown = originals.filter(({ isKnown }) => !isKnown);
  const answers = answersInEnglish(unknown.length > 0 ? withMeanings(asked, unknown) : asked, sources);
  if (originals.length === 0) {
    if (answers.length > 0) return answers;
    const said = inWordsOfText(asked, sources);
    const found = said ? answersInEnglish(said, sources) : [];
    return found.length > 0 ? found : versesKnownBy(asked, sources);
  }
  const words = originals.map((word) => ({
    ...asAnswer(word),
    ...(!word.isExact && { isGuess: true as const }),
  }));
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
  const bearer = found.findIndex((answer) => unknown.some(({ typed }) => isNameLike(typed, answer)));
  const before = isPart ? found.splice(0, 1) : bearer >= 0 ? found.splice(bearer, 1) : [];
  return [...before, ...words, ...names.slice(0, 1), ...found].slice(0, MOST_ANSWERS);
}

function namesBook(asked: string, sources: AnswerSources): boolean {
  const { about, speaker } = meantBy(asked, sources);
  return speaker !== undefined || titleMeant(asked, about) !== undefined;
}

const isNameLike = (typed: string, answer: Answer): boolean =>
  'topic' in answer && isWithin(2, typed.toLowerCase(), answer.topic.toLowerCase());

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

/** "Numbers in the Bible" */
const IN_BIBLE = /(?<=\w)\s+(?:in|of|from)\s+(?:the\s+)?(?:bible|scriptures?)\W*$/i;

/**
 * What answers a text. Where nothing does, a quotation is meant without its marks, which no verse has word for word, and "in
 * the Bible" says nothing.
 */
function answersInEnglish(asked: string, sources: AnswerSources): Answer[] {
  const answers = answersToWords(asked, sources);
  const plain = (QUOTATION.test(asked) ? unquoted(asked) : asked).replace(IN_BIBLE, '');
  return answers.length === 0 && plain !== asked ? answersToWords(asked, sources, plain) : answers;
}

/** What answers a text, whatever it opens with; and if that names somebody, first what they say of it. */
function answersToWords(asked: string, sources: AnswerSources, plain = asked): Answer[] {
  const meant = meantBy(plain, sources);
  const answers = answersToMeant(asked, meant, sources);
  return meant.isGuess ? answers.map((answer) => ({ ...answer, isGuess: true })) : answers;
}

function answersToMeant(
  asked: string,
  { about, speaker, isSubject: asksAbout }: Asked,
  sources: AnswerSources,
): Answer[] {
  const need = needIn(asked, about);
  if (need) return comfortIn(need, sources);
  const title = titleMeant(asked, about);
  const answers = title
    ? withFirst({ book: title, c: 1, v: null, v2: null }, answersToText(about, sources), sources)
    : answersToText(about, sources);
  const isOwn = speaker ? wordsOf(speaker) : undefined;
  if (!isOwn) return answers;
  const found = answers.flatMap((answer) => ('ref' in answer ? readPassages(answer.ref) : []));
  const said = asksAbout ? saidOf(asked, about, isOwn, found, sources).slice(0, MOST_FIRST) : [];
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

/** The verses leave room for one topic. */
function comfortIn({ passages, ...need }: Need, sources: AnswerSources): Answer[] {
  const topic = need.subject ?? need.topic;
  const references = sources.index.find(({ n }) => n === topic)?.r;
  const verses = passages.flatMap((ref) => readPassages(ref)).map(answerWith(sources));
  return references ? [...verses, { topic, references }] : verses;
}

/** What a text is about; among that, the passages that people ask for in such words; and the story that it tells of. */
function answersToText(text: string, sources: AnswerSources): Answer[] {
  const { rowsOf } = sources;
  const aids = { ...sources.aids, spellings: spellingsIn(sources.known) };
  if (QUOTATION.test(text))
    return meantVerses(text, rowsOf, aids).slice(0, MOST_ANSWERS).map(passageOf).map(answerWith(sources));
  const search = isLiteral(text) ? undefined : searchWords(text, books, rowsOf, aids);
  const verses = meantVerses(text, rowsOf, aids, search);
  if (isMereNumber(text, sources) && !verses[0]?.isQuoted) return [];
  const found = answersAbout(text, verses, sources);
  const deed = passageToldOfJesus(text, sources.known);
  const asked = askedFor(text, sources);
  const known = deed ? withFirst(deed, found, sources) : withAskedFor(text, found, asked, sources);
  const told = search ? withDeed(text, search, known, asked, sources) : known;
  const answers = withPhrase(text, verses, told, sources);
  // Whoever is hit needs no story of somebody who bore it, and neither a wish nor "why does God let" tells one.
  const isStory = !tellsOfOwnLife(text) && !wishIn(text) && !ASKS_WHY_NOW.test(text);
  const story = search && isStory && toldPassage(search, aids, placesToldBy(sources.known));
  return withSaying(asked, story ? withStory(text, story, answers, sources) : answers, sources);
}

const ASKS_WHY_NOW = /^\s*why (?:do|does|is|are|would|should)(?:n['’]?t)?\b/i;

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
function answersAbout(said: string, verses: FoundVerse[], sources: AnswerSources): Answer[] {
  const { aids, index, headings } = sources;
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
  const named = passagesNamed(text, lexiconOf(index).respell);
  if (named.length > 0) return [...answersWith(named), ...topics].slice(0, MOST_ANSWERS);
  if (nearest && isSaying(text, nearest))
    return [...answersWith(verses.slice(0, MOST_FIRST).map(passageOf)), ...topics].slice(0, MOST_ANSWERS);
  // Without a topic of that name, headings only happen to have the word: "abide" is what Jesus says of the vine.
  if (nearest?.isQuoted && !isNamed(index, text, isWordIn(sources))) {
    const quoted = verses.filter(({ isQuoted }) => isQuoted);
    const apart = verses.filter((verse) => !verse.isQuoted && hasAllWords(verse));
    const together = [quoted, apart].flatMap(mostTogether).slice(0, MOST_FIRST).map(passageOf);
    const first = topics.filter(({ topic }) => soundAlike.has(topic));
    return [...new Set([...first, ...answersWith(together), ...topics])].slice(0, MOST_ANSWERS);
  }
  const quoted = answersWith(verses.slice(0, MOST_FIRST).map(passageOf));
  const cited = treated.map(({ refs }) => citationsOf(refs));
  const saying = namesRelative(index, text, headings)
    ? 'asks'
    : sayingOf(text, verses, isSubject(index, text), aids.renown);
  if (saying === 'quotes') return [...quoted, ...topics].slice(0, MOST_ANSWERS);
  // A few words of a verse, or what it is about: "turn the other cheek", "caring for aging parents".
  if (saying === 'recalls') return inTurn<Answer>([quoted, topics]).slice(0, MOST_ANSWERS);
  if (saying === 'asks') {
    const wish = wishIn(text);
    const { isIn } = soughtIn({ pos: [wish ?? ''] });
    const isSentence = !wish && wordsIn(text).length >= SENTENCE;
    const least = isSentence ? TOGETHER : 0;
    // Gerasa is a town of which no verse has the name, and no slip for "gerah".
    const isOfToday =
      isSubject(index, text) && !tellingWords(text).some((one) => isKnownWord(one, aids.meanings));
    const near = (isOfToday ? [] : verses)
      .filter(({ likeness, nearness, row }) => likeness > NEAR && nearness > least && (!wish || isIn(row[2])))
      .map(passageOf);
    const [first = [], ...rest] = cited;
    const others = answersWith(inTurn(isSentence ? [first, near, ...rest] : [...cited, near]));
    return [...topics, ...others].slice(0, MOST_ANSWERS);
  }
  const about = inTurn<Answer>([topics, answersWith(inTurn(cited))]).slice(0, MOST_ANSWERS);
  const last = saying === 'resembles' ? quoted.slice(0, 1) : [];
  const isThere = nearest && about.some((answer) => isOf(answer, passageOf(nearest)));
  return isThere ? about : [...about.slice(0, MOST_ANSWERS - last.length), ...last];
}

/**
 * Several verses may have a phrase, "mighty works", of which the topics know only one of the words: where none of the passages that
 * answer has it, these verses come first.
 */
function withPhrase(text: string, verses: FoundVerse[], answers: Answer[], sources: AnswerSources): Answer[] {
  const [first] = answers;
  // "King David" is David, and a "good man" anybody.
  const isWord = first && 'topic' in first && !isSomebody(first.topic, sources) && !isGeneral(text);
  if (!isWord || tellingWords(text).length < 2 || isSubject(sources.index, text)) return answers;
  const { isIn } = soughtIn({ pos: [text], areWhole: true });
  const having = verses.filter(({ row }) => isIn(row[2])).map(passageOf);
  const isAnswered = having.some((passage) => answers.some((answer) => isOf(answer, passage)));
  if (having.length < 2 || isAnswered) return answers;
  return inTurn<Answer>([having.slice(0, MOST_FIRST).map(answerWith(sources)), answers]).slice(
    0,
    MOST_ANSWERS,
  );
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

/** Nor is whoever prays for them. */
const PRAYS_FOR = /\bpray(?:ing|ers?)? for\b/i;

/** The first topics for a text, each with the references that people mean by it. ANXIETY only leads to CARE: one is enough. */
function topicsTreating(text: string, sources: AnswerSources) {
  const { index, headings, leads } = sources;
  const topics = hasOperators(text)
    ? searchTopics(index, text).matches
    : topicsFor(index, text.replace(HOW_OLD, 'how '), headings, isWordIn(sources));
  const found = new Map<string, { topic: string; references: number; refs: TopicRef[] }>();
  const isPrayer = PRAYS_FOR.test(text);
  const suffered = topics.filter(({ name }) => (isPrayer || tellsOfOwnLife(text)) && SUFFERED.has(name));
  const first = isPrayer ? topics.slice(0, 1) : [];
  for (const { name: topic, refs: references } of new Set([...first, ...suffered, ...topics])) {
    const [treated, ...refs] = leads[index.findIndex(({ n }) => n === topic)] ?? [topic];
    if (!found.has(treated)) found.set(treated, { topic, references, refs });
    if (found.size === MOST_FIRST) break;
  }
  return [...found.values()];
}

/** How many verses around one may treat of the same. */
const AROUND = 5;

/** The verses of a list, those first around which most others stand; of neighbours only the first. */
function mostTogether(verses: FoundVerse[]): FoundVerse[] {
  const isNear = (one: FoundVerse, other: FoundVerse) => Math.abs(one.id - other.id) <= AROUND;
  const ranked = verses
    .map((verse) => ({ verse, count: verses.filter((other) => isNear(verse, other)).length }))
    .sort((a, b) => b.count - a.count)
    .map(({ verse }) => verse);
  return ranked.filter((verse, place) => !ranked.slice(0, place).some((other) => isNear(verse, other)));
}
