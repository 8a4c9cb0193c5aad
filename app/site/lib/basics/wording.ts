import { cut } from './values';

/** "verse" for one, "verses" for any other number. */
export function nounFor(count: number, singular: string, plural = `${singular}s`): string {
  return count === 1 ? singular : plural;
}

/** "1 verse", "6,521 verses". */
export function counted(count: number, singular: string, plural?: string): string {
  return `${count.toLocaleString()} ${nounFor(count, singular, plural)}`;
}

/** As `counted`, without separators in the number: "1200 words". */
export function countOf(count: number, noun: string): string {
  return `${count} ${nounFor(count, noun)}`;
}

/** A count in a badge, which has room for two digits. */
export function badgeCount(count: number): string {
  return count > 99 ? '99+' : String(count);
}

export function countWords(text: string): number {
  return text.match(/\S+/g)?.length ?? 0;
}

export function capitalised(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** The parts that are there, with a dot between them. */
export function dotted(...parts: (string | number | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}

/** A text with single spaces, and none at its ends. */
export function oneLine(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}

/** A text as it is, or `kept` characters of it and a "…" where it is longer than `most`. */
export function withEllipsis(text: string, most: number, kept = most): string {
  return text.length > most ? `${cut(text, kept)}…` : text;
}

/** A text as it is, or the whole words of it for which there is room, and a "…". */
export function inWholeWords(text: string, most: number): string {
  if (text.length <= most) return text;
  const beginning = cut(text, most - 2);
  const words = beginning.replace(/\s+\S*$/, '');
  return words === beginning ? cut(text, most) : `${words} …`;
}

/** The beginning of a list of references, in whole ones. Cut anywhere else, "John 3:16" would be "John 3:1". */
export function inWholePassages(refs: string, most: number): string {
  return refs.length > most ? cut(refs, most).replace(/\s*[;,][^;,]*$/, '') : refs;
}

/** Turns straight quotes and apostrophes into those of print, for prose in the book face. */
export function typeset(text: string): string {
  return text.replace(/(?<=^|[\s([—])'/g, '‘').replaceAll("'", '’');
}

/** The first letters of a name's first two words; "?" for no name. */
export function initialsOf(name: string): string {
  const words = name.match(/\S+/g)?.slice(0, 2) ?? ['?'];
  return words.map(([letter = '']) => letter.toUpperCase()).join('');
}

/** "Grace & Truth" is "grace-truth". Stored ids are made of it, so its form has to stay. */
export function slugOf(text: string): string {
  const words = text.toLowerCase().replace(/[^a-z0-9]+/g, '-');
  return words.replace(/^-|-$/g, '').slice(0, 60);
}

/** A name within a notice. A claim or a question would run on into what is said of it. */
export const nameWithin = (name: string): string => (/[.!?]$/.test(name) ? `“${name}”` : name);
