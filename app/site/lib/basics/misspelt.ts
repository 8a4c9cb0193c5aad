/** Whether adding, dropping, changing or swapping so many letters makes one word of the other, from the given places on. */
export function isWithin(edits: number, one: string, other: string, at = 0, atOther = 0): boolean {
  if (Math.abs(one.length - at - (other.length - atOther)) > edits) return false;
  if (at === one.length || atOther === other.length) return true;
  if (one[at] === other[atOther]) return isWithin(edits, one, other, at + 1, atOther + 1);
  return (
    edits > 0 &&
    ((one[at] === other[atOther + 1] &&
      one[at + 1] === other[atOther] &&
      isWithin(edits - 1, one, other, at + 2, atOther + 2)) ||
      isWithin(edits - 1, one, other, at + 1, atOther + 1) ||
      isWithin(edits - 1, one, other, at + 1, atOther) ||
      isWithin(edits - 1, one, other, at, atOther + 1))
  );
}

/**
 * The known word that a misspelt one is meant to be. Each has a cost of its own, which speaks against it. What costs `least`
 * or more isn't meant.
 */
export function nearestWord(
  word: string,
  known: Iterable<[string, number]>,
  least = Number.POSITIVE_INFINITY,
): string | undefined {
  let best: string | undefined;
  const sound = soundOf(word);
  for (const [other, own] of known) {
    const cost = costOf(word, other, sound) + own;
    if (cost >= least) continue;
    best = other;
    least = cost;
  }
  return best;
}

/** How far a word is from a known one: infinitely far where nobody would take it for that. */
function costOf(word: string, known: string, sound: string): number {
  // This rules out nearly all words at their first letters.
  if (!isWithin(2, word, known)) return isHeardAs(word, known, sound) ? 5 : Number.POSITIVE_INFINITY;
  const soundsAlike = soundOf(known) === sound;
  if (!soundsAlike && known[0] !== word[0]) return Number.POSITIVE_INFINITY;
  if (soundsAlike && asHeard(known) === asHeard(word)) return 1;
  // All the right letters, in another order: "tounge".
  if (lettersOf(word) === lettersOf(known)) return 1;
  if (isWithin(1, word, known)) {
    if (soundsAlike) return 1;
    // In a short word, only letters that changed places are surely a slip: "hynm".
    return Math.max(word.length, known.length) > 4 ? 2 : Number.POSITIVE_INFINITY;
  }
  const isNear = (soundsAlike && word.length > 5) || word.length > 7;
  return isNear ? (soundsAlike ? 3 : 4) : Number.POSITIVE_INFINITY;
}

/** Long names are often written as somebody has heard them: "Nebakanezer". */
const isHeardAs = (word: string, known: string, sound: string) =>
  known[0] === word[0] &&
  Math.min(word.length, known.length) > 7 &&
  sound.length > 5 &&
  isWithin(1, sound, soundOf(known));

const lettersOf = (word: string) => [...word].sort().join('');

/** The consonants of a word as they sound. Few people misspell those. */
const soundOf = (word: string): string =>
  asHeard(word)
    .replace(/(?<=.)[aeiouyhw]/g, '')
    .replace(/(.)\1/g, '$1');

/** A word in the letters of its sounds: "orphans" as "orfans", and "climbed" as "klimed". */
export const asHeard = (word: string): string =>
  word
    .replace(/^(?:kn|gn|pn)/, 'n')
    .replace(/^ps/, 's')
    .replace(/p?ph(?!erd|old)/g, 'f') // but "shepherd" and "uphold"
    .replace(/mb(?=$|s$|ed$|ing$)/, 'm')
    .replace(/c(?=[eiy])/g, 's')
    .replace(/g(?=[eiy])/g, 'j')
    .replace(/ck|c|q/g, 'k')
    .replace(/x/g, 'ks')
    .replace(/z/g, 's')
    .replace(/(?<=.)y/g, 'i')
    .replace(/(.)\1/g, '$1');
