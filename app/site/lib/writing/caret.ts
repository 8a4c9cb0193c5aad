/** What is selected in a text, by the number of characters before its two ends. */
export interface Caret {
  anchor: number;
  focus: number;
  /** The looks that wait there for the next letter, where no sign of the text says them. */
  marks?: Mark[];
}

/** A look of words. */
export type Mark = 'bold' | 'italic';

export const caretAt = (position: number): Caret => ({ anchor: position, focus: position });

export const endsOf = ({ anchor, focus }: Caret): [from: number, to: number] => [
  Math.min(anchor, focus),
  Math.max(anchor, focus),
];

/** Tells where something that is selected has gone in a change of its text. */
export type MoveCaret = (caret: Caret) => Caret;

/** Where selected words are by now, by where each place has gone. What others have put right before them isn't selected. */
export function moveSelected({ anchor, focus }: Caret, move: (position: number) => number): Caret {
  const [from, to] = endsOf({ anchor, focus });
  if (from === to) return caretAt(move(to));
  const start = Math.max(move(from), move(from + 1) - 1);
  const end = Math.max(start, move(to));
  return anchor < focus ? { anchor: start, focus: end } : { anchor: end, focus: start };
}
