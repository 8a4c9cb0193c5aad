import { oneLine } from '../../../lib/basics/wording';
import { isEnvelope } from '../envelope';
import { stripMarginalia } from '../references/cards';
import type { NotebookNote } from '../types';
import { isRule, withoutSigns } from './markdown';

/** How many characters of a note are read for a line or two about it. */
const ENOUGH_FOR_EXCERPT = 600;

type Content = Pick<NotebookNote, 'body' | 'refs' | 'encrypted'>;

/**
 * A note's first words, in one line, for any list that shows what it is about: those of its first card where nobody has
 * written in it. A locked one has none to show.
 */
export function excerptOf({ body, refs, encrypted }: Content): string {
  if (encrypted || isEnvelope(body)) return '';
  if (!body.trim()) return excerptOfCard(refs[0]?.text ?? '');
  const lines = withoutSigns(body.trimStart().slice(0, ENOUGH_FOR_EXCERPT))
    .split('\n')
    .filter((line) => !isRule(line))
    .map((line) => line.replace(/^\s*•\s+/, ''));
  return oneLine(lines.join(' '));
}

/** A card numbers its verses, which in one line would only be in the way. */
const excerptOfCard = (text: string) =>
  oneLine(stripMarginalia(text.slice(0, ENOUGH_FOR_EXCERPT)).replace(/^\d+:\d+ /gm, ''));
