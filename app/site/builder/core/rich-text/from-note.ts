import { isSentenceEnded } from '../../../lib/writing/spaces';
import { citedIn, withQuotations } from '../../../notebook/core/references/quotations';
import { inlineMarkdown, isRule, withoutBrackets } from '../../../notebook/core/text/markdown';
import { isItem, isOtherItem, numberOf, signOf, widthBefore } from '../../../notebook/core/text/signs';
import { type Around, goingOnBelow, hasWords, isItem as isPoint, type Line, wordsOf } from './lines';
import { isVerse, numberOfSign, paragraph, type RichNode, VERSE_CLASS } from './tree';

/** The sign of a point that is set in, as a sermon writes its second and third level. That of "i. e." is none. */
const LETTERED = /(?<=^[ \t]+)(?:[a-z]|[ivx]{2,5})(?=[.)][ \t]+(?![a-z]\.)\S)/;

/**
 * A note's text as the lines of a sermon, with its look and its outline. In Markdown from elsewhere, lists are looser: a blank line may
 * stand before what explains a point.
 */
export function linesOfNote(text: string, areListsLoose = false): Line[] {
  /** The lists that the last item was in, outermost first, and how far in each stands. */
  let lists: { width: number; around: Around[]; number: number }[] = [];
  /** Whether the last line was in them, too. */
  let isInList = false;
  /** How far in the points of an outline stand that no list here could have, such as A. and B. No list below them would be as far in. */
  let outline = Number.POSITIVE_INFINITY;
  /** The quotation that the last line was in. */
  let quotation: Around | undefined;
  const lines = linesOfText(withQuotations(withoutBrackets(text)), signOf, !areListsLoose);
  return lines.map((written) => {
    const width = widthBefore(written);
    const next = (lists.find((row) => row.width === width)?.number ?? 0) + 1;
    const text = written.replace(LETTERED, (sign) =>
      width <= outline && numberOfSign(sign, next) === next ? `${next}` : sign,
    );
    const isPoint = isItem(text) && width <= outline;
    const sign = isItem(text) && !isPoint ? '' : signOf(text);
    quotation = sign.startsWith('>') ? (quotation ?? { type: 'blockquote' }) : undefined;
    const line: Line = { around: [], kind: paragraph(), runs: runsOfNote(text.slice(sign.length)) };
    if (isPoint) {
      const number = numberOf(text);
      const type = number ? 'orderedList' : 'bulletList';
      const outer = lists.filter((row) => row.width < width);
      const last = isInList ? lists[outer.length] : undefined;
      const isSame = last?.around[0]?.type === type;
      // Numbers that begin anew right below others are a list of their own.
      const isAnew = isSame && number === '1' && last.number > 1;
      const isSaid = isAnew || Number(number) > 1;
      const list =
        isSame && !isAnew
          ? (last.around[0] as Around)
          : { type, ...(isSaid && { attrs: { start: Number(number) } }) };
      lists = [
        ...outer.map((row) => (isInList ? row : { ...row, around: row.around.map(goingOnBelow) })),
        { width, around: [list, { type: 'listItem' }], number: Number(number ?? 0) },
      ];
      isInList = true;
      outline = Number.POSITIVE_INFINITY;
      return { ...line, around: lists.flatMap(({ around }) => around) };
    }
    const isHeading = sign.startsWith('#');
    if (isHeading || isRule(text)) lists = [];
    // What stands below a point, and further in, belongs to it.
    const points = isInList ? lists.filter((row) => row.width < width) : [];
    isInList = points.length > 0;
    if (isInList) lists = points;
    const around = points.flatMap((point) => point.around);
    if (quotation) return asCited({ ...line, around: [...around, quotation] });
    if (isHeading) return { ...line, kind: { type: 'heading', attrs: { level: sign.trim().length } } };
    if (isRule(text)) return { ...line, kind: { type: 'horizontalRule' }, runs: [] };
    if (isInList) return { ...line, around, runs: runsOfNote(text.trimStart()) };
    if (isOtherItem(text) && width > 0) outline = Math.min(outline, width);
    // The space behind a sign tells that it begins no list.
    return isItem(text) ? { ...line, runs: runsOfNote(text.replace(/(?<=\S)[ \t]+/, '\u00a0')) } : line;
  });
}

