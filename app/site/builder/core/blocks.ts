import { layoutOf } from './contents';
import { asStatus, BX_AUDIENCE_LABEL, kindLabel, STATUS_LABELS } from './kinds';
import { isQuoted, type VerseHolder } from './quoted';
import { plainText } from './rich-text/plain';
import { withoutEmptyItems } from './rich-text/tree';
import type { Doc, RichText, VerseQuote } from './types';

/** A heading and what stands under it. Every export writes the same blocks, in this order of their members. */
export interface Block {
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
const ifWritten = (heading: string, text: RichText, isPrayer = false): Block[] =>
  plainText(text) ? [{ heading, text, isPrayer }] : [];

/** An added verse stands in the text and in the list below it. A reader needs it once. */
const versesBelow = (holder: VerseHolder) => holder.verses.filter((verse) => !isQuoted(holder, verse));

export function blocksOf(doc: Doc): Block[] {
  return writtenIn(doc).map((block) =>
    block.text ? { ...block, text: withoutEmptyItems(block.text) } : block,
  );
}

function writtenIn(doc: Doc): Block[] {
  switch (layoutOf(doc)) {
    case 'sections':
      return doc.sections.map((section) => ({
        heading: section.title || kindLabel(section.kind),
        text: section.notes,
        verses: versesBelow(section),
      }));
    case 'quickpoints':
      return [
        ...(doc.preachingTitle ? [{ heading: 'Preaching Title: ', named: doc.preachingTitle }] : []),
        ...doc.quickPoints.map((point, index) => ({
          heading: `Point ${index + 1}${point.title && `: ${point.title}`}`,
          bullets: point.bullets.filter(isFilled),
          verses: versesBelow(point),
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
      const questions = reviewQuestions
        .map((text, index) => ({ number: index + 1, text }))
        .filter(({ text }) => isFilled(text));
      return [
        ...ifWritten('Introduction', introduction),
        ...points.map((point, index) => ({
          heading: `${index + 1}. ${point.title || 'Teaching Point'}`,
          text: plainText(point.body) && point.body,
          verses: versesBelow(point),
        })),
        ...ifWritten('Conclusion', conclusion),
        ...(questions.length > 0 ? [{ heading: 'Review Questions', questions }] : []),
      ];
    }
  }
}
