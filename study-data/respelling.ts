/** Pairs of "wrong right", separated by commas: "mochery mockery, felch fetch". */
export function pairsOf(list: string): [wrong: string, right: string][] {
  return itemsOf(list).map((pair) => [
    pair.slice(0, pair.indexOf(' ')).toLowerCase(),
    pair.slice(pair.indexOf(' ') + 1),
  ]);
}

export function itemsOf(list: string): string[] {
  return list.split(',').map((item) => item.trim().replace(/\s+/g, ' '));
}

/** Makes the function that mends misprinted words, given in lower case, wherever they stand. Capitals stay. */
export function createRespeller(words: Iterable<[wrong: string, right: string]>): (text: string) => string {
  const rightWords = new Map(words);
  return (text) =>
    text.replace(/\b[A-Za-z]+/g, (word) => {
      const right = rightWords.get(word.toLowerCase());
      if (!right) return word;
      if (word.length > 1 && word === word.toUpperCase()) return right.toUpperCase();
      return /^[A-Z]/.test(word) ? right.charAt(0).toUpperCase() + right.slice(1) : right;
    });
}
