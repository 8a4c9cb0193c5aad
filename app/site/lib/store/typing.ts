/** A field in which somebody types, while another page or device may save a text in its place. */

import { partedBy } from './join/lines';
import { joinPlainTexts, joinWithBoth } from './join/texts';

/** What was typed into a field, and what was saved there when the typing began. */
export interface Typing {
  typed: string;
  before: string;
}

/** Whether a text has been saved meanwhile that the typing knows nothing of. */
export function isOvertaken({ typed, before }: Typing, saved: string): boolean {
  return saved !== before && !typed.includes(saved);
}

/** What is to be saved: the typed text, joined with one that was saved meanwhile, or below it if it is another text. */
export function withOvertaking(typing: Typing, saved: string): string {
  if (!isOvertaken(typing, saved)) return typing.typed;
  const { typed, before } = typing;
  const both = before && typed && (joinTyped(typing, saved) ?? joinWithBoth(before, saved, typed));
  if (both) return both;
  // What only goes on from the old text needn't repeat it.
  const goesOn = typed.startsWith(before) && /^\s/.test(typed.slice(before.length));
  const own = (goesOn ? typed.slice(before.length) : typed).trim();
  return own ? `${saved}\n\n${own}` : saved;
}

/**
 * Joins what two are typing at the same moment: letter by letter where each has only put something in. But what they have put in
 * one place may be known to both already.
 */
export function joinTyped({ typed, before }: Typing, saved: string): string | undefined {
  const [own, others] = [addedTo(before, typed), addedTo(before, saved)];
  const isNew = own && others && (own.at !== others.at || !areAlike(own.text.trim(), others.text.trim()));
  const joined = isNew ? undefined : joinPlainTexts(before, saved, typed);
  if (joined !== undefined || !own || !others) return joined;
  // Who finishes a word stays behind its beginning, though another one has begun a sentence there.
  const isFirst = own.at === others.at && partedBy(own.text) < partedBy(others.text);
  const at = own.at + (others.at <= own.at && !isFirst ? others.text.length : 0);
  return saved.slice(0, at) + own.text + saved.slice(at);
}

const areAlike = (one: string, other: string) => one[0] === other[0] || one.at(-1) === other.at(-1);

/** What was put into a text at one place; nothing where that has changed in any other way. */
export function addedTo(before: string, after: string): { at: number; text: string } | undefined {
  let at = 0;
  while (at < before.length && before[at] === after[at]) at++;
  const end = after.length - (before.length - at);
  return end > at && after.slice(end) === before.slice(at) ? { at, text: after.slice(at, end) } : undefined;
}
