/**
 * Supplies the fixed sample data that the page shows: studies, highlights and words. Nothing here
 * is fetched or saved. The view filters the studies by kind and title, and lists highlights and
 * words in the order they have here, so a change of order shows on the page.
 */
export type Kind = 'Sermon' | 'Study' | 'Lesson';

export interface Study {
  title: string;
  kind: Kind;
  passage: string;
  summary: string;
  tags: string[];
  /** Sections written, and planned. */
  done: number;
  sections: number;
  /**
   * Milliseconds since the epoch, as `Date.now()` counts them.
   */
  updatedAt: number;
}

/**
 * The sample times are reckoned once, when the module loads, so they look recent on any day.
 * `hoursAgo(0.2)` takes off 720,000 ms, which is twelve minutes; `hoursAgo(240)` goes back ten
 * days.
 */
const hoursAgo = (hours: number) => Date.now() - hours * 3_600_000;

export const studies: Study[] = [
  {
    title: 'The true vine',
    kind: 'Sermon',
    passage: 'John 15:1–8',
    summary:
      'Abiding comes before bearing. The husbandman prunes the branch that bears, not the one that is dead.',
    tags: ['abiding', 'fruit'],
    done: 3,
    sections: 5,
    updatedAt: hoursAgo(0.2),
  },
  {
    title: 'Ruth: kindness in the days of the judges',
    kind: 'Study',
    passage: 'Ruth 1–4',
    summary: 'Four evenings on ḥesed, from the road out of Moab to the gate of Bethlehem.',
    tags: ['kindness', 'redeemer'],
    done: 4,
    sections: 4,
    updatedAt: hoursAgo(5),
  },
  {
    title: 'The Lord is my shepherd',
    kind: 'Lesson',
    passage: 'Psalm 23',
    summary: 'For the children’s class: what a shepherd carries, and why.',
    tags: ['children'],
    done: 1,
    sections: 4,
    updatedAt: hoursAgo(240),
  },
];

export const highlights = [
  { ref: 'John 15:5', colour: 'green', text: 'I am the vine, ye are the branches', at: hoursAgo(1) },
  { ref: 'Ruth 1:16', colour: 'pink', text: 'whither thou goest, I will go', at: hoursAgo(30) },
  { ref: 'Psalm 23:4', colour: 'yellow', text: 'thy rod and thy staff they comfort me', at: hoursAgo(250) },
];

export const words = [
  { word: 'μένω', lang: 'grc', gloss: 'abide', number: 'G3306', times: 120 },
  { word: 'καρπός', lang: 'grc', gloss: 'fruit', number: 'G2590', times: 66 },
  { word: 'חֶסֶד', lang: 'he', gloss: 'mercy, kindness', number: 'H2617', times: 248 },
  { word: 'גָּאַל', lang: 'he', gloss: 'redeem', number: 'H1350', times: 104 },
];
