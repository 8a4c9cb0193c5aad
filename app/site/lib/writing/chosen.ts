import { sameJson } from '../store/json';
import type { Caret } from './caret';

type Choice = 'word' | 'line';
const choices = new WeakMap<HTMLElement, { what: Choice; selected: Caret }>();

/**
 * Remembers what is chosen in a text by clicks. Two mean a word, though it may be all that its line says, and a third one the line, though
 * the last one has no end that could be selected.
 */
export function watchClicks(text: HTMLElement, selected: () => Caret): void {
  text.addEventListener('click', ({ detail }) => {
    if (detail > 1) choices.set(text, { what: detail > 2 ? 'line' : 'word', selected: selected() });
  });
}

/** Whether what is selected in a text was chosen so. */
export const isChosen = (what: Choice, text: HTMLElement, selected: Caret): boolean =>
  sameJson(choices.get(text), { what, selected });
