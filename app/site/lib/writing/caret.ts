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
