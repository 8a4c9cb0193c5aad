import { inTurn } from '../../lib/basics/in-turn';
import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import { namesOf } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { asksOfPast, doersMeant, kindAsked } from './doers';
import { type Lexicon, lexiconOf } from './lexicon';
import { relativesMeant, TITLES } from './relatives';
import { FEW, type TopicIndexEntry } from './topic-files';

/** Words that stand in questions about anything: what else is asked about comes before them. */
const GENERAL = new Set(
  'god lord jesus christ christian people person man men woman women life world day time name thing good bad big great sin bible psalm read'
    .split(' ')
    .map(stem),
);

/** Whether a text has nothing but such words: "good man". */
export const isGeneral = (text: string): boolean =>
  tellingWords(text).every((word) => GENERAL.has(stem(word)));

/** Words that tell only of others how they are: who asks whether hell is "real" doesn't mean "Title, to real estate". */
const DESCRIBING = new Set(
  'real true first second last next new long short away top best other back left two three mount'
    .split(' ')
    .map(stem),
);

/** No place answers that, though a heading there has all the words: Zobah, after whose conquest David wrote a psalm. */
const ASKS_WHO = /^\s*who\b/i;

/** A word or phrase of a question, and the topics for it. */
interface Part {
  stems: string[];
  topics: TopicIndexEntry[];
  /** Whether the topics are called by more than it, CAPITAL PUNISHMENT for "capital", or it only says whose something is: "Babylonian". */
  tellsLittle?: boolean;
}

/** Whether a stem is English: `isWord` knows it, or a heading has it. */
export const writtenIn =
  (headings: string[] = [], isWord = (_stem: string) => false) =>
  (one: string): boolean =>
    isWord(one) || headings.some((lines) => lines.includes(` ${one} `));

/**
 * The topics that a question or a few words are about, the best first: somebody's relatives, those of each part in turn,
 * those with a heading about all of it, and those with one of its words in their names. `headings` has the lines of each
 * topic of the index, and `isWord` knows the stems that are English: "soar" isn't meant to be Zoar.
 */
export function topicsAbout(
  index: TopicIndexEntry[],
  text: string,
  headings: string[] = [],
  isWord?: (stem: string) => boolean,
): TopicIndexEntry[] {
  const lexicon = lexiconOf(index);
  const isWritten = writtenIn(headings, isWord);
  const spelt = tellingWords(text).map((word) => lexicon.respell(word, isWritten));
  const words = lexicon.inPairs(spelt.join(' ')).split(' ');
  // "No" and "So" are places, but no words to look for in other names.
  const isTelling = !words.every(isFiller);
  const stems = words.map(stem);
  const [, owner = ''] = OF_MY_OWN.exec(text) ?? [];
  const longest = partsOf(words, lexicon, stem(owner.toLowerCase()));
  // "Lost my job" is no loss of somebody.
  const isPartOfLonger = ({ stems }: Part) => {
    const telling = stems.filter((one) => !isFiller(one));
    const hasAll = (part: Part) => telling.every((one) => part.stems.includes(one));
    return telling.length > 0 && longest.some((part) => part.stems.length > telling.length && hasAll(part));
  };
  const phrases = wholePhrases(text, lexicon).filter((phrase) => !isPartOfLonger(phrase));
  // Who "got fired" asks about no fire, but who wants to "go to heaven" asks about heaven.
  const isExplained = ({ stems, topics }: Part) =>
    phrases.some((phrase) => stems.every((one) => phrase.stems.includes(one))) &&
    !topics.some(({ s }) => words.includes(s));
  const parts = [...phrases, ...longest.filter((part) => !isExplained(part))];
  const kind = kindAsked(text);
  const namesPerson = parts.some(
    ({ stems, topics: [first] }) => first?.c === 'people' && !TITLES.has(stems.join()),
  );
  // "King Herod" is Herod, and no mere king.
  const isTitle = (one: string) => namesPerson && TITLES.has(one);
  const tellsNothing = (one: string) => GENERAL.has(one) || isFiller(one) || one === kind || isTitle(one);
  const telling = parts.filter(({ stems }) => !stems.every(tellsNothing));
  const general = parts.filter((part) => !telling.includes(part));
  const main = telling.length > 0 ? telling : general;
  const topics = meantTogether(main, asksOfPast(text));
  // One word alone, or none, stands in headings about anything: "conduct" has nothing to do with guests.
  const subjects = stems.filter((one) => !isFiller(one) && !DESCRIBING.has(one));
  const headed = subjects.length < 2 ? [] : headedBy(stems, index, headings);
  const asksWho = ASKS_WHO.test(text);
  // The exile isn't about one of the hundreds who came back from it.
  const isAside = ({ s, c, r }: TopicIndexEntry) =>
    !asksWho && c === 'people' && r < FEW && !stems.includes(stem(s));
  const together = headed.filter((row) => !isAside(row) && !(asksWho && row.c === 'places'));
  // Beside "Christ", which stands in headings about anything, a word alone tells what is meant.
  const isAboutOne = telling.length > 0 && subjects.filter((one) => !GENERAL.has(one)).length < 2;
  const alike = (isTelling ? main : []).flatMap((part) => namedAfter(part.stems, lexicon));
  // A word that is still being typed, and not one that is whole: "hero" isn't about Herod.
  const last = words.at(-1) ?? '';
  const isBegun = isTelling && last.length > 1 && parts.length === 0 && !isWritten(stem(last));
  const begun = isBegun ? lexicon.beginning(last) : [];
  // "Plans" and "plane" have one stem, and nothing in common.
  const others = new Set(words.filter((word) => word.endsWith('s')).map((word) => word.replace(/s$/, 'e')));
  const taken = words.length === 1 && parts.length === 0 ? lexicon.takenFor(last) : [];
  const found = [
    ...taken,
    ...doersMeant(text, stems, index, headings),
    ...relativesMeant(text, stems, index, headings, lexicon),
    ...(isAboutOne ? [...topics, ...together] : inTurn([topics, together])),
    ...alike,
    ...general.flatMap((part) => part.topics),
    ...begun,
    ...headed.filter(isAside),
  ];
  return [...new Set(found)].filter(({ s }) => !others.has(s));
}