/**
 * Lines in which a point that goes on in the next ones, as Shift and Enter have it in a note, is one paragraph with breaks. What has a sign
 * there that is none here stays by itself, and so does a name that leads elsewhere.
 */
export function withWholePoints(lines: Line[]): Line[] {
  const made: Line[] = [];
  let point: Line | undefined;
  for (const line of lines) {
    const item = line.around.findLast(isPoint);
    const above = made.at(-1);
    if (above && above === point && above.around.at(-1) === item && hasWords(above) && canGoOn(line)) {
      point = { ...above, runs: [...above.runs, { type: 'hardBreak' }, ...line.runs] };
      made[made.length - 1] = point;
    } else {
      point = item && !above?.around.includes(item) ? line : undefined;
      made.push(line);
    }
  }
  return made;
}

const canGoOn = (line: Line) =>
  hasWords(line) &&
  isPoint(line.around.at(-1)) &&
  line.kind.type === 'paragraph' &&
  !isVerse(line.kind) &&
  !isOtherItem(wordsOf(line.runs)) &&
  !line.runs.some(({ marks = [] }) => marks.some(({ type }) => type === 'link'));

/** A line of a quotation as a verse, if it begins with its reference. */
export function asCited(line: Line): Line {
  const isWithin = line.around.at(-1)?.type === 'blockquote' && line.kind.type === 'paragraph';
  const ref = isWithin && citedIn(`> ${wordsOf(line.runs)}`);
  if (!ref) return line;
  const kind = { type: 'paragraph', attrs: { class: VERSE_CLASS, 'data-ref': ref } };
  return { ...line, around: line.around.slice(0, -1), kind };
}

/** A line of a note, without its sign, as that of a sermon. */
export const runsOfNote = (line: string): RichNode[] =>
  inlineMarkdown(line).map(({ text, bold, italic }) => {
    const marks = [...(bold ? [{ type: 'bold' }] : []), ...(italic ? [{ type: 'italic' }] : [])];
    return { type: 'text', text, ...(marks.length > 0 && { marks }) };
  });

/** How long a line is at least that ends because its page was full. */
const FULL = 40;

/** Whether a line goes on in the next, as out of a printed page: it ends amid a sentence, and that has no indent of its own. */
export const isBroken = (line: string, next: string): boolean =>
  line.length >= FULL && !isSentenceEnded(line) && /^\p{Ll}/u.test(next);

/**
 * Plain text as lines. A blank line only parts two paragraphs; beside a stanza, whose lines follow each other, it stays, but for a
 * heading's. So does it beside what isn't seen to be a list, which signs make of its lines, before numbers that begin anew below
 * others, and in a note where it ends a list: what is set in below that explains no point.
 */
export function linesOfText(text: string, signIn: (line: string) => unknown, isNote = false): string[] {
  const parts = text.split('\n\n').map((part) => part.split('\n'));
  const isInList = (line: string, index: number, part: string[]) =>
    signIn(line) ||
    (signIn(part[0] ?? '') && /^(?: {2}|\t)/.test(line)) ||
    (!isNote && isBroken(part[index - 1] ?? '', line) && part.slice(0, index).some(signIn));
  const isStanza = (part: string[]) =>
    part.filter((line, index) => line && !isInList(line, index, part)).length > 1;
  const isHeading = (line = '') => /^##?[ \t]/.test(line);
  return parts.flatMap((part, index) => {
    const above = parts[index - 1];
    const beginsAnew =
      /^1[.)][ \t]/.test(part[0] ?? '') && above?.some((line) => /^(?!1[.)])\d+[.)][ \t]/.test(line));
    const [first = ''] = part;
    const endsList =
      isNote && above?.some((line) => isItem(line)) && widthBefore(first) > 0 && !isItem(first);
    const isApart = above && (isStanza(above) || isStanza(part) || beginsAnew || endsList);
    return isApart && !isHeading(above.at(-1)) && !isHeading(part[0]) ? ['', ...part] : part;
  });
}
