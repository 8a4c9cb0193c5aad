import { phrase } from '../../lib/page/translate';
import { BX_DEFAULT_SECTIONS } from './kinds';
import { normDoc, readDoc, uid } from './normalise';
import { linesOfNote } from './rich-text/from-note';
import { blocksOf } from './rich-text/lines';
import { paragraph, withBlocks } from './rich-text/tree';
import { findTemplate, isBlank } from './templates';
import { section, type TemplateSection } from './templates/parts';
import type { Doc, DocSection, DocType } from './types';

/** A document that isn't stored yet. A template decides its type, and speaks the page's language. */
export function newDoc(type: DocType = 'sermon', templateId?: string): Doc {
  const template = findTemplate(templateId);
  if (!template) return normDoc({ type, sections: BX_DEFAULT_SECTIONS(type).map(inPageLanguage) });
  const { name, audience, sections } = template;
  return readDoc({
    type: template.type,
    title: isBlank(template) ? '' : phrase(name),
    audience,
    sections: sections.map(inPageLanguage),
  });
}

const inPageLanguage = ({ kind, title, notes }: TemplateSection): TemplateSection =>
  section(kind, phrase(title), notes && textOfTemplate(notes));

/**
 * What a template tells the writer. Each line and each point is one by itself, so that it can go without the others. Below them,
 * the writer's own words have a line; a scaffold already has places for them.
 */
function textOfTemplate(notes: string): string {
  const lines = notes.split('\n').map((line) => phrase(line));
  const parts = lines.join('\n').split(/\n(?!• )/);
  const blocks = parts.flatMap((part) => blocksOf(linesOfNote(part)));
  return withBlocks('', notes.endsWith(':') ? blocks : [...blocks, paragraph()]);
}

export function copyOfDoc(doc: Doc): Doc {
  const now = Date.now();
  const title = `${doc.title || 'Untitled'} (copy)`;
  return {
    ...structuredClone(doc),
    id: uid(),
    title,
    sections: doc.sections.map(copyOfSection),
    created: now,
    updated: now,
    live: undefined,
    madeOf: undefined,
    madeFor: undefined,
  };
}

export function copyOfSection(section: DocSection): DocSection {
  const verses = section.verses.map(({ ref, txt }) => ({ uid: uid(), ref, txt }));
  return { ...structuredClone(section), id: uid(), verses };
}

/** A document that begins as one section of another. */
export function branchOf({ type, mainText, theme, speaker, series }: Doc, section: DocSection): Doc {
  return normDoc({
    type,
    title: section.title,
    mainText,
    theme,
    speaker,
    series,
    sections: [copyOfSection(section)],
  });
}
