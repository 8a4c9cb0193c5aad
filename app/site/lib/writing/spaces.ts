// The spaces around words that are moved. A letter is empty at a line's end.

/** On which side a space is left over where words are taken out: before them (-1), behind them (1), or on none. */
export function spareSpace(before: string, words: string, after: string): -1 | 0 | 1 {
  if (!/^\S(.*\S)?$/s.test(words)) return 0;
  if (/^\s?$/.test(before) && after === ' ') return 1;
  return before === ' ' && /^[,.;:!?)]?$/.test(after) ? -1 : 0;
}

/** Which spaces words need where they are put in. Those that land within a word stay as they are. */
export function spacesFor(before: string, words: string, after: string): [before: boolean, after: boolean] {
  const isWithinWord = /[\p{L}\p{M}\p{N}]{2}/u.test(before + after);
  if (!words.trim() || isWithinWord) return [false, false];
  const needsSpace = (one: string, other: string) =>
    /[^\s([“‘—-]$/.test(one) && /^[^\s,.;:!?)\]”’—-]/.test(other);
  return [needsSpace(before, words), needsSpace(words, after)];
}
