import type { ArchiveParts } from '../archive';
import type { Contents } from './contents';

/** The versions of a record that was changed here and in the account. */
export interface Meeting {
  own: unknown;
  received: unknown;
  present: unknown;
  /** What both began from, if that is known. */
  base: unknown;
}

/** Collects the records that have met the account's, until the store can be told of all together. */
export function createMeetings<T>({ onMet }: ArchiveParts<T>, { valueWith }: Contents<T>) {
  let met = new Map<string, Meeting>();
  return {
    add(meetings: Map<string, Meeting>): void {
      if (onMet) met = new Map([...met, ...meetings]);
    },
    tell(): void {
      const told = [...met];
      met = new Map();
      if (told.length === 0) return;
      const allOf = (version: keyof Meeting) =>
        valueWith(
          new Map(told.flatMap(([id, meeting]) => (meeting[version] ? [[id, meeting[version]]] : []))),
        );
      onMet?.(allOf('own'), allOf('present'), { base: allOf('base'), received: allOf('received') });
    },
  };
}
