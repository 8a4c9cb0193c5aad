/*
 * Joins two versions of some lines, against the base of both, where each has only put something
 * in. The lines are spread into letters that know their marks, `weave` works on the bare strings,
 * and the pieces it gives are turned back into letters and then into lines. Places in a string
 * must be places in its list of letters, so each letter, line beginning or textless node takes up
 * exactly one.
 */
import { type Piece, weave } from '../../../lib/store/join/additions';
import type { Three } from '../../../lib/store/join/places';
import { type Line, levelIn, type Rules } from '../../../lib/store/join/types';
import { withoutSeams } from './marks';
import type { RichNode } from './tree';

/** A letter of a rich text with its marks, or the beginning of a line. */
interface Letter {
  /**
   * One UTF-16 unit, as `weave` gets strings and gives back places in them; a character of two
   * units is two letters here.
   */
  text: string;
  is: RichNode | Line<RichNode>;
  /** The same for all that look alike. */
  look: string;
}

const [LINE, BREAK, PART] = ['\n', '\u2028', '\u2029'];

/**
 * Joins lines in which two have only put something in, letter for letter. What one has marked, or made a heading, is that. Nothing where
 * one has taken something out.
 */
export function joinAddedLetters(
  versions: Three<Line<RichNode>[]>,
  rules: Rules<RichNode>,
  areTyping = false,
): Line<RichNode>[] | undefined {
  const partsIn = (lines: Line<RichNode>[]) => lines.flatMap(({ beginsPart, id }) => (beginsPart ? id : []));
  // Each part begins with the same sign, so the strings alone couldn't tell one section from
  // another that replaced it.
  if (new Set(versions.map((lines) => JSON.stringify(partsIn(lines)))).size > 1) return undefined;
  const letters = versions.map(lettersIn) as Three<Letter[]>;
  const texts = letters.map((all) => all.map(({ text }) => text).join('')) as Three<string>;
  // Marking isn't writing.
  if (texts[1] === texts[0] || texts[2] === texts[0]) return undefined;
  // A place lies between letters, so the one before it is looked at: place 1 asks about index 0,
  // and place 0 has none.
  const levelAt = (of: 0 | 1 | 2, place: number) =>
    levelIn(letters[of][place - 1]?.is as Line<RichNode>, rules);
  const pieces = weave(texts, levelAt, areTyping ? 'together' : 'apart');
  return pieces && linesOf(lettersOf(pieces, letters));
}

function lettersOf(pieces: Piece[], [was, here, there]: Three<Letter[]>): Letter[] {
  // How far each version has been read. If mine puts X into "ab", `own` passes a, jumps behind X
  // and then meets b, the same letter as in the base.
  let [own, others] = [0, 0];
  return pieces.flatMap((piece): Letter[] => {
    if (piece === ' ') return [{ text: piece, is: { type: 'text' }, look: '' }];
    const { of, from, to } = piece;
    if (of > 0) [own, others] = of === 1 ? [to, others] : [own, to];
    if (of > 0) return (of === 1 ? here : there).slice(from, to);
    return was.slice(from, to).map((letter) => {
      // Whoever changed the look of a letter is followed, and mine holds if both did.
      const [mine, theirs] = [here[own++] ?? letter, there[others++] ?? letter];
      return mine.look === letter.look ? theirs : mine;
    });
  });
}

function lettersIn(lines: Line<RichNode>[]): Letter[] {
  return lines.flatMap((line) => {
    const { sentences, ...beginning } = line;
    const runs = withoutSeams(sentences.flat()).flatMap(({ text = BREAK, ...run }) => {
      const look = JSON.stringify(run);
      return text.split('').map((letter) => ({ text: letter, is: run, look }));
    });
    // The look leaves the sentences out, so that only a change of the line itself, such as to a
    // heading, counts as one.
    return [{ text: line.beginsPart ? PART : LINE, is: line, look: JSON.stringify(beginning) }, ...runs];
  });
}

function linesOf(letters: Letter[]): Line<RichNode>[] {
  const lines: Line<RichNode>[] = [];
  for (const { text, is } of letters) {
    // The line still has its old sentences, so it starts again with an empty one for the letters
    // behind it.
    if ('sentences' in is) lines.push({ ...is, sentences: [[]] });
    else lines.at(-1)?.sentences[0]?.push(is.type === 'text' ? { ...is, text } : is);
  }
  return lines.map((line) => ({ ...line, sentences: line.sentences.map(withoutSeams) }));
}
