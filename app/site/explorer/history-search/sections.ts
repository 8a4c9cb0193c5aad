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

export interface AnswerParts {
  /** What stands in the card's body. */
  text: string;
  timeline: TimelineItem[];
  pictures: VisualRef[];
}

/**
 * Takes the entries of two sections out of an answer, to stand in panels of their own. `commonsHost` is the host in the links
 * to a picture's page.
 */
export function readAnswer(markdown: string, commonsHost: string): AnswerParts {
  const [withoutTimeline, timeline] = takeEntries(markdown, TIMELINE, timelineItem);
  const [text, pictures] = takeEntries(withoutTimeline, VISUALS, visualRefReader(commonsHost));
  return { text, timeline, pictures };
}

const NEXT_HEAD = /^\s*(?:#{1,3}\s|\*\*[a-z])/i;

/** The entries from the line that names a section to the next head, and the text without them. All else stays in it. */
function takeEntries<Entry>(
  markdown: string,
  title: string,
  read: (line: string) => Entry | undefined,
): [rest: string, entries: Entry[]] {
  const lines = markdown.split('\n');
  const names = (line: string) => line.toLowerCase().includes(title.toLowerCase());
  // Where the section has a head, a mention of it in the prose before doesn't begin it.
  const isHead = new RegExp(String.raw`^\s*(?:#.*|\*\*[^*]*)${title}`, 'i');
  const head = lines.findIndex((line) => isHead.test(line));
  const start = (head < 0 ? lines.findIndex(names) : head) + 1;
  if (start === 0) return [markdown, []];
  const end = lines.findIndex((line, index) => index >= start && NEXT_HEAD.test(line) && !names(line));
  const entries: Entry[] = [];
  const rest = lines.filter((line, index) => {
    if (index < start || (end > 0 && index >= end) || names(line)) return index !== head;
    const entry = read(line.trim());
    if (entry) entries.push(entry);
    return !entry;
  });
  // A list that the prose announces stays under its announcement, too.
  return [head < 0 || entries.length === 0 ? markdown : rest.join('\n'), entries];
}

const DATED = /^(c\.?\s*\d[\d\s,.–\-abc]*(?:AD|BC)?)\s*[—:-]\s*(.+)/i;

function timelineItem(line: string): TimelineItem | undefined {
  const item = /^(?:[-*]\s+|\d+\.\s*)(.+)/.exec(line)?.[1];
  if (!item) return undefined;
  const [, date, text = item] = DATED.exec(item) ?? [];
  return date ? { date: date.trim(), text } : { text };
}

function visualRefReader(commonsHost: string): (line: string) => VisualRef | undefined {
  const filePage = new RegExp(
    String.raw`https?://${commonsHost.replaceAll('.', '\\.')}/wiki/(File:[^\s)\]]+)`,
    'i',
  );
  return (line) => {
    const [, name, caption = '', license = ''] =
      /^(?:-\s*)?FILE:\s*([^|]+)\|([^|]*)\|?(.*)/i.exec(line) ?? [];
    if (name) return { file: name.trim(), caption: caption.trim(), license: license.trim() || PUBLIC_DOMAIN };

    const file = filePage.exec(line)?.[1];
    const described = describedBy(line);
    if (file) return { ...described, file, caption: described.caption || nameOf(file) };
    return /^[-*]\s/.test(line) && described.caption ? described : undefined;
  };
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
