/** What is selected in a text, by the number of characters before its two ends. */
export interface Caret {
  anchor: number;
  focus: number;
}

export const caretAt = (position: number): Caret => ({ anchor: position, focus: position });

export const endsOf = ({ anchor, focus }: Caret): [from: number, to: number] => [
  Math.min(anchor, focus),
  Math.max(anchor, focus),
];
