import { type Layout, layoutOf } from '../../builder/core/contents';
import { forOthers } from '../../builder/core/for-others';
import { DEVOTIONAL_PARTS } from '../../builder/core/kinds';
import { readDoc } from '../../builder/core/normalise';
import { paragraph, parseInitialContent } from '../../builder/core/rich-text/tree';
import { shownParts } from '../../builder/core/shown-parts';
import type { Doc, RichText, VerseQuote } from '../../builder/core/types';
import type { Study, StudyItem } from '../../journey/core/studies';
import { kindOfItem, linkFor } from '../../journey/core/study-items';
import { inFull } from '../../lib/bible/references';
import { isEverybodys, linkOf, parseLink, readerLink } from '../../lib/links/resource';
import { plainTitle } from '../core/copy-title';
import type { NoteSnapshot } from '../core/notes-to-read';
import type { CollabResource } from '../core/rows';

/** One section of a shared document, as all pages of the session know it. */
export interface SectionSnapshot {
  id: string;
  type: string;
  title: string;
  notes: RichText;
  verses: { ref: string; text: string }[];
}

/** What a shared row holds of the thing itself, so that the others can read what isn't theirs. */
export type Snapshot = DocSnapshot | NoteSnapshot | StudySnapshot;

export interface DocSnapshot extends ReturnType<typeof shownParts> {
  /** What it is called, without what an earlier session has added to that. */
  title: string;
  /** In another style than sections, its parts are here as well: all that an earlier Quorvel knows. */
  sections: SectionSnapshot[];
}

export interface StudySnapshot {
  title: string;
  description: string;
  color: string;
  tags: string[];
  /**
   * The link is empty where only the owner has the thing. What that is, its kind and source tell; by its id, it is known where it
   * was brought, too.
   */
  items: { id: string; label: string; note: string; link: string; kind: string; source: string }[];
}

/** What all members write in are always the document's sections. To be read, it is given as it shows itself. */
export function snapshotOfDoc(stored: object, mode: CollabResource['share_mode']): DocSnapshot {
  // What all write in has the words of the owner's own copy, links included.
  const doc = mode === 'collaborate' ? readDoc(stored) : forOthers(readDoc(stored));
  const sections = shownAs(mode === 'collaborate' ? 'sections' : layoutOf(doc), doc);
  return { ...shownParts(doc), title: plainTitle(doc), sections };
}

function shownAs(layout: Layout, doc: Doc): SectionSnapshot[] {
  const { sections, quickPoints, devotional, teachingOutline: outline } = doc;
  switch (layout) {
    case 'sections':
      return sections.map(({ id, kind, title, notes, verses }) => section(id, title, notes, verses, kind));
    case 'quickpoints':
      return quickPoints.map(({ id, title, bullets, verses }) =>
        section(id, title, asList('bulletList', bullets), verses),
      );
    case 'devotional':
      return Object.entries(DEVOTIONAL_PARTS).map(([name, title]) =>
        name === 'keyVerse'
          ? section(name, title, '', [devotional.keyVerse])
          : section(name, title, devotional[name as 'prayer']),
      );
    case 'teaching':
      return [
        section('introduction', 'Introduction', outline.introduction),
        ...outline.points.map(({ id, title, body, verses }) => section(id, title, body, verses)),
        section('conclusion', 'Conclusion', outline.conclusion),
        section('reviewQuestions', 'Review Questions', asList('orderedList', outline.reviewQuestions)),
      ];
  }
}

function section(id: string, title: string, notes: RichText, verses: VerseQuote[] = [], type = '') {
  return { id, type, title, notes, verses: verses.map(({ ref, txt }) => ({ ref, text: txt })) };
}

function asList(type: 'bulletList' | 'orderedList', texts: RichText[]): RichText {
  const items = texts.filter(Boolean).map((text) => ({
    type: 'listItem',
    content: parseInitialContent(text).content ?? [paragraph()],
  }));
  return items.length > 0 ? JSON.stringify({ type: 'doc', content: [{ type, content: items }] }) : '';
}

export function snapshotOfStudy(study: Study & Pick<Doc, 'copyOf'>): StudySnapshot {
  const { description, color, tags, items } = study;
  return {
    title: plainTitle(study),
    description,
    color,
    tags,
    items: items.map((item) => ({
      id: parseLink(linkFor(item)).resource.id,
      label: item.label || item.ref || '',
      note: item.note,
      link: linkForAll(item),
      kind: kindOfItem(item),
      source: item.source ?? '',
    })),
  };
}

function linkForAll(item: StudyItem): string {
  const { tool, resource } = parseLink(linkFor(item));
  // The reader's own addresses have a verse by the key of its book.
  if (tool === 'read') return readerLink(inFull(item.ref || item.canonical || ''));
  return isEverybodys(resource) ? linkOf(resource) : '';
}
