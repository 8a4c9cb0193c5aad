import { randomTail } from '../../lib/store/record-id';
import { isRecord, recordIn } from '../../lib/store/storage';
import { asStatus, BX_DEFAULT_SECTIONS } from './kinds';
import type {
  DevotionalEntry,
  Doc,
  DocSection,
  DocType,
  QuickPoint,
  TeachingOutline,
  TeachingPoint,
  VerseQuote,
} from './types';

/** A new id: "d" for documents, sections and verses, "p" for quick points, "tp" for teaching points, "s" for snapshots. */
export function uid(prefix: 'd' | 'p' | 'tp' | 's' = 'd'): string {
  return `${prefix}_${randomTail(8)}_${Date.now().toString(36)}`;
}

/** A document of one's own, made of one that was stored or received, which stays as it is. */
export function readDoc(found: unknown): Doc {
  return normDoc(copyOf(found));
}

/** A copy that shares the texts: they are nearly all of a document, and `structuredClone` would copy them. */
export function copyOf(found: unknown): unknown {
  if (Array.isArray(found)) return found.map(copyOf);
  if (!isRecord(found)) return found;
  const copy = { ...found };
  for (const name of Object.keys(copy)) if (typeof copy[name] === 'object') copy[name] = copyOf(copy[name]);
  return copy;
}

/** Fills in whatever a document lacks, in place. Members that it doesn't know stay. */
export function normDoc(found?: unknown): Doc {
  const doc = recordIn(found);
  const type: DocType = doc.type === 'study' ? 'study' : 'sermon';
  // An empty list is one whose sections the user has deleted.
  const sections = Array.isArray(doc.sections) ? doc.sections : BX_DEFAULT_SECTIONS(type);
  if (type === 'sermon') delete doc.audience;
  return Object.assign(doc, {
    id: textOf(doc.id) || uid(),
    type,
    title: textOf(doc.title),
    theme: textOf(doc.theme),
    mainText: textOf(doc.mainText),
    speaker: textOf(doc.speaker) || textOf(doc.teacher),
    date: textOf(doc.date),
    series: textOf(doc.series),
    tags: textsOf(doc.tags, []),
    status: asStatus(doc.status),
    ...(type === 'study' && { audience: textOf(doc.audience) || 'personal' }),
    writingStyle: textOf(doc.writingStyle) || defaultStyle(type),
    quickPoints: withOwnIds(recordsOf(doc.quickPoints).map(normQuickPoint), 'p'),
    preachingTitle: textOf(doc.preachingTitle),
    teachingOutline: normTeachingOutline(doc.teachingOutline),
    devotional: normDevotional(doc.devotional),
    sections: withOwnIds(
      sections.map((section) => normSection(section, type)),
      'd',
    ),
    created: timeOf(doc.created),
    updated: timeOf(doc.updated),
  });
}

export function defaultStyle(type: DocType): string {
  return type === 'study' ? 'soap' : 'standard';
}

export function normSection(found?: unknown, type?: DocType): DocSection {
  const section = recordIn(found);
  return Object.assign(section, {
    id: textOf(section.id) || uid(),
    kind: textOf(section.kind) || (type === 'study' ? 'observation' : 'point'),
    title: textOf(section.title),
    notes: textOf(section.notes),
    verses: recordsOf(section.verses).map((verse) => ({
      uid: textOf(verse.uid) || uid(),
      ...normQuote(verse),
    })),
  });
}

export function normQuickPoint({ id, title, bullets, verses }: Record<string, unknown> = {}): QuickPoint {
  return {
    id: textOf(id) || uid('p'),
    title: textOf(title),
    bullets: textsOf(bullets, ['']),
    verses: recordsOf(verses).map(normQuote),
  };
}

export function normTeachingPoint({ id, title, body, verses }: Record<string, unknown> = {}): TeachingPoint {
  return {
    id: textOf(id) || uid('tp'),
    title: textOf(title),
    body: textOf(body),
    verses: recordsOf(verses).map(normQuote),
  };
}

export function normTeachingOutline(found: unknown): TeachingOutline {
  const outline = recordIn(found);
  return Object.assign(outline, {
    introduction: textOf(outline.introduction),
    conclusion: textOf(outline.conclusion),
    reviewQuestions: textsOf(outline.reviewQuestions, ['']),
    points: withOwnIds(recordsOf(outline.points).map(normTeachingPoint), 'tp'),
  });
}

export function normDevotional(found: unknown): DevotionalEntry {
  const entry = recordIn(found);
  return Object.assign(entry, {
    openingThought: textOf(entry.openingThought),
    deeperLook: textOf(entry.deeperLook),
    personalChallenge: textOf(entry.personalChallenge),
    prayer: textOf(entry.prayer),
    keyVerse: normQuote(recordIn(entry.keyVerse)),
  });
}

function normQuote({ ref, txt }: Record<string, unknown>): VerseQuote {
  return { ref: textOf(ref), txt: textOf(txt) };
}

/** Gives parts that share an id new ones: otherwise the second could be neither shown nor deleted by itself. */
function withOwnIds<Part extends { id: string }>(parts: Part[], prefix: 'd' | 'p' | 'tp'): Part[] {
  const taken = new Set<string>();
  for (const part of parts) {
    if (taken.has(part.id)) part.id = uid(prefix);
    taken.add(part.id);
  }
  return parts;
}

export function textOf(found: unknown): string {
  return typeof found === 'string' || typeof found === 'number' ? String(found) : '';
}

export function recordsOf(found: unknown): Record<string, unknown>[] {
  return Array.isArray(found) ? found.filter(isRecord) : [];
}

const textsOf = (found: unknown, otherwise: string[]) =>
  Array.isArray(found) ? found.map(textOf) : otherwise;
const timeOf = (found: unknown) => (typeof found === 'number' && found) || Date.now();
