import { onceEach } from '../basics/once-each';
import { createLoader, fetchDataFile } from './data-file';
import { isFiller } from './filler';
import { commonForm, saidWords } from './said-words';

/** `AKIN_WORDS` in /sermon/akin_words.js: words that people use of the same things lie in the same direction. */
export interface AkinWords {
  /** In their common form. */
  words: string[];
  /** How far each lies in every direction, a byte for each, in base64. The more a word tells, the farther. */
  directions: string;
}

/** In so many directions each word lies. With more, only those are akin that stand in the same texts. */
export const DIRECTIONS = 40;

export const NONE_AKIN: AkinWords = { words: [], directions: '' };

export const loadAkinWords = createLoader<void, AkinWords>(() =>
  fetchDataFile('/sermon/akin_words.js', 'AKIN_WORDS'),
);

/** The words of a text that tell something, in their common form. */
export const tellingForms = (text: string): string[] =>
  saidWords(text)
    .filter((word) => !isFiller(word))
    .map(commonForm);

/** How much each word says that a text is about what somebody looks for; those that say next to nothing are left out. */
export type Kinship = Map<string, number>;

/** What has to do with the words of a text, and may stand in somebody's own work in their place. */
export interface Kin {
  akinWords: Kinship;
  madeOfSame: string[];
}

export const kinOf = (text: string, data: AkinWords): Kin => ({
  akinWords: kinshipWith(text, data),
  madeOfSame: madeOfSame(text, data),
});

/** Words that are less akin are so by chance. */
const AKIN = 0.2;

/** The words akin to those of a text, which may stand in its place. There are none where nobody tells of the Bible in its words. */
export function kinshipWith(text: string, data: AkinWords): Kinship {
  const { words, directions, usual } = read(data);
  const meant = new Float64Array(DIRECTIONS);
  for (const word of new Set(tellingForms(text)))
    for (const [at, far] of directions[words.get(word) ?? -1]?.entries() ?? [])
      meant[at] = (meant[at] ?? 0) + far;
  const length = Math.hypot(...meant) * usual;
  const kinship: Kinship = new Map();
  if (length === 0) return kinship;
  for (const [word, place] of words) {
    let share = 0;
    for (const [at, far] of directions[place]?.entries() ?? []) share += (far * (meant[at] ?? 0)) / length;
    if (share > AKIN) kinship.set(word, share);
  }
  return kinship;
}

/** What may stand behind the beginning that two words share where one is made of the other. The words are in their common form. */
const MADE_BY =
  /^(?:[ey]|i?[eo]r|r|ship|hood|dom|th|[it]|[ct]|[ae]n[ct]|i?t?ous|ity|ility|i?al|i?ful|less|[ai]?bl|ist|i[zs]|i?fy|en)?$/;

/** Words that share so little may do so by chance, and then have to be more akin. */
const SHORT = 3;
const MADE = 0.45;
const MADE_OF_SHORT = 0.55;

/**
 * For a single word those that are made of the same one, by their letters and by what people say with them: "pray" for "prayer", but not
 * "moth" for "mother".
 */
function madeOfSame(text: string, data: AkinWords): string[] {
  const { words, directions } = read(data);
  const [own = '', another] = tellingForms(text);
  const direction = directions[words.get(own) ?? -1];
  if (!direction || another) return [];
  return [...words].flatMap(([other, place]) => {
    const shared = [...own].findIndex((letter, at) => letter !== other[at]);
    const length = shared < 0 ? own.length : shared;
    if (other === own || length < SHORT || ![own, other].every((one) => MADE_BY.test(one.slice(length))))
      return [];
    const share = likeness(direction, directions[place] ?? direction);
    return share > (length > SHORT ? MADE : MADE_OF_SHORT) ? other : [];
  });
}

function likeness(one: Int8Array, other: Int8Array): number {
  const sum = one.reduce((all, far, at) => all + far * (other[at] ?? 0), 0);
  return sum / (Math.hypot(...one) * Math.hypot(...other));
}

/** Each word's place and direction, and how far one usually lies. */
const read = onceEach((data: AkinWords) => {
  const bytes = Int8Array.from(atob(data.directions), (letter) => letter.charCodeAt(0));
  const words = new Map(data.words.map((word, place) => [word, place]));
  const directions = [...words.values()].map((place) =>
    bytes.subarray(place * DIRECTIONS, (place + 1) * DIRECTIONS),
  );
  const lengths = directions.map((direction) => Math.hypot(...direction));
  return { words, directions, usual: lengths.reduce((sum, one) => sum + one, 0) / lengths.length };
});
