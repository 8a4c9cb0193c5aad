import { plainTitle } from '../../collab/core/copy-title';
import { dateWriter } from '../../lib/basics/dates';
import { readPassages } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
import { layoutOf } from './contents';
import { forOthers } from './for-others';
import { asStatus, BX_AUDIENCE_LABEL, DEVOTIONAL_PARTS, kindLabel, STATUS_LABELS } from './kinds';
import { isQuoted, type VerseHolder } from './quoted';
import { plainText } from './rich-text/plain';
import { belowHeading, withRefs } from './rich-text/tree';
import { isPlaceName } from './templates';
import type { Doc, RichText, VerseQuote } from './types';

/** A heading and what stands under it. Every export writes the same blocks, in this order of their members. */
export interface Block {
  heading: string;
  /** The end of the heading, which stays as it was typed where headings are put in capitals. */
  named?: string;
  /** The heading only names a place for words. Without any, it isn't written. */
  isPlace?: boolean;
  text?: RichText;
  isPrayer?: boolean;
  bullets?: RichText[];
  /** Review questions. Each keeps its number when one before it is blank. */
  questions?: { number: number; text: RichText }[];
  verses?: VerseQuote[];
}

/** Somebody's words as they stand. A passage, which a tool may have put there, is called as below it. */
const withPassageNamed = (written: string) => (readPassages(written).length > 0 ? phrase(written) : written);

/** What is read by many doesn't say from whose session a copy is. */
export const titleOf = (doc: Doc) => withPassageNamed(plainTitle(doc)) || phrase('Untitled');

/** What stands below the title, in the page's language, but for the labels that are left out: "Status". */
export function headerLines(doc: Doc, ...leftOut: string[]): [label: string, value: string][] {
  const isStudy = doc.type === 'study';
  return Object.entries({
    Text: withPassageNamed(doc.mainText),
    Theme: doc.theme,
    [isStudy ? 'Teacher' : 'Speaker']: doc.speaker,
    Audience: isStudy ? phrase(BX_AUDIENCE_LABEL(doc.audience)) : '',
    Date: dateInWords(doc.date),
    Series: doc.series,
    Status: phrase(STATUS_LABELS[asStatus(doc.status)]),
  })
    .filter(([label, value]) => value && !leftOut.includes(label))
    .map(([label, value]) => [`${phrase(label)}:`, value]);
}

/** The lines that are for readers. Whom it was planned for, and how far it is, concerns its writer. */
export const linesForReaders = (doc: Doc) => headerLines(doc, 'Audience', 'Series', 'Status');

const inWords = /* @__PURE__ */ dateWriter({ dateStyle: 'long', timeZone: 'UTC' });

/** The day as people write it, for what the date field gives. */
const dateInWords = (date: string) => (/^\d{4}-\d\d-\d\d$/.test(date) ? inWords(Date.parse(date)) : date);

const isFilled = (value: RichText) => plainText(value).trim() !== '';
const ifWritten = (heading: string, text: RichText, isPrayer = false): Block[] =>
  plainText(text) ? [{ heading: phrase(heading), text, isPrayer }] : [];
const isWritten = ({ isPlace, text = '', bullets = [], verses = [] }: Block) =>
  !isPlace || isFilled(text) || bullets.length > 0 || verses.length > 0;

/** An added verse stands in the text and in the list below it. A reader needs it once. */
const versesBelow = (holder: VerseHolder) => holder.verses.filter((verse) => !isQuoted(holder, verse));

export function blocksOf(doc: Doc): Block[] {
  return partsOf(forOthers(doc))
    .filter(isWritten)
    .map(({ text, bullets, verses, ...block }) => ({
      ...block,
      text: text && withRefs(belowHeading(text), phrase),
      bullets: bullets?.map((bullet) => withRefs(bullet, phrase)),
      verses: verses?.map(({ ref, txt }) => ({ ref: phrase(ref), txt })),
    }));
}

function partsOf(doc: Doc): Block[] {
  switch (layoutOf(doc)) {
    case 'sections':
      return doc.sections.map((section) => ({
        heading: section.title || phrase(kindLabel(section.kind)),
        isPlace: isPlaceName(section.title),
        text: section.notes,
        verses: versesBelow(section),
      }));
    case 'quickpoints':
      return [
        ...(doc.preachingTitle ? [{ heading: phrase('Preaching Title: '), named: doc.preachingTitle }] : []),
        ...doc.quickPoints.map((point, index) => ({
          heading: `${phrase('Point')} ${index + 1}${point.title && `: ${point.title}`}`,
          isPlace: isPlaceName(point.title),
          bullets: point.bullets.filter(isFilled),
          verses: versesBelow(point),
        })),
      ];
    case 'devotional': {
      const { openingThought, keyVerse, deeperLook, personalChallenge, prayer } = doc.devotional;
      return [
        ...ifWritten(DEVOTIONAL_PARTS.openingThought, openingThought),
        ...(keyVerse.ref ? [{ heading: phrase(DEVOTIONAL_PARTS.keyVerse), verses: [keyVerse] }] : []),
        ...ifWritten(DEVOTIONAL_PARTS.deeperLook, deeperLook),
        ...ifWritten(DEVOTIONAL_PARTS.personalChallenge, personalChallenge),
        ...ifWritten(DEVOTIONAL_PARTS.prayer, prayer, true),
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
          heading: `${index + 1}. ${point.title || phrase('Teaching Point')}`,
          isPlace: isPlaceName(point.title),
          text: plainText(point.body) && point.body,
          verses: versesBelow(point),
        })),
        ...ifWritten('Conclusion', conclusion),
        ...(questions.length > 0 ? [{ heading: phrase('Review Questions'), questions }] : []),
      ];
    }
  }
}
