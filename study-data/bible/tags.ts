/** The tokens, first to last, that the module gives one Strong's number; or none, where the translators added them. */
export interface Phrase {
  first: number;
  last: number;
  number?: string;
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
    const { first, last, number } = phrase;
    if (number) {
      const main = mainWord(words, phrase);
      const meant = OF_SMALL_WORDS.has(number)
        ? smallWordMeant(words, main, { number, free })
        : wordMeant(words, main, { number, free });
      const place = withoutHolder(words, meant, { number, free });
      // The English often leaves out this "but": "*When* Jesus was born".
      const isLeftOut = number === 'G1161' && /^(when|while|as|to|there|after)$/.test(words[place] ?? '');
      if (!isLeftOut && !tags.has(place)) tags.set(place, number);
      free = last + 1;
    } else {
      words.fill(ADDED, first, last + 1);
    }
  }
  return withoutRepeats(words, leaveAdverbs(words, tags));
}

const wordSet = (words: string) => new Set(words.split(/\s+/));

/** Words that say little of their own, the lightest first. */
const LIGHT_WORDS = [
  wordSet('the a an o of when while'),
  wordSet(`and to unto into in for with by at on upon from i me my mine thou thee thy thine he him his she her it its we
    us our ye you your they them their myself thyself himself herself itself ourselves yourselves themselves one there
    that this these those which who whom what if as so than but or nor neither not no`),
  wordSet('shall shalt should shouldest will wilt would wouldest may mayest mightest can canst could let'),
  wordSet('out up down away forth off'),
  wordSet(
    `be being been am art is are was wast were wert have having hast hath had hadst do dost doth did didst might`,
  ),
  // Verbs that yield to the word that completes them: "made whole", "put to death".
  wordSet('make maketh making made put give giveth gave take took bring bear bearing bare'),
];
const [SMALL, MODAL, PARTICLE, AUXILIARY] = [1, 2, 3, 4];
/** Stands for words without Greek or Hebrew behind them. */
const ADDED = 'it';

/** The numbers of pronouns, prepositions and the like: a small word is all they mean, so each of their tags counts. */
const OF_SMALL_WORDS =
  wordSet(`G235 G302 G303 G473 G575 G846 G847 G848 G891 G1063 G1065 G1161 G1360 G1437 G1438 G1473 G1487 G1489
  G1512 G1519 G1520 G1535 G1537 G1563 G1565 G1566 G1683 G1691 G1698 G1699 G1700 G1722 G1875 G1883 G1893 G1894 G1909
  G2193 G2228 G2248 G2249 G2251 G2254 G2257 G2259 G2260 G2443 G2505 G2509 G2526 G2530 G2531 G2532 G2546 G2579
  G3165 G3326 G3360 G3361 G3366 G3383 G3385 G3427 G3450 G3588 G3592 G3634 G3698 G3704 G3739 G3748 G3752 G3753
  G3756 G3760 G3777 G3778 G3779 G3780 G3844 G4012 G4169 G4219 G4314 G4571 G4572 G4671 G4674 G4675 G4771
  G4862 G5023 G5024 G5026 G5037 G5100 G5101 G5108 G5119 G5124 G5125 G5126 G5127 G5128 G5129 G5130 G5209 G5210 G5212 G5213
  G5216 G5259 G5599 G5613 G5616 G5618 G5619
  H176 H259 H408 H409 H411 H412 H413 H428 H429 H432 H459 H479 H518 H576 H580 H581 H586 H587 H589 H595 H607 H608 H834 H853
  H854 H859 H996 H1077 H1115 H1119 H1157 H1454 H1668 H1768 H1791 H1797 H1836 H1931 H1932 H1975 H1976 H1977 H1992 H1994
  H2004 H2006 H2007 H2063 H2088 H2090 H2097 H2098 H2297 H2298 H2500 H3282 H3487 H3541 H3588 H3602 H3644 H3651 H3808 H3809
  H3863 H3884 H3926 H3964 H4100 H4101 H4310 H4479 H4480 H4481 H4616 H4970 H5048 H5168 H5668 H5704 H5705 H5751 H5921 H5922
  H5973 H5974 H5978 H6435 H6903 H8033 H8478 H8479 H8536`);

