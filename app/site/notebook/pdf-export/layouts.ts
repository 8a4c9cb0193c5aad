/*
 * Turns a note, a sermon outline or a study outline into a Layout: an ordered list of steps, each
 * a styled text, a space or a rule, together with the names and the data that go with the file.
 * Nothing is measured or drawn here. The three layout functions begin with head and then append
 * steps section by section. Helpers give an empty list for content that is missing, so spreading
 * their results leaves no stray heading or gap.
 */
import { counted } from '../../lib/basics/wording';
import { DEFAULT_ACCENT } from '../../lib/page/accent';
import { phrase } from '../../lib/page/translate';
import { shownTitle } from '../core/notes';
import { addressesIn, addressOf, cardsBeside, shownName } from '../core/references/cards';
import { crossRefLines } from '../core/references/cross-references';
import { type Course, coursesIn } from '../core/text/courses';
import { inlineMarkdown, isRule, withoutBrackets } from '../core/text/markdown';
import { depthOf, isItem, numberOf, signOf } from '../core/text/signs';
import { fold, plain } from './text';
import type { OutlineRecord, OutlineSection, PdfPayload, PrintableNote } from './types';

/** The colours on paper, which has no themes. */
export const COLOURS = {
  ink: '#2b2622',
  gold: '#b08d3c',
  deepRed: DEFAULT_ACCENT,
  verseGrey: '#5a5249',
  noteGrey: '#504a42',
  lightGrey: '#8c877e',
  footerGrey: '#969186',
  white: '#ffffff',
};

export type Face = 'normal' | 'bold' | 'italic';

/** How a text is set. All lengths are in points. */
export interface TextStyle extends Course {
  size?: number;
  face?: Face;
  colour?: keyof typeof COLOURS;
  lineHeight?: number;
  indent?: number;
  /** The room below its last line. */
  gap?: number;
  /** What hangs before its first line, as an item's bullet does. */
  sign?: string;
  /** The same text in pieces, where some of its words stand out. */
  pieces?: Piece[];
  /** The address that its words lead to. */
  link?: string;
}

/**
 * The texts of a step's pieces, joined in their order, are the step's own text.
 */
export interface Piece {
  text: string;
  face: Face;
}

export type Step = ({ text: string } & TextStyle) | { space: number } | 'rule';

/** A document from top to bottom, before it is broken into lines and pages. */
export interface Layout {
  /** The file's name. */
  name: string;
  title: string;
  subject: string;
  footer: string;
  steps: Step[];
  payload: PdfPayload;
}

/** The small line above a title. Text stands on its baseline, so the title's capitals need their room from this gap. */
const KICKER: TextStyle = { size: 9, colour: 'gold', gap: 14 };
/**
 * A negative gap takes room away below the text, so the next line moves closer.
 */
const TITLE: TextStyle = { size: 22, face: 'bold', gap: -4 };
const META: TextStyle = { size: 10, face: 'italic', colour: 'deepRed', gap: 8 };
const LABEL: TextStyle = { size: 10, face: 'bold', colour: 'deepRed', gap: 3 };
const HEADING: TextStyle = { size: 9, face: 'bold', colour: 'gold', gap: 2 };
const ENTRY: TextStyle = { face: 'bold', indent: 8, gap: 1 };
const VERSE: TextStyle = { size: 10, face: 'italic', colour: 'verseGrey', lineHeight: 14, indent: 18 };
/**
 * Built on VERSE, so a change of size, face, line height or indent there reaches this style too.
 */
const ASIDE: TextStyle = { ...VERSE, colour: 'noteGrey' };
const BLANK: TextStyle = { size: 10, colour: 'lightGrey' };

/** A step for a text that is there. */
const line = (text: string | undefined, style: TextStyle): Step[] =>
  text ? [{ text: String(text), ...style }] : [];
/**
 * A missing or empty text comes back without its label, so head can filter it out and no label
 * stands alone.
 */
const labelled = (label: string, text: string | undefined) => text && label + text;

/**
 * Missing parts leave no separator behind: “Text: John 3”, undefined and “Grace” become “Text:
 * John 3  ·  Grace”. If none is left, the joined text is empty and line gives no step for it, but
 * the rule still follows.
 */