const leadsTo = (row: TopicIndexEntry) => (part: Part) => part.topics.slice(0, 2).includes(row);

/**
 * The topics of each part in turn. First comes what one part is about and another leads to as well: "raising kids" means
 * children, and nobody's raising from the dead. A mere word comes last: who "built" the ark isn't about building.
 */
function meantTogether(parts: Part[], isOfPast: boolean): TopicIndexEntry[] {
  const isShared = (row: TopicIndexEntry) => parts.filter(leadsTo(row)).length > 1;
  const isMereWord = ({ topics: [first], tellsLittle }: Part) =>
    Number(tellsLittle || (first !== undefined && first.r < FEW));
  // Who asks what somebody did means them, and not all such deeds.
  const isNobody = ({ topics: [first] }: Part) => Number(isOfPast && first?.c !== 'people');
  const shared = parts.flatMap(({ topics: [first] }) => (first && isShared(first) ? first : []));
  const ranked = parts.toSorted((a, b) => isMereWord(a) - isMereWord(b) || isNobody(a) - isNobody(b));
  /** What a word means beside another comes before its other senses. */
  const inSense = (part: Part) => {
    const beside = parts.filter(({ stems }) => !stems.some((one) => part.stems.includes(one)));
    const isMeant = (row: TopicIndexEntry) => shared.includes(row) && beside.some(leadsTo(row));
    const first = Math.max(0, part.topics.findIndex(isMeant));
    return [...part.topics.slice(first), ...part.topics.slice(0, first)];
  };
  return [...shared, ...inTurn(ranked.map(inSense))];
}

/** Whether a text as a whole is a subject that leads to topics, or several that lead to the same: "grief losing a child". */
export function isSubject(index: TopicIndexEntry[], text: string): boolean {
  const lexicon = lexiconOf(index);
  const telling = tellingWords(text);
  if ([telling, wordsIn(text)].some((words) => lexicon.topicsFor(words.map(stem).join(' ')))) return true;
  const parts = partsOf(telling, lexicon);
  const [first, ...others] = new Set(parts.map(({ stems }) => stems.join(' ')));
  const told = parts.flatMap(({ stems }) => stems);
  return (
    first !== undefined &&
    others.length > 0 &&
    telling.every((word) => told.includes(stem(word))) &&
    parts.flatMap(({ topics }) => topics.slice(0, 2)).some((row) => parts.every(leadsTo(row)))
  );
}

/** Whose children somebody is, verses tell as well: "the son of David". */
const OF_CHILD = /\b(?:son|daughter)s?\b/i;

/** Whether a text asks for somebody whom topics know by a relative: "wife of Abraham". */
export const namesRelative = (index: TopicIndexEntry[], text: string, headings: string[]): boolean =>
  !OF_CHILD.test(text) &&
  relativesMeant(text, tellingWords(text).map(stem), index, headings, lexiconOf(index)).length > 0;