function weightOf(word = ''): number {
  if (isPunctuation(word)) return -1;
  const weight = LIGHT_WORDS.findIndex((words) => words.has(word));
  return weight < 0 ? LIGHT_WORDS.length : weight;
}

function isPunctuation(token: string): boolean {
  return !/[\p{L}\p{N}]/u.test(token);
}

/** The last of a phrase's weightiest words: "Go" of "Go ye". A small word's number stays with one: "these" of "these things". */
function mainWord(words: string[], { first, last, number = '' }: Phrase): number {
  const places = Array.from({ length: last - first + 1 }, (_, index) => last - index);
  const small = places.find((place) => weightOf(words[place]) === SMALL);
  if (small !== undefined && OF_SMALL_WORDS.has(number)) return small;
  return places.reduce((main, place) => (weightOf(words[place]) > weightOf(words[main]) ? place : main));
}

/** Nouns and particles that a small word renders, and never a verb: "was *but* a little way", "which is *by* Bethlehem". */
const OF_NO_VERBS = wordSet('H681 H5750 H6440');

/**
 * Of most phrases the module marks only the last word: "blot *out*", "repent *ye*". For a small word this finds the one
 * that is meant, among the unmarked words before it, which begin at `free`. Any other word keeps its place.
 */
function wordMeant(
  words: string[],
  place: number,
  { number, free }: { number: string; free: number },
): number {
  const weight = weightOf(words[place]);
  if (weight === MODAL || weight > PARTICLE) return place;
  let meant = place;
  for (let before = place - 1; before >= free && !isPunctuation(words[before] ?? ''); before--) {
    const weightBefore = weightOf(words[before]);
    const isLightVerb = weightBefore >= AUXILIARY && weightBefore < LIGHT_WORDS.length;
    if (isLightVerb && OF_NO_VERBS.has(number)) return place;
    if (weightBefore > AUXILIARY || (weight === PARTICLE && words[before] === 'let')) return before;
    // "wilt thou", "are they"
    if (meant === place && weight === SMALL && (weightBefore === MODAL || weightBefore === AUXILIARY))
      meant = before;
  }
  return meant;
}

/**
 * "And" of "And *when*": the Greek has no "when" there. "As" of "as it *were*". For the article, "which" of "which *are*
 * above".
 */
function smallWordMeant(words: string[], place: number, { number, free }: { number: string; free: number }) {
  const [word = '', before = ''] = [words[place], words[place - 1]];
  const [as] = /\bas it (had )?(were|been)$/.exec(words.slice(free, place + 1).join(' ')) ?? [];
  if (as) return place + 1 - as.split(' ').length;
  const isRelative =
    number === 'G3588' && /^(is|are|was|were|am|be)$/.test(word) && /^(which|who|that)$/.test(before);
  const isJoined = word === 'when' && /^(and|but)$/.test(before);
  return (isRelative || isJoined) && place > free ? place - 1 : place;
}

