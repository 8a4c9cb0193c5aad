/*
 * Turns a document into a list of blocks, so that what writes them need not know in which layout
 * the document was made. The layout picks one branch of blocksOf, which reads its own part of the
 * document and gives headings with text, bullets, questions or verses. The title and the header
 * lines are made apart from the blocks. Nothing is escaped here: a format that has signs of its
 * own must do that as it writes.
 */
import { layoutOf } from '../core/contents';
import { asStatus, BX_AUDIENCE_LABEL, kindLabel, STATUS_LABELS } from '../core/kinds';
import { plainText } from '../core/rich-text/plain';
import type { Doc, RichText, VerseQuote } from '../core/types';

/** A heading and what stands under it. Every export writes the same blocks, in this order of their members. */
export interface Block {
  /**
   * For a preaching title this ends in a colon and a space, because `named` follows it directly.
   */
  heading: string;
  /** The end of the heading, which stays as it was typed where headings are put in capitals. */
  named?: string;
  text?: RichText;
  isPrayer?: boolean;
  bullets?: RichText[];
  /** Review questions. Each keeps its number when one before it is blank. */
  questions?: { number: number; text: RichText }[];
  verses?: VerseQuote[];
}

export const titleOf = ({ title }: Doc) => title || 'Untitled';

/**
 * The lines keep the order in which they are written here, and one without a value drops out. A
 * sermon's audience is set to an empty string for that reason.
 */
export function headerLines(doc: Doc): [label: string, value: string][] {
  const isStudy = doc.type === 'study';
  return Object.entries({
    'Text:': doc.mainText,
    'Theme:': doc.theme,
    [isStudy ? 'Teacher:' : 'Speaker:']: doc.speaker,
    'Audience:': isStudy ? BX_AUDIENCE_LABEL(doc.audience) : '',
    'Date:': doc.date,
    'Series:': doc.series,
    'Status:': STATUS_LABELS[asStatus(doc.status)],
  }).filter(([, value]) => value);
}

const isFilled = (value: RichText) => plainText(value).trim() !== '';
/**
 * Gives a list of one block or of none, so that a caller can spread it and a blank part leaves no
 * heading behind.
 */
const ifWritten = (heading: string, text: RichText, isPrayer = false): Block[] =>
  plainText(text) ? [{ heading, text, isPrayer }] : [];

export function blocksOf(doc: Doc): Block[] {
  switch (layoutOf(doc)) {
    case 'sections':
      return doc.sections.map(({ title, kind, notes, verses }) => ({
        heading: title || kindLabel(kind),
        text: notes,
        verses,
      }));
    // Points are numbered by their place, and an empty title adds nothing: the second point
    // without one is headed "Point 2".
    case 'quickpoints':
      return [
        ...(doc.preachingTitle ? [{ heading: 'Preaching Title: ', named: doc.preachingTitle }] : []),
        ...doc.quickPoints.map(({ title, bullets, verses }, index) => ({
          heading: `Point ${index + 1}${title && `: ${title}`}`,
          bullets: bullets.filter(isFilled),
          verses,
        })),
      ];
    case 'devotional': {
      const { openingThought, keyVerse, deeperLook, personalChallenge, prayer } = doc.devotional;
      return [
        ...ifWritten('Opening Thought', openingThought),
        ...(keyVerse.ref ? [{ heading: 'Key Verse', verses: [keyVerse] }] : []),
        ...ifWritten('Deeper Look', deeperLook),
        ...ifWritten('Personal Challenge', personalChallenge),
        ...ifWritten('Prayer', prayer, true),
      ];
    }
    case 'teaching': {
      const { introduction, points, conclusion, reviewQuestions } = doc.teachingOutline;
      // The numbers are given before the blank questions go: of "Who?", a blank and "Why?", the
      // last keeps number 3.
      const questions = reviewQuestions
        .map((text, index) => ({ number: index + 1, text }))
        .filter(({ text }) => isFilled(text));
      return [
        ...ifWritten('Introduction', introduction),
        ...points.map(({ title, body, verses }, index) => ({
          heading: `${index + 1}. ${title || 'Teaching Point'}`,
          text: plainText(body) && body,
          verses,
        })),
        ...ifWritten('Conclusion', conclusion),
        ...(questions.length > 0 ? [{ heading: 'Review Questions', questions }] : []),
      ];
    }
  }
}
