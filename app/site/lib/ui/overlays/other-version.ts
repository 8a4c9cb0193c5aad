import { phrase } from '../../page/translate';
import { showNotice } from './notice';

/**
 * What became of the version that gave way: it stands apart, and has been joined with the other one where it could be. 'taken
 * out' is one that stood here, and some words of which stand only there now.
 */
export type Fate = 'set aside' | 'joined' | 'joined in part' | 'taken out';

const LONG_NOTICE_MS = 8000;

/** Tells that something was changed on two devices, and `where` its writer finds what gave way. */
export function tellOfOtherVersion(title: string, fate: Fate, where: string): void {
  const place = phrase(where);
  const news = {
    'set aside': () => phrase`“${title}” was updated from another device. The other version is ${place}.`,
    joined: () => phrase`“${title}” was updated from another device, and keeps what you wrote here.`,
    'joined in part': () =>
      phrase`“${title}” was updated from another device. One text was changed in both places: the other version is ${place}.`,
    'taken out': () =>
      phrase`“${title}” was updated from another device, and some words that stood here were taken out. The earlier version is ${place}.`,
  };
  showNotice(news[fate](), LONG_NOTICE_MS);
}