function head(kicker: string, title: string, meta: (string | undefined)[], metaStyle = META): Step[] {
  return [
    ...line(kicker, KICKER),
    ...line(title, TITLE),
    ...line(meta.filter(Boolean).join('  ·  '), metaStyle),
    'rule',
  ];
}

/** The members that a file leaves out: no import reads them, and whoever is given the file shouldn't get them. */
const PRIVATE_MEMBERS = ['history', 'aiSummary', 'aiKeyThemes', 'aiPrayerPoints', 'aiBodyHash', 'gift'];

export function noteLayout(note: PrintableNote): Layout {
  // Copies the cards with empty strings for what they lack, so the code below can count on text
  // without changing the note.
  const refs = (note.refs ?? []).map((card) => ({ ...card, ref: card.ref ?? '', text: card.text ?? '' }));
  const body = note.body?.trim();
  const cards = cardsBeside(body ?? '', refs);
  const crossRefs = crossRefLines(note);
  // Counts all the note's cards, while the list further down prints only those that cardsBeside
  // returns for this body.
  const count =
    refs.length > 0 ? phrase(counted(refs.length, 'scripture referenced', 'scriptures referenced')) : '';
  const tags = labelled(`${phrase('Tags')}: `, note.tags?.join(', '));
  // The empty fallback lets each place name an untitled note in its own way: “Untitled Note” on
  // the page, “note” for the file and “Note” as the title.
  const title = shownTitle({ ...note, title: note.title ?? '', refs }, '');
  const steps = head(phrase('STUDY NOTE'), title || phrase('Untitled Note'), [count, tags], {
    ...META,
    size: 9,
  });
  const links = addressesIn({ refs });
  if (body) {
    // One iterator serves the whole body, and only lines with text take a course from it. In “a”,
    // a blank line and “b”, the blank becomes a space of 17 points and “b” takes the second
    // course. Calling next for blanks as well would shift the courses of later lines.
    const courses = coursesIn(body).values();
    const stepsOf = (line: string) =>
      line.trim() ? noteLine(line, links(line), courses.next().value) : { space: BODY.lineHeight };
    steps.push(...body.split('\n').flatMap(stepsOf), { space: 10 });
  }
  const heading = (text: string): Step[] => [{ space: 4 }, { text, face: 'bold', colour: 'deepRed' }];
  // The remark about an empty note needs all three to be missing: cards to list, a body and
  // cross-references.
  if (cards.length > 0) steps.push(...heading(phrase('SCRIPTURES REFERENCED')));
  else if (!body && crossRefs.length === 0)
    steps.push({ text: phrase('(This note is empty.)'), face: 'italic', colour: 'lightGrey' });
  for (const card of cards) {
    steps.push(
      ...line(shownName(card), { face: 'bold', gap: 2, link: addressOf(card) }),
      ...line(plain(card.text), { ...VERSE, indent: 10, gap: 8 }),
    );
  }
  // The heading is translated before it is put in capitals, so phrase is given the wording in its
  // usual case.
  if (crossRefs.length > 0)
    steps.push(...heading(phrase('Cross-References').toUpperCase()), ...crossRefs.map((text) => ({ text })));
  // Works on a copy and looks only at the names of the note's own members. A new member goes into
  // the file unless it is added to that list.
  const data = Object.fromEntries(Object.entries(note).filter(([name]) => !PRIVATE_MEMBERS.includes(name)));
  return {
    name: title || 'note',
    title: title || 'Note',
    subject: 'Bible Study Notebook',
    footer: 'Ambrel · KJV',
    steps,
    payload: { kind: 'note', data },
  };
}

const BODY = { size: 12, lineHeight: 17, gap: 0 };
/**
 * The indent for one level of a list: an item at depth 0 is set in by 14 points, one at depth 1 by
 * 28.
 */
const HANGING = 14;

