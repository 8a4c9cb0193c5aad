import { nothing } from 'lit-html';
import { type Direction, directionInField, directionOfField, FROM_THE_RIGHT } from '../basics/direction';
import { cutToIsolate, type Run } from '../basics/runs';
import { html } from '../page/page';

/** Has a plain field show its text in the direction of most of it. */
export function turn(field: HTMLInputElement | HTMLTextAreaElement): void {
  const direction = directionOfField(field.value) ?? '';
  if (field.dir === direction) return;
  if (direction) field.dir = direction;
  else field.removeAttribute('dir');
}

/** The same for an element that shows such a text: `dir=${typedDirection(text)}`. */
export const typedDirection = (text: string) => directionOfField(text) ?? nothing;

/** What stands in it: the text, with those words isolated behind which a number would else be drawn before them. */
export function typedView(text: string) {
  if (!FROM_THE_RIGHT.test(text)) return text;
  const inField = directionInField(text);
  return text.split(/(?<=\n)/).map((line) => runsView([{ text: line }], (run) => run.text, inField(line)));
}

/** The same for a line whose runs have looks, which `runView` draws. */
export function runsView<Own extends Run>(
  runs: Own[],
  runView: (run: Own) => unknown,
  direction?: Direction,
) {
  return cutToIsolate(runs, direction).map((stretch, place) => {
    const words = stretch.map(runView);
    return place % 2 ? html`<bdi>${words}</bdi>` : words;
  });
}

/** Does so with whatever text is written on the page. */
export function turnAsWritten(): void {
  for (const type of ['focusin', 'input'])
    window.addEventListener(type, ({ target }) => target instanceof HTMLTextAreaElement && turn(target), {
      capture: true,
    });
}
