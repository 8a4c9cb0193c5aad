import { phrase } from '../../../lib/page/translate';

/** Says that somebody has taken back what others could read. */
export const noLongerShared = (ownerName: string, title: string): string =>
  phrase`${ownerName} no longer shares “${title || phrase('Untitled')}”.`;
