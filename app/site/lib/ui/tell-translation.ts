import { otherTranslationIn } from '../bible/spoken';
import { phrase } from '../page/translate';
import { toastFailure } from './overlays/notice';

/** Says so where somebody has asked for a passage in another translation than it came in. */
export function tellOtherTranslation(typed: string): void {
  const name = otherTranslationIn(typed);
  if (name) toastFailure(phrase`There is no ${name} here. These are the words of the King James Version.`);
}
