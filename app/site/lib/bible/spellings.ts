/**
 * How today's spelling differs from that of the Bible's text, as endings and other letters. A rule may make words that the
 * text hasn't: nothing is found by those. None may make another word of one that the text has.
 */
const RULES: [today: RegExp, inText: string][] = [
  [/(?<=[a-z]{2})or(?=$|s|ed|ing|abl|er|est|eth|less|ite|y|'s)/, 'our'], // savior, honorable
  [/(?<=[a-z]{2}i)s(?=e|ing)/, 'z'], // baptise
  [/(?<=en)s(?=e|ive)/, 'c'], // defense
  [/(?<=[a-z]{3}[aei])([lp])(?=ed|ing|er|or|ous)/, '$1$1'], // marvelous, worshiped
  [/(?<=fi|ski|wi)ll(?=$|s$|ful|ment)/, 'l'], // fulfill, skillful
  [/(?<=dg)e(?=ment)/, ''], // judgement
  [/(?<=[a-z]{2}(?:pt|at|ch))er(?=$|s)/, 're'], // scepter, sepulcher
  [/(?<=[a-z]{2})e(?=a$|ans?$)/, 'ae'], // Judea
  [/(?<=mus|publ|traff)ic$/, 'ick'],
  [/^sho(?=w)/, 'she'], // show
  [/^plough/, 'plow'],
  [/^gaol/, 'jail'],
  [/^jailer/, 'jailor'],
  [/^mold/, 'mould'],
  [/^grey(?!hound)/, 'gray'],
  [/^en(?=treat|clos|sampl|graft)/, 'in'],
  [/^in(?=quir|treat)/, 'en'],
  [/^for(?=ever)/, 'for '],
  [/^(what|who|where|how)(?=ever$)/, '$1so'], // whatever
  [/^to(?=day$|morrow$|night$)/, 'to '],
  [/^(any|every)(?=one$|thing$|where$|more$|time$)/, '$1 '],
  [/^(strong|corner|sea|under)(?=holds?$|stone$|shore$|side$|foot$)/, '$1 '],
];

/** Single words that are spelt otherwise today. */
const WORDS = new Map(
  `steadfast stedfast, steadfastly stedfastly, steadfastness stedfastness, subtle subtil, cloak cloke, ankle ancle,
  brazen brasen, veil vail, gray grey, carcass carcase, carcasses carcases, caterpillar caterpiller, sycamore sycomore,
  basin bason, basins basons, chestnut chesnut, sponge spunge, plow plough, lentils lentiles, ax axe,
  thru through, tho though, havoc havock, shipwreck shipwrack, assuaged asswaged, plaster plaister, plastered plaistered,
  ceiling cieling, ceiled cieled, garlic garlick, holiday holyday, loathed lothed, loathing lothing, cuckoo cuckow,
  jubilee jubile, grafted graffed, portray pourtray, portrayed pourtrayed, marshes marishes, strewed strawed,
  braided broided, manacles manicles, sergeants serjeants, villainy villany, instructors instructers, prancing pransing,
  grizzled grisled, hoisted hoised, rearward rereward, rye rie, jostle justle, practice practise, practiced practised,
  chapped chapt, cauldron caldron, cauldrons caldrons, osprey ospray, vats fats, winevat winefat`
    .split(/,\s+/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** What today's words are spelt like, where the text has another spelling: a misspelt one may be meant to be one of them. */
export const todaysWords: [string, number][] = [...WORDS.keys()].map((word) => [word, 0.5]);

const NUMBERS =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen twenty'.split(
    ' ',
  );
const TENS = new Map([
  ['30', 'thirty'],
  ['40', 'forty'],
  ['50', 'fifty'],
  ['100', 'hundred'],
]);

export const isNumber = (word: string): boolean =>
  NUMBERS.includes(word) || [...TENS.values(), 'thousand'].includes(word);

/** "40" as "forty", "300" as "three hundred" and "5000" as "five thousand"; the text has no digits. */
function inWords(digits: string): string {
  const [, thousands] = /^(\d+),?000$/.exec(digits) ?? [];
  if (thousands) return `${inWords(thousands)} thousand`;
  const [, hundreds] = /^([1-9])00$/.exec(digits) ?? [];
  if (hundreds) return `${inWords(hundreds)} hundred`;
  return NUMBERS[Number(digits) - 1] ?? TENS.get(digits) ?? digits;
}

const ORDINALS = 'first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth'.split(
  ' ',
);

/** "10 commandments" as "ten commandments", and "8th" as "eighth". "G26" and "3:16" stay as they are. */
export const numbersInWords = (text: string): string =>
  text.replace(/(?<![\p{L}\d:.-])(\d+(?:,000)?)(st|nd|rd|th)?(?![\p{L}\d:.-])/gu, (_, digits, isOrdinal) =>
    isOrdinal ? (ORDINALS[Number(digits) - 1] ?? digits) : inWords(digits),
  );

/** A word as it is typed, and as the Bible's text may have it: "savior" and "saviour", "forever" and "for ever". */
export function spellingsOf(word: string): string[] {
  if (/^\d/.test(word)) return [...new Set([word, inWords(word)])];
  const spellings = new Set([word, WORDS.get(word) ?? word]);
  for (const [today, inText] of RULES) {
    for (const spelling of [...spellings]) spellings.add(spelling.replace(today, inText));
  }
  return [...spellings];
}

/** The names that the text spells in several ways: most are Greek in the New Testament, and Hebrew in the Old. */
const NAMES = new Map(
  `hagar agar, ahaz achaz, asher aser, asshur assur, boaz booz, canaan chanaan, elijah elias, elisha eliseus, enoch henoch, gideon gedeon,
  gomorrah gomorrha, haran charran, hezekiah ezekias, hosea osee, immanuel emmanuel, isaiah esaias, jehoshaphat josaphat,
  jephthah jephthae, jeremiah jeremias jeremy, jonah jonas, josiah josias, judah juda, korah core, manasseh manasses,
  melchizedek melchisedec, messiah messias, methuselah mathusala, midian madian, molech moloch, naphtali nephthalim,
  nebuchadnezzar nebuchadrezzar, noah noe, pharez phares, rahab rachab, rebekah rebecca, rehoboam roboam, sarah sara,
  shealtiel salathiel, shechem sichem sychem, shem sem, sidon zidon, sidonians zidonians, silas silvanus, sinai sina,
  sodom sodoma, timothy timotheus, tyre tyrus, uzziah ozias, zebulun zabulon, zerubbabel zorobabel, zion sion`
    .split(/,\s+/)
    .map((names) => names.split(' '))
    .flatMap((names) => names.map((name) => [name, names] as const)),
);

/** A name in all its spellings, the most usual first: "elijah" and "elias". Nothing for any other word. */
export const namesOf = (word: string): string[] => NAMES.get(word) ?? [];

/** A word in the spelling that all of its own have in common: "honour" for "honor" and "honour", "ten" for "10". */
export function inOneSpelling(word: string): string {
  if (/^\d/.test(word)) return inWords(word);
  const [name] = namesOf(word);
  if (name) return name;
  return RULES.reduce((rest, [today, inText]) => rest.replace(today, inText), WORDS.get(word) ?? word);
}

/** Small words that age alone tells apart. */
const SAME_WORDS =
  `you thee thou ye, your thy thine, yours thine, yourself thyself, has hath, have hast, had hadst, does doth doeth,
  do dost doest, did didst, says saith, are art, was wast, were wert, will wilt, shall shalt, can canst, may mayest,
  would wouldest, should shouldest`
    .split(/,\s+/)
    .map((words) => words.split(' '));

/** What the text may also say for some words of a sentence. */
const SAID_OTHERWISE = new Map(
  `to unto, on upon, until till, are be, have hath, will shall, must shall, spirit ghost, truly verily, don't not, dont not, cannot not, who which|that, those them|they,
  dad father, daddy father, mum mother, mom mother`
    .split(/,\s+/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** "Runs" as "runneth". */
const withOldEnding = (word: string): string[] => {
  const root = /^([a-z]{2,}[^s'’])s$/.exec(word)?.[1];
  if (!root) return [];
  return [
    `${root.replace(/e$/, '')}eth`,
    ...(/[^aeiou][aeiou][bdgmnprt]$/.test(root) ? [`${root}${root.at(-1)}eth`] : []),
  ];
};

/**
 * A word with those that say the same in another age, "your|thy|thine", "thy|your|thine", "endures|endureth", and a name in
 * all its spellings.
 */
export function inEachAge(word: string): string {
  const same = [...SAME_WORDS.filter((words) => words.includes(word)).flat(), ...namesOf(word)];
  return [...new Set([word, ...(same.length > 0 ? same : withOldEnding(word))])].join('|');
}

/** A word of a sentence with all that the text may have for it. */
export function inOldWords(word: string): string {
  const other = SAID_OTHERWISE.get(word);
  return other ? `${inEachAge(word)}|${other}` : inEachAge(word);
}

/**
 * "I'm" and "youre" as the two words that the text has for them. Without its apostrophe, "we're" is another word; and so is
 * "won't", where the text says what somebody "was wont to" do.
 */
export const inFull = (text: string): string =>
  text
    .replace(/\b(i)['’]?m\b/gi, '$1 am')
    .replace(/\b(?:(you|they)['’]?|(we)['’])re\b/gi, '$1$2 are')
    .replace(/\b(?:(you|they)['’]?|(i|we|he|she|it)['’])ll\b/gi, '$1$2 will')
    .replace(/\b(i|you|we|they)['’]?ve\b/gi, '$1 have')
    .replace(/\b(s?he|that|there|here|what|who|where|how)['’]?s\b/gi, '$1 is')
    .replace(/\b(?:won['’]t|(?<!\b(?:was|were|is|are|be|been|had) )wont(?! to\b))\b/gi, 'will not')
    .replace(/\bcan['’]?t\b/gi, 'cannot')
    .replace(/\b(is|are|was|were|has|have|had|could|would|should|must|need)n['’]?t\b/gi, '$1 not');