/** Whether one of a text's telling words is a topic's name, or leads to topics. */
export function isNamed(index: TopicIndexEntry[], text: string, isWord: (stem: string) => boolean): boolean {
  const lexicon = lexiconOf(index);
  const leads = (one: string) => lexicon.topicsFor(stem(one)) || lexicon.named(stem(one)).length > 0;
  return (
    isSubject(index, text) ||
    tellingWords(text).some((word) => [lexicon.respell(word, isWord), ...namesOf(word)].some(leads))
  );
}

/** The topics whose names have all words of a part among others, the largest first. */
function namedAfter([first = '', ...others]: string[], lexicon: Lexicon): TopicIndexEntry[] {
  const hasOthers = (row: TopicIndexEntry) => others.every((one) => lexicon.named(one).includes(row));
  return lexicon
    .named(first)
    .filter(hasOthers)
    .sort((a, b) => b.r - a.r);
}

const LONGEST_PHRASE = 4;

/** The phrases of two words and more that lead somewhere only with their small words: "God's will". */
function wholePhrases(text: string, lexicon: Lexicon): Part[] {
  const words = wordsIn(text);
  return words.flatMap((_, at) => {
    for (let length = Math.min(LONGEST_PHRASE, words.length - at); length > 1; length--) {
      const phrase = words.slice(at, at + length);
      const stems = phrase.map(stem);
      const topics = phrase.some(isFiller) && lexicon.topicsFor(stems.join(' '));
      if (topics) return { stems, topics };
    }
    return [];
  });
}

/** "My sister's operation" is about that, and not about sisters. */
const OF_MY_OWN = /\b(?:my|our) (\p{L}+)['’]s (?=\p{L})/iu;

/** Takes a question apart into the longest phrases that lead somewhere. `owner` only says whose something is. */
function partsOf(words: string[], lexicon: Lexicon, owner = ''): Part[] {
  const stems = words.map(stem);
  const parts: Part[] = [];
  for (let at = 0; at < stems.length; ) {
    let length = Math.min(LONGEST_PHRASE, stems.length - at);
    while (length > 1 && !lexicon.topicsFor(stems.slice(at, at + length).join(' '))) length--;
    const phrase = stems.slice(at, at + length);
    // A word may stand in names only beside others: the "kingdom" of heaven.
    const written = words.slice(at, at + length).join(' ');
    const isDescribing = phrase.every((one) => DESCRIBING.has(one));
    const called = lexicon.topicsFor(phrase.join(' '), written);
    const topics = called ?? (isDescribing ? [] : namedAfter(phrase, lexicon));
    const tellsLittle = !called || /[ie]an$/.test(written) || phrase.join(' ') === owner;
    if (topics.length > 0) parts.push({ stems: phrase, topics, tellsLittle });
    at += length;
  }
  return parts;
}

/** Who or what is called after somebody: the law of Moses, or his father's age at death, tells nothing of himself. */
const CALLED_AFTER = ['law', 'father', 'mother'].map(stem);
const BEARER = new RegExp(`(?<= (?:${CALLED_AFTER.join('|')})) \\S+(?= )`, 'g');

/** The topics with a heading that has all these words, but for those in the topic's name; the largest last. */
function headedBy(stems: string[], index: TopicIndexEntry[], headings: string[]): TopicIndexEntry[] {
  const wanted = stems.map((one) => ` ${one} `);
  const areMeant = CALLED_AFTER.some((one) => stems.includes(one));
  const found: { row: TopicIndexEntry; rank: number }[] = [];
  for (const [place, lines] of headings.entries()) {
    const row = index[place];
    if (!row) break;
    const missing = wanted.filter((one) => !lines.includes(one));
    if (missing.length === wanted.length) continue;
    const name = ` ${row.s.split(' ').map(stem).join(' ')} `;
    if (!missing.every((one) => name.includes(one))) continue;
    const inLines = wanted.filter((one) => !name.includes(one));
    if (inLines.length === 0) continue;
    const told = (areMeant ? lines : lines.replace(BEARER, '')).split('\n');
    const count = told.filter((line) => inLines.every((one) => line.includes(one))).length;
    if (count > 0) found.push({ row, rank: wanted.length - inLines.length + count / (row.e + 5) });
  }
  return found.sort((a, b) => b.rank - a.rank).map(({ row }) => row);
}
