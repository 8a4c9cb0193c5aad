import type { ArchiveParts } from '../archive';
import { sameJson } from '../json';
import type { Contents } from './contents';

/** The versions of a record that was changed in the account, and perhaps here, too. */
export interface Meeting {
  own: unknown;
  received: unknown;
  present: unknown;
  /** What both began from, if that is known. */
  base: unknown;
}

/** Tells the store of all records that have met the account's, each version once: a part may have to be written again. */
export function createMeetings<T>({ onMet }: ArchiveParts<T>, { valueWith }: Contents<T>) {
  const told = new Map<string, unknown>();
  return (meetings: Map<string, Meeting>): void => {
    const news = [...meetings].filter(([id, { received }]) => !sameJson(received, told.get(id)));
    if (news.length === 0) return;
    for (const [id, { received }] of news) told.set(id, received);
    const allOf = (version: keyof Meeting) =>
      valueWith(new Map(news.flatMap(([id, meeting]) => (meeting[version] ? [[id, meeting[version]]] : []))));
    onMet?.(allOf('own'), allOf('present'), { base: allOf('base'), received: allOf('received') });
  };
}
