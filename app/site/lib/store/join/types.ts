import type { JoinBoth } from './lists';

/** One line of a text: of which kind it is, and its sentences, each as its words. */
export interface Line<Word> {
  kind: unknown;
  sentences: Word[][];
  /** What has an id is known by that alone. */
  id?: string;
  /** Whether it begins a part of the text, in which lines stay that come there. */
  beginsPart?: boolean;
  /** The part in which it stands. */
  part?: string;
  /** For one that stands for several in the midst of which nobody has changed anything: those. */
  all?: Line<Word>[];
}

export interface Rules<Word> {
  textOf(words: Word[]): string;
  /** What words say, whatever marks they have. */
  unmarked(words: Word[]): string;
  /** Lays over words what somebody has changed in the marks alone of the words before. */
  withMarksOf(words: Word[], before: Word[], marked: Word[]): Word[];
  /** How far in a line stands: 0 for a heading, 1 for a paragraph, and more within a list. */
  levelOf(line: Line<Word>): number;
  /** Whether what stands further in below a line belongs to it, as below a heading or a point. */
  holdsOthers(line: Line<Word>): boolean;
  joinKinds?(was: unknown, here: unknown, there: unknown): unknown;
  /** Tells which sentences hold where both have changed the same words. */
  settle?: JoinBoth<Word[]> | undefined;
}

/** How far in a line stands, of all texts: what begins a part is further out than any heading. */
export const levelIn = <Word>(line: Line<Word>, rules: Rules<Word>): number =>
  line.beginsPart ? -1 : rules.levelOf(line);

/** What versions have made of one line, or of one sentence, has the same name in all of them. */
export type Name = number;
