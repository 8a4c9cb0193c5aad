import { sameJson } from '../store/json';
import { type Caret, endsOf } from './caret';
import type { Written } from './written';

/** What two clicks choose, or three. */
export type Choice = 'word' | 'line';
const choices = new WeakMap<HTMLElement, { what: Choice; selected: Caret }>();

/**
 * Remembers what is chosen in a text by clicks. Two mean a word, though it may be all that its line says, and a third one the line, though
 * the last one has no end that could be selected. On Windows the browser selects the space behind a word, too, which isn't meant.
 */
export function watchClicks(
  text: HTMLElement,
  written: () => Written,
  select: (selected: Caret) => void,
): void {
  text.addEventListener('click', ({ detail }) => {
    if (detail < 2) return;
    const now = written();
    const selected = detail === 2 ? withoutSpaceBehind(now) : now.caret;
    if (!sameJson(selected, now.caret)) select(selected);
    choices.set(text, { what: detail > 2 ? 'line' : 'word', selected });
  });
}

function withoutSpaceBehind({ text, caret: { anchor, focus } }: Written): Caret {
  const [from, to] = endsOf({ anchor, focus });
  const end = from + text.slice(from, to).replace(/(?<=\S) +$/, '').length;
  return { anchor: Math.min(anchor, end), focus: Math.min(focus, end) };
}

/** Whether what is selected in a text was chosen so. */
export const isChosen = (what: Choice, text: HTMLElement, selected: Caret): boolean =>
  sameJson(choices.get(text), { what, selected });
