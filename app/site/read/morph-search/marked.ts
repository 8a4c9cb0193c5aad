import { escapeRegExp } from '../../lib/basics/markup';

export interface Stretch {
  text: string;
  isMarked: boolean;
}

/** Cuts a text where the marking of the given words begins and ends, wherever they stand and however written. */
export function markWords(text: string, words: string[]): Stretch[] {
  const marks = new Set<number>();
  for (const word of words.filter(Boolean)) {
    // Looking ahead finds words that overlap as well.
    for (const { index } of text.matchAll(new RegExp(`(?=${escapeRegExp(word)})`, 'gi'))) {
      for (let at = index; at < index + word.length; at++) marks.add(at);
    }
  }
  const stretches: Stretch[] = [];
  for (let at = 0; at < text.length; at++) {
    const isMarked = marks.has(at);
    const last = stretches.at(-1);
    if (last?.isMarked === isMarked) last.text += text.charAt(at);
    else stretches.push({ text: text.charAt(at), isMarked });
  }
  return stretches;
}
