/** A field in which somebody types, while another page or device may save a text in its place. */

import { joinTyped, joinWithBoth } from './join/texts';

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
  const both = before && typed && (joinTyped(before, saved, typed) ?? joinWithBoth(before, saved, typed));
  if (both) return both;
  // What only goes on from the old text needn't repeat it.
  const goesOn = typed.startsWith(before) && /^\s/.test(typed.slice(before.length));
  const own = (goesOn ? typed.slice(before.length) : typed).trim();
  return own ? `${saved}\n\n${own}` : saved;
}
