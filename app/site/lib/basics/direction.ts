export type Direction = 'ltr' | 'rtl';

/** Two Hebrew words that a line joins are one name: "בית־אל". */
const WORDS = /\p{L}[\p{L}\p{M}\u05be]*/gu;
/** A letter, point or sign of a script that runs from the right. */
export const FROM_THE_RIGHT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/** How many letters tell where a text runs, however long it is. */
const ENOUGH = 1000;

/**
 * The direction in which a text runs: that of most of its words, for many an English sentence begins with the Hebrew that it explains. But
 * no quotation turns one that has begun in English, be it by its reference. Undefined where there are no words.
 */
export function directionOf(text: string): Direction | undefined {
  const words = text.slice(0, ENOUGH).match(WORDS) ?? [];
  const [first] = words;
  if (!first) return undefined;
  // One that has been begun in English stays so, whatever has been pasted right behind its letters.
  const isTurned = (word: string) => FROM_THE_RIGHT.test(word.charAt(0));
  const areMost = words.filter(isTurned).length > words.length / 2;
  return areMost && isTurned(first) ? 'rtl' : 'ltr';
}

/**
 * The direction of lines that stand together, as in a list: that of the first one, if most run from the right. Where each Hebrew line has its
 * translation below it, they are read from the left.
 */
export function directionOfLines(text: string): Direction | undefined {
  const lines = text.split('\n').flatMap((line) => directionOf(line) ?? []);
  const turned = lines.filter((line) => line === 'rtl');
  return turned.length > lines.length / 2 ? lines[0] : lines[0] && 'ltr';
}

/** Words with nothing but a number behind them, as in a list of words: "רעה (1)". */
const COUNTED = /^[^\d]*\p{L}[^\p{L}\d]*\d[^\p{L}]*$/u;

/** Whether a line is Hebrew words and how often they are found. */
export const isCountedWord = (text: string): boolean => FROM_THE_RIGHT.test(text) && COUNTED.test(text);

/** The direction of a point's words in a list that runs in another. But their number stands on the side where the others have theirs. */
export const directionInList = (text: string, list: Direction): Direction =>
  isCountedWord(text) ? list : (directionOf(text) ?? list);

const POINT = /^\s*(?:[•-]|\d{1,3}[.)])\s/;

/**
 * The one direction in which a plain field, or paragraph, is to show a text. Undefined where each line shall go by its first letter, which
 * is all that these know of lines. That would tear apart an English one that explains a Hebrew word, and lead a Hebrew point away
 * from the others, with its sign. At the left all can be read. Only a text that is nearly all Hebrew stays at the right, and Hebrew
 * sentences do, whose signs would else be drawn before them: a list of Hebrew points alone goes with these.
 */
export function directionOfField(text: string): Direction | undefined {
  if (!FROM_THE_RIGHT.test(text)) return undefined;
  const lines = text.split('\n').flatMap((line) => {
    const first = /\p{L}/u.exec(line)?.[0];
    return first ? { line, begins: directionOf(first), runs: directionOf(line) } : [];
  });
  const turned = lines.filter(({ runs }) => runs === 'rtl').length;
  if (lines[0]?.runs === 'rtl' && turned > 2 * (lines.length - turned)) return undefined;
  const isThere = (isPoint: boolean, direction: Direction) =>
    lines.some(({ line, runs }) => runs === direction && POINT.test(line) === isPoint);
  const arePointsLed = isThere(true, 'ltr') || !isThere(false, 'rtl');
  const isMisled = lines.some(
    ({ line, begins, runs }) => begins === 'rtl' && (runs === 'ltr' || (arePointsLed && POINT.test(line))),
  );
  return isMisled ? 'ltr' : undefined;
}

/** The direction in which such a field shows each of its lines. */
export function directionInField(text: string): (line: string) => Direction {
  const all = directionOfField(text);
  return (line) => all ?? directionOf(/\p{L}/u.exec(line)?.[0] ?? '') ?? 'ltr';
}