/** A line of a note as its preview shows it. */
function noteLine(line: string, link = '', course: Course = {}): Step | Step[] {
  if (isRule(line)) return 'rule';
  const sign = signOf(line);
  // The sign is cut off first, so that its characters aren't read as inline Markdown or printed
  // with the words.
  const runs = inlineMarkdown(withoutBrackets(line.slice(sign.length)));
  const text = runs.map((run) => run.text).join('');
  if (sign.startsWith('#')) {
    // One # gives size 16; two or more give 14, since “###” also starts with “##”.
    const size = sign.startsWith('##') ? 14 : 16;
    // It belongs to what follows: its larger room is above it.
    return [{ space: 5 }, { text, ...BODY, size, lineHeight: 20, face: 'bold', gap: -3 }];
  }
  // A quotation is italic throughout, so it returns before pieces and link are worked out.
  if (sign.startsWith('>')) return { text, ...BODY, face: 'italic', colour: 'verseGrey', indent: HANGING };
  // Where a run is both bold and italic, bold wins, for a Face can be only one of them.
  const face = ({ bold, italic }: (typeof runs)[number]) => (bold ? 'bold' : italic ? 'italic' : 'normal');
  const pieces = runs.map((run): Piece => ({ text: run.text, face: face(run) }));
  // The order of the spreads matters: the course may override the body's style, and an item's sign
  // and indent override both. A numbered item keeps its own number, any other gets a bullet.
  // Pieces are added only where some run isn't in the normal face.
  return {
    text,
    ...BODY,
    ...course,
    link,
    ...(isItem(line) && {
      sign: numberOf(line) ? sign.trim() : '•',
      indent: HANGING * (depthOf(line) + 1),
    }),
    ...(pieces.some((piece) => piece.face !== 'normal') && { pieces }),
  };
}

export function sermonLayout(record: OutlineRecord): Layout {
  const { title, mainText, speaker, theme, date, sections } = record;
  const steps = head('SERMON OUTLINE', title || 'Untitled Sermon', [
    labelled('Text: ', mainText),
    speaker,
    theme,
    date,
  ]);
  // Only sections that are neither introduction nor conclusion raise the count, so an introduction
  // followed by two others gives POINT 1 and POINT 2.
  let points = 0;
  for (const section of sections ?? []) {
    const { kind } = section;
    const label =
      kind === 'intro' ? 'INTRODUCTION' : kind === 'conclusion' ? 'CONCLUSION' : `POINT ${++points}`;
    steps.push(...opening(label, section), ...notes('Exposition', section), ...illustration(section));
  }
  return {
    name: title || 'sermon',
    title: title || 'Sermon',
    subject: 'Sermon Outline',
    footer: 'Quorvel · Builder · KJV',
    steps,
    payload: { kind: 'sermon', data: record },
  };
}

/** What the kinds of sections are called. Any other is its own label, in capitals. */
const KIND_LABELS = new Map([
  ['intro', 'INTRODUCTION'],
  ['icebreaker', 'ICEBREAKER / OPENING'],
  ['teaching', 'TEACHING POINT'],
  ['memory', 'MEMORY VERSE'],
  ['crossref', 'CROSS-REFERENCES'],
  ['leader', 'LEADER NOTES'],
  ['conclusion', 'CLOSING'],
]);

const CLOSING_VERSE = '“Study to shew thyself approved unto God.” — 2 Timothy 2:15';

