export type Direction = 'ltr' | 'rtl';

const WORDS = /[\p{L}\p{M}]+/gu;
const FROM_THE_RIGHT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/**
 * The direction in which a text runs: that of its first letter, so that no quotation turns a line that is being written. Only
 * where a Hebrew word is explained in English is it that of most words. Undefined where there are none.
 */
export function directionOf(text: string): Direction | undefined {
  const [first = ''] = /\p{L}/u.exec(text) ?? [];
  if (!FROM_THE_RIGHT.test(first)) return first ? 'ltr' : undefined;
  const words = text.match(WORDS) ?? [];
  const fromTheRight = words.filter((word) => FROM_THE_RIGHT.test(word)).length;
  return fromTheRight * 2 > words.length ? 'rtl' : 'ltr';
}

/**
 * The one direction in which a plain field, or paragraph, is to show a text. Undefined where each line shall go by its first
 * letter, which is all that these know of lines, and right for more of them.
 */
export function directionOfField(text: string): Direction | undefined {
  if (!FROM_THE_RIGHT.test(text)) return undefined;
  const lines = text.split('\n').flatMap((line) => {
    const first = /\p{L}/u.exec(line)?.[0];
    return first ? { begins: directionOf(first), runs: directionOf(line) } : [];
  });
  const misled = lines.filter(({ begins, runs }) => begins !== runs).length;
  const turned = lines.filter(({ runs }) => runs === 'rtl').length;
  if (Math.min(turned, lines.length - turned) >= misled) return undefined;
  return turned * 2 > lines.length ? 'rtl' : 'ltr';
}
