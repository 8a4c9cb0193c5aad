import { unescaped } from '../../lib/links/resource';
/** An entry of an answer's timeline. */
export interface TimelineItem {
  date?: string;
  text: string;
}

/** A picture that an answer names. */
export interface VisualRef {
  /** Its title in the media commons, "File:…", or a bare name. */
  file?: string;
  caption: string;
  license: string;
}

const TIMELINE = 'Historical Timeline';
const VISUALS = 'Visual References';
const PUBLIC_DOMAIN = 'Public domain';

/** The answer without the two sections that get panels of their own. */
export function stripManagedSections(markdown: string): string {
  const section = (title: string) =>
    new RegExp(String.raw`(?:^|\n)(?:#{1,3}\s*|\*\*)${title}.*?(?=\n#{1,3}\s|\n\*\*[a-z]|$)`, 'is');
  return markdown.replace(section(TIMELINE), '').replace(section(VISUALS), '');
}

/** The lines from the first that names the section to the next heading. */
function linesOf(markdown: string, title: string): string[] {
  const names = (line: string) => line.toLowerCase().includes(title.toLowerCase());
  const lines = markdown.split('\n').map((line) => line.trim());
  // Where the section has a head, a mention of it in the prose before doesn't begin it.
  const head = lines.findIndex((line) => /^(?:#|\*\*)/.test(line) && names(line));
  const start = head < 0 ? lines.findIndex(names) : head;
  const rest = start < 0 ? [] : lines.slice(start).filter((line) => !names(line));
  const end = rest.findIndex((line) => /^#{1,3}\s/.test(line));
  return end < 0 ? rest : rest.slice(0, end);
}

const DATED = /^(c\.?\s*\d[\d\s,.–\-abc]*(?:AD|BC)?)\s*[—:-]\s*(.+)/i;

export function extractTimeline(markdown: string): TimelineItem[] {
  return linesOf(markdown, TIMELINE).flatMap((line) => {
    const item = /^(?:[-*]\s+|\d+\.\s*)(.+)/.exec(line)?.[1];
    if (!item) return [];
    const [, date, text = item] = DATED.exec(item) ?? [];
    return date ? { date: date.trim(), text } : { text };
  });
}

/** The pictures that an answer names. `commonsHost` is the host in the links to a picture's page. */
export function extractVisualRefs(markdown: string, commonsHost: string): VisualRef[] {
  const filePage = new RegExp(
    String.raw`https?://${commonsHost.replaceAll('.', '\\.')}/wiki/(File:[^\s)\]]+)`,
    'i',
  );
  return linesOf(markdown, VISUALS).flatMap((line): VisualRef | [] => {
    const [, name, caption = '', license = ''] =
      /^(?:-\s*)?FILE:\s*([^|]+)\|([^|]*)\|?(.*)/i.exec(line) ?? [];
    if (name) return { file: name.trim(), caption: caption.trim(), license: license.trim() || PUBLIC_DOMAIN };

    const file = filePage.exec(line)?.[1];
    const described = describedBy(line);
    if (file) return { ...described, file, caption: described.caption || nameOf(file) };
    return /^[-*]\s/.test(line) && described.caption ? described : [];
  });
}

/** The caption and the licence that a line gives beside its addresses. */
function describedBy(line: string): VisualRef {
  const words = line.replace(/https?:\/\/[^\s)]+/gi, '');
  const [note = '', license = PUBLIC_DOMAIN] =
    /\(([^()]*(?:domain|commons|\bCC(?![a-z])|creative)[^()]*)\)/i.exec(words) ?? [];
  const caption = words
    .replace(note, '')
    .replace(/^[-*]\s*|\[[^\]]*\]|\(\s*\)/g, '')
    .replace(/^[\s:—–-]+|[\s:—–-]+$/g, '');
  return { caption, license: license.trim() };
}

const nameOf = (file: string) => unescaped(file.slice('File:'.length).replaceAll('_', ' '));
