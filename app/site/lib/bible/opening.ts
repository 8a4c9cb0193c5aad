import { nearestWord } from '../basics/misspelt';

/** The words that questions open with, and a letter for each kind. Any other word is an "x". */
const KINDS = {
  a: `a an the this any some one anything something much else there good best famous popular really actually ever even
    anywhere all our advice guidance memory favorite favourite easy short`,
  b: 'bible bibles biblical testament gospels',
  c: 'has have had got contains',
  d: 'do does dose did is are am was can could would will should',
  e: `teach teaches taught preach preached speak speaks spoke write writes wrote written tells told think thinks thought
    feel feels felt believe believes believed`,
  f: 'for with',
  h: 'who',
  i: 'in from',
  j: 'jesus jesuss christ christs paul pauls',
  k: 'acts deeds',
  l: 'random small little simple',
  m: 'mean means meant',
  n: 'it he she they we god gods lord lords',
  o: 'of',
  p: 'about abt concerning regarding',
  q: 'where wheres were when',
  r: `please hi hello hey ok okay you anyone anybody someone somebody know remember recall tell show give find
    remind help get me us i im looking searching trying need want like wonder wondering forgot to out read learn`,
  s: `say says said saying talk talks talked talking mention mentions mentioned mentioning goes describe describes view views
    opinion teaching teachings sayings views stance deal deals dealing address addresses discuss discusses`,
  t: 'that',
  u: 'on',
  v: `verse verses scripture scriptures passage passages text texts chapter chapters book psalm psalms story part quote quotes
    reference`,
  w: 'what whats which witch how why',
  y: 'words things',
};
const kinds = new Map(
  Object.entries(KINDS).flatMap(([kind, words]) => words.split(/\s+/).map((word) => [word, kind] as const)),
);
const spelled = new Map([...kinds.keys()].map((word) => [word, 0]));

const IN_BIBLE = '(?:[io]a*[bv])?';
const BIBLE = 'a*(?:n|b*[bv])a*';
const SOMEBODY = '(?<speaker>[abjnovx]{0,4}[bjx])a*';
/** Of some verbs, what follows may belong to them: "where did Jesus teach the crowd". */
const SAYS = '(?:c*r)?(?:s|e(?=[ar]*[ipt])|r(?=p))(?:[ar]+(?=[ipt]))?';
const OPENINGS = [
  // "Jesus' teaching on", "the sayings of Jesus about"
  '[rad]*(?:wda*|y)?(?<speaker>j)a*(?:p|[svy](?:p|u(?!a)))',
  '[rad]*(?:wda*)?[svy]o(?<speaker>j)(?:p|u(?!a))',
  // "Verses where Jesus talks about"
  `[acdfinoqrtw]*b*v[ioqtw]+${SOMEBODY}${SAYS}p`,
  // "Is there a Bible verse that says", "I need verses for", "which chapter has"
  `[acdfinoqrtw]*b*v${IN_BIBLE}(?:[acdinqrtw]*(?:${SAYS}[fopu]?t?|eo|p)|[cfqtuw])`,
  // "Where is the story of"
  '[rad]*qda*vo',
  // "Where in the Bible does it say that", "when did Jesus say"
  `[rad]*q${IN_BIBLE}d?(?:${BIBLE}|${SOMEBODY})?${SAYS}${IN_BIBLE}[pou]?t?`,
  // "What does the Bible say about", "what has Paul to say about", "what did Jesus mean when he said"
  `[rad]*wa*[cd]?(?:${BIBLE}${SAYS}${IN_BIBLE}[pou]|${SAYS}(?:${BIBLE})?p)`,
  `[rad]*wa*[cd]?${SOMEBODY}${SAYS}p`,
  // "¿Qué dijo Jesús sobre …?", word for word
  `[rad]*[tw]s${SOMEBODY}[op]`,
  `[rad]*wd(?:${BIBLE}|${SOMEBODY})mqnst?`,
  // "Does the Bible mention", "did Jesus say anything about", "the Bible says"
  `[cd]a*[bv]a*${SAYS}[pou]?t?`,
  `[cd](?:n|${SOMEBODY})a*${SAYS}${IN_BIBLE}[pt]?`,
  `a*b(?:${SAYS}[pou]?t?|u)`,
  // "Top ten verses about", "what did Jesus tell his disciples about"
  '[a-z]{0,10}?[bv][a-z]{0,5}?p',
  `[rad]*wa*[cd]?${SOMEBODY}[ers]x{1,2}p`,
  // "What does Jesus think of", "what did Jesus teach on": but "on the mount" is where
  `[rad]*wa*[cd]?${SOMEBODY}[es](?:o|u(?!a))`,
  // "Who said", "who was it that said"
  'h(?:dnt)?st?',
  // "Tell me about", "is there anything in the Bible about", "do you know who"
  `[adnqrw]*[anrw]${IN_BIBLE}p`,
  '[rd]*rr(?=[hqw])',
  // "Random acts of kindness"
  'l*ko(?=x)',
].map((pattern) => new RegExp(`^${IN_BIBLE}${pattern}(?=.)`));

export interface Asked {
  /** What a question asks for, without the words that it opens with. */
  about: string;
  /** Whom these name: Paul, in "what does Paul say about love". */
  speaker?: string;
  /** Whether all that they say of it is asked for, and not a verse in its words. */
  isSubject?: boolean;
}

/** Takes a question's opening off, also a misspelt one. `isKnown` says which words are no slips: "paid" isn't "said". */
export function withoutOpening(text: string, isKnown: (word: string) => boolean): Asked {
  const words = text.trim().split(/\s+/);
  const kindOf = (typed: string) => {
    const word = typed.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');
    const meant = kinds.has(word) || word.length < 3 || isKnown(word) ? word : nearestWord(word, spelled);
    return kinds.get(meant ?? '') ?? 'x';
  };
  const sentence = words.slice(0, MOST_WORDS).map(kindOf).join('');
  for (const opening of OPENINGS) {
    const found = opening.exec(sentence);
    if (!found) continue;
    const { speaker = '' } = found.groups ?? {};
    const start = sentence.indexOf(speaker);
    return {
      about: words.slice(found[0].length).join(' '),
      speaker: words.slice(start, start + speaker.length).join(' ') || undefined,
      isSubject: /[opu]$/.test(found[0]),
    };
  }
  return { about: text };
}

/** Nobody takes longer to come to the point. */
const MOST_WORDS = 24;