export function studyLayout(record: OutlineRecord, mode?: string): Layout {
  const { title, mainText, audience, series, teacher, date, sections } = record;
  // Any other mode, or none, gives the leader's edition.
  const isHandout = mode === 'participant';
  const edition = isHandout ? 'Participant Handout' : 'Leader Guide';
  const steps = head(`BIBLE STUDY — ${edition.toUpperCase()}`, title || 'Untitled Study', [
    isHandout ? mainText : labelled('Passage: ', mainText),
    labelled('Audience: ', audience),
    labelled('Series: ', series),
    isHandout ? undefined : labelled('Teacher: ', teacher),
    date,
  ]);
  let points = 0;
  for (const section of sections ?? []) {
    const kind = section.kind ?? '';
    // Skips the section before anything of it is added or counted.
    if (isHandout && kind === 'leader') continue;
    // Both kinds share one count: the sections point, memory and teaching are headed “POINT 1”,
    // “MEMORY VERSE” and “TEACHING POINT 2”.
    const number = kind === 'point' || kind === 'teaching' ? ` ${++points}` : '';
    steps.push(...opening((KIND_LABELS.get(kind) ?? kind.toUpperCase()) + number, section));
    if (kind === 'discussion') steps.push(...questions(section, isHandout));
    // The handout gets blank lines to write on in place of the notes and the illustration.
    if (isHandout) steps.push(...roomForNotes(kind));
    else
      steps.push(
        ...notes(kind === 'leader' ? 'Leader Notes' : 'Teaching Notes', section),
        ...illustration(section),
      );
  }
  if (isHandout) steps.push({ text: CLOSING_VERSE, size: 9, face: 'italic', colour: 'lightGrey' });
  // The edition is part of the name, so the two files of one study differ: “Ruth_participant” and
  // “Ruth_leader”.
  return {
    name: `${title || 'bible_study'}_${mode || 'leader'}`,
    title: title || 'Bible Study',
    subject: `Bible Study ${edition}`,
    footer: `Quorvel · ${edition} · KJV`,
    steps,
    payload: { kind: 'study', data: record },
  };
}

/** What every section begins with: its label and title, its verses and its words. */
function opening(label: string, { title, verses, words }: OutlineSection): Step[] {
  // Parts that are missing drop out with their dashes, and a word with none of the three gets no
  // entry line, though its definition is still set.
  const wordSteps = (words ?? []).flatMap(({ translit, gloss, strong, def }) => [
    ...line([fold(translit), fold(gloss), strong].filter(Boolean).join('  -  '), ENTRY),
    ...line(fold(plain(def)), ASIDE),
  ]);
  return [
    { space: 4 },
    ...line(label, LABEL),
    ...line(title, { size: 14, face: 'bold' }),
    ...group((verses ?? []).flatMap(({ ref, text }) => [...line(ref, ENTRY), ...line(plain(text), VERSE)])),
    ...headed('Word Study', group(wordSteps)),
  ];
}

/**
 * The handout has two blank lines under each question where the leader's edition prints the
 * answer, or nothing if there is none.
 */
function questions(section: OutlineSection, isHandout: boolean): Step[] {
  const blanks = [`Answer: ${'_'.repeat(43)}`, '_'.repeat(44)].map((text) => ({
    text,
    ...BLANK,
    indent: 18,
  }));
  // Numbers come from the place in the list, so a question without words still keeps its number
  // and the later ones don't move up.
  return group(
    (section.questions ?? []).flatMap(({ q, a }, place) => [
      { text: `Q${place + 1}. ${q ?? ''}`, ...ENTRY, gap: 2 },
      ...(isHandout ? blanks : line(a, ASIDE)),
    ]),
  );
}

/**
 * Notes of nothing but spaces are trimmed to an empty text, which gives no step and so no heading
 * either.
 */
function notes(heading: string, section: OutlineSection): Step[] {
  return headed(heading, line(section.notes?.trim(), { lineHeight: 16, gap: 8 }));
}

/**
 * Looks like an aside but starts at the margin: the indent of 18 that ASIDE has from VERSE is set
 * back to 0.
 */
function illustration(section: OutlineSection): Step[] {
  return headed(
    'Illustration',
    line(section.illustration?.trim(), { ...ASIDE, lineHeight: 15, indent: 0, gap: 8 }),
  );
}

/**
 * Only these three kinds get room to write; for any other the list is empty. The second line has
 * the larger gap, which sets it off from the next section.
 */
function roomForNotes(kind: string): Step[] {
  if (!['application', 'interpretation', 'observation'].includes(kind)) return [];
  return headed(
    'Notes:',
    [4, 8].map((gap) => ({ text: '_'.repeat(41), ...BLANK, lineHeight: 16, gap })),
  );
}

/**
 * A heading appears only above content, so callers needn't check whether there is any.
 */
const headed = (heading: string, steps: Step[]): Step[] =>
  steps.length > 0 ? [...line(heading, HEADING), ...steps] : [];
/**
 * Adds its small space only after steps that exist, so an empty group takes up no room and stays
 * empty for headed.
 */
const group = (steps: Step[]): Step[] => (steps.length > 0 ? [...steps, { space: 2 }] : []);
