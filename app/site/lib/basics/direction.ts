export type Direction = 'ltr' | 'rtl';

const WORDS = /[\p{L}\p{M}]+/gu;
const FROM_THE_RIGHT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/**
 * The direction in which a text runs: that of most of its words. So an English sentence may begin with a Hebrew word, and
 * a Hebrew one end with "(Isaiah 9:6)". Undefined where there are no words.
 */
export function directionOf(text: string): Direction | undefined {
  if (!FROM_THE_RIGHT.test(text)) return /\p{L}/u.test(text) ? 'ltr' : undefined;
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
