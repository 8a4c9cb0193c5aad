import { html } from '../../lib/page/page';

/** How far each key moves through a chart's marks, which stand in the order of time. */
type Steps = Record<string, number>;

function point(frame: HTMLElement, mark?: Element): void {
  frame.querySelector('.is-current')?.classList.remove('is-current');
  mark?.classList.add('is-current');
  const readout = frame.querySelector('output');
  if (readout) readout.textContent = mark?.querySelector('title')?.textContent ?? '';
}

/**
 * Lets a chart be read without a pointer. It is one stop for Tab; the arrow keys go from one `data-mark` to the next,
 * and a line under the chart says what the mark's tooltip would.
 */
export function readableChart(chart: unknown, label: string, steps: Steps) {
  const marksIn = (frame: HTMLElement) => [...frame.querySelectorAll('[data-mark]')];

  function move(event: KeyboardEvent): void {
    const frame = event.currentTarget as HTMLElement;
    const marks = marksIn(frame);
    const at = marks.findIndex((mark) => mark.classList.contains('is-current'));
    const step = { ...steps, Home: -at, End: marks.length - 1 - at }[event.key];
    if (step === undefined) return;
    event.preventDefault();
    const next = marks[at + step];
    if (!next) return;
    point(frame, next);
    next.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  function enter({ currentTarget }: Event): void {
    const frame = currentTarget as HTMLElement;
    point(frame, marksIn(frame).at(-1));
  }

  function press({ currentTarget, target }: Event): void {
    const mark = (target as Element).closest('[data-mark]');
    if (mark) point(currentTarget as HTMLElement, mark);
  }

  return html`<div class="qv-chart" role="group" aria-label=${label} tabindex="0" @keydown=${move} @focus=${enter}
    @click=${press} @blur=${({ currentTarget }: Event) => point(currentTarget as HTMLElement)}>
    ${chart}<output></output>
  </div>`;
}
