/** The tokens, first to last, that the module gives one Strong's number. */
export interface Phrase {
  first: number;
  last: number;
  number: string;
}

/** Strong's numbers by the place of their token, in reading order. */
type Tags = Map<number, string>;

/**
 * Gives each Hebrew or Greek word one token, the one that carries its meaning: a concordance counts these tokens and
 * shows them as the word's renderings. Where two numbers fall on one word ("God-ward"), the first holds.
 */
export function placeTags(tokens: string[], phrases: Phrase[]): Tags {
  const words = tokens.map((token) => token.toLowerCase().replace(/^[([]+|[)\]]+$/g, ''));
  const tags: Tags = new Map();
  let free = 0;
  for (const phrase of phrases) {
    const main = mainWord(words, phrase);
    const place = SMALL_WORDS.has(phrase.number) ? main : verbBefore(words, main, free);
    if (!tags.has(place)) tags.set(place, phrase.number);
    free = phrase.last + 1;
  }
  foldRepeats(words, tags);
  return withoutFollowers(words, tags);
}

const wordSet = (words: string) => new Set(words.split(/\s+/));

/** What may stand between a verb and its particle: "brought them not out". */
const BETWEEN = wordSet(
  'i me thou thee he him she her it we us ye you they them himself itself themselves not',
);
const HELPERS =
  wordSet(`the a an o one there that which who whom what when while if as and of to unto in into for with
  by at on upon from shall shalt should shouldest will wilt would wouldest may mayest mightest can canst could let`);
const PARTICLES = wordSet('out up down away forth off');
const AUXILIARIES =
  wordSet(`be being am art is are was wast were wert have having hast hath had hadst do dost doth did
  didst might`);
/** Verbs that yield to the word that completes them: "made whole", "put to death". */
const LIGHT_VERBS = wordSet('make maketh making made put give giveth gave take took bring bear bearing bare');

/** Words that say little of their own, the lightest first. */
const LIGHT_WORDS = [new Set([...BETWEEN, ...HELPERS]), PARTICLES, AUXILIARIES, LIGHT_VERBS];

function weightOf(word = ''): number {
  if (isPunctuation(word)) return -1;
  const weight = LIGHT_WORDS.findIndex((words) => words.has(word));
  return weight < 0 ? LIGHT_WORDS.length : weight;
}

function isPunctuation(token: string): boolean {
  return !/[\p{L}\p{N}]/u.test(token);
}

/** The last of a phrase's weightiest words: "Go" of "Go ye", "you" of "unto you". */
function mainWord(words: string[], { first, last }: Phrase): number {
  let main = last;
  for (let place = last - 1; place >= first; place--) {
    if (weightOf(words[place]) > weightOf(words[main])) main = place;
  }
  return main;
}

/**
 * Of most phrases the module marks only the last word: "blot *out*". For a particle this finds its verb among the
 * unmarked words before it, which begin at `free`. Any other word keeps its place.
 */
function verbBefore(words: string[], place: number, free: number): number {
  if (!PARTICLES.has(words[place] ?? '')) return place;
  return wordBefore(words, place, free);
}

function wordBefore(words: string[], place: number, free: number): number {
  for (let before = place - 1; before >= free; before--) {
    const word = words[before] ?? '';
    if (BETWEEN.has(word) || PARTICLES.has(word)) continue;
    return weightOf(word) > weightOf('be') ? before : place;
  }
  return place;
}

/** Articles, pronouns, prepositions, "and", "not" and "one": a light word is all they mean, so each of their tags counts. */
const SMALL_WORDS =
  wordSet(`G3588 G846 G1438 G3739 G3748 G5101 G5100 G1722 G1519 G1909 G1537 G575 G4314 G2596 G4012
  G2532 G1161 G5037 G3756 G3361 G1520`);

/**
 * Where other words cut a phrase in two, the module marks both halves: "*the* Holy *Ghost*", "*took* the captain
 * *away*". The lighter half loses its tag. In Hebrew only a particle does, because there a verb is often truly doubled.
 */
function foldRepeats(words: string[], tags: Tags): void {
  const latest = new Map<string, number>();
  for (const [place, number] of tags) {
    const before = latest.get(number);
    latest.set(number, place);
    if (before === undefined || SMALL_WORDS.has(number)) continue;
    const lead = weightOf(words[place]) - weightOf(words[before]);
    if (lead === 0 || words.slice(before, place).some(isPunctuation)) continue;
    const [lighter, heavier] = lead > 0 ? [before, place] : [place, before];
    if (number.startsWith('H') && !PARTICLES.has(words[lighter] ?? '')) continue;
    tags.delete(lighter);
    latest.set(number, heavier);
  }
}

/** Words that may follow the one that is meant: "passed *by*", "before *him*". */
const FOLLOWERS = wordSet('in on by me thee him her them us you');
/** The numbers that truly mean such a word, beside the small ones. */
const TRUE_FOLLOWERS = wordSet(`H3027 H7130 H1119 G1223 G1691 G1698 G1700 G2248 G2254 G2257 G3165 G3427 G3450
  G4571 G4671 G4675 G5209 G5213 G5216`);

/** Gives the tags of words that only follow to the unmarked words before them. */
function withoutFollowers(words: string[], tags: Tags): Tags {
  const moved: Tags = new Map();
  let free = 0;
  for (const [place, number] of tags) {
    const follows =
      FOLLOWERS.has(words[place] ?? '') && !SMALL_WORDS.has(number) && !TRUE_FOLLOWERS.has(number);
    moved.set(follows ? wordBefore(words, place, free) : place, number);
    free = place + 1;
  }
  return moved;
}
