import { nothing } from 'lit-html';
import { directionOfField } from '../basics/direction';

/** Has a plain field show its text in the direction of most of it. */
export function turn(field: HTMLInputElement | HTMLTextAreaElement): void {
  const direction = directionOfField(field.value) ?? '';
  if (field.dir === direction) return;
  if (direction) field.dir = direction;
  else field.removeAttribute('dir');
}

/** The same for an element that shows such a text: `dir=${typedDirection(text)}`. */
export const typedDirection = (text: string) => directionOfField(text) ?? nothing;

/** Does so with whatever text is written on the page. */
export function turnAsWritten(): void {
  for (const type of ['focusin', 'input'])
    window.addEventListener(type, ({ target }) => target instanceof HTMLTextAreaElement && turn(target), {
      capture: true,
    });
}