/** Nouns that only hold up the word before them, and the numbers that mean such a noun itself. */
const HOLDERS = /^(man|woman|men|women|things?|ones|sakes?)('s)?$/;
const OF_HOLDERS =
  wordSet(`G435 G442 G444 G730 G1135 G2338 G3056 G3588 G4229 G4487 H120 H376 H582 H606 H802 H1121 H1167 H1397 H1400 H1697 H2145
  H3627 H4406 H4962 H5315 H5347 H5971`);

/** "Wise" of "the wise *men*", "new" of "a new *thing*", and "these" of "these *things*". */
function withoutHolder(
  words: string[],
  place: number,
  { number, free }: { number: string; free: number },
): number {
  const before = words[place - 1] ?? '';
  const isTelling = weightOf(before) > AUXILIARY || /^(this|that|these|those|no|what)$/.test(before);
  const isHolder = HOLDERS.test(words[place] ?? '') && !OF_HOLDERS.has(number);
  return isHolder && isTelling && place > free ? place - 1 : place;
}

/** Verbs that only open a phrase: "*caused* a deep sleep to *fall*", "*brought* us good *tidings*". */
const OPENING =
  wordSet(`bestowed bringest bringeth bringing brought call cause caused given giving hold laid put putting set setteth
  tell think thought`);
/** The Hebrew numbers that mean such a verb itself. */
const OF_OPENING = wordSet('H935 H3318 H3381 H3947 H5375 H5414 H5927 H6213 H7121 H7760');

/**
 * Where other words cut a phrase in two, the module marks both halves: "*the* Holy *Ghost*", "*took* the captain
 * *away*". The half that says less loses its tag. In Hebrew that is only where one half is a particle or opens the
 * phrase, because there a verb is often truly doubled: "*surely* *die*".
 */
function withoutRepeats(words: string[], tags: Tags): Tags {
  const opens = (place: number) =>
    OPENING.has(words[place] ?? '') || weightOf(words[place]) === LIGHT_WORDS.length - 1;
  const latest = new Map<string, number>();
  for (const [place, number] of tags) {
    const before = latest.get(number);
    latest.set(number, place);
    if (before === undefined || OF_SMALL_WORDS.has(number)) continue;
    if (words.slice(before, place).some(isPunctuation)) continue;
    const lead =
      weightOf(words[place]) - weightOf(words[before]) || Number(opens(before)) - Number(opens(place));
    if (lead === 0) continue;
    const [lighter, heavier] = lead > 0 ? [before, place] : [place, before];
    const isOpening = lead > 0 && opens(before) && !OF_OPENING.has(number);
    if (number.startsWith('H') && !isOpening && weightOf(words[lighter]) !== PARTICLE) continue;
    tags.delete(lighter);
    latest.set(number, heavier);
  }
  return tags;
}

/** Words that complete a verb, and what may stand between the two: "gathered *themselves* together". */
const ADVERBS =
  wordSet(`about abroad after again against along apart aside asunder back before behind beside fast forward
  hard hither near nigh over pieces round thither through together under`);
const BETWEEN =
  wordSet(`up out down away forth off clean home now all not word in into to unto me thee him her it us you them
  they ye thou myself thyself himself herself itself ourselves yourselves themselves`);
/** The numbers that mean such a word itself. */
const OF_ADVERBS =
  wordSet(`G1223 G1537 G1722 G1836 G1909 G2398 G2596 G2943 G3195 G3598 G3825 G4012 G4066 G4705 G481 G5259 G5613 H268 H310
  H314 H369 H657 H734 H735 H1107 H1115 H1506 H1870 H1973 H2351 H3117 H3148 H3162 H3254 H4136 H5048 H5227 H5409 H5439 H5696 H5704
  H5736 H5922 H5980 H6440 H6381 H6471 H6595 H6684 H6685 H6925 H6931 H7093 H7097 H7125 H7138 H7185 H7186 H7223 H7350
  H7518 H7607 H7934 H8032 H8138`);

/** Moves a verb's number from the word that completes it to the verb: to "passed" of "passed *over*". */
function leaveAdverbs(words: string[], tags: Tags): Tags {
  for (const [place, number] of [...tags]) {
    // "Go *thy way*", where the way is no word of its own.
    const isWay = /^(my|thy|his|her|our|your|their) ways?$/.test(`${words[place - 1]} ${words[place]}`);
    if (!isWay && !ADVERBS.has(words[place] ?? '')) continue;
    if (OF_ADVERBS.has(number) || OF_SMALL_WORDS.has(number)) continue;
    let verb = isWay ? place - 2 : place - 1;
    while (!tags.has(verb) && (BETWEEN.has(words[verb] ?? '') || ADVERBS.has(words[verb] ?? ''))) verb--;
    const isFree = !tags.has(verb) && weightOf(words[verb]) > AUXILIARY;
    const clause = words.findLastIndex((word, index) => index < place && isPunctuation(word));
    const isRepeated = [...tags].some(([at, other]) => at > clause && at < place && other === number);
    if (isFree || isRepeated) tags.delete(place);
    if (isFree) tags.set(verb, number);
  }
  return new Map([...tags].sort(([place], [other]) => place - other));
}
