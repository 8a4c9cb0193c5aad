import css from './print.css';

export type PrintLayout = 'notes' | 'handout' | 'manuscript';

const OWN: Record<PrintLayout, string> = {
  notes: '',
  // A long passage would leave its heading behind, and half a sheet empty, before it is broken all the same.
  // A heading across both columns isn't kept with what follows, unless it takes room for some lines of that itself.
  // The browser leaves single lines where it makes columns equally long. Unseen boxes over a text's first and last lines hold these
  // together.
  handout: `
    body { columns: 2; column-gap: 0.4in; }
    body > :is(h1, h2, hr, .meta) { column-span: all; }
    body > h2 { --room: 64pt; margin-bottom: calc(-1 * var(--room)); padding-bottom: calc(var(--room) + 8pt); break-inside: avoid; }
    body > h2:has(+ .short) { --room: 130pt; }
    .short { break-inside: avoid; }
    .short :is(p, .verse) { --some-lines: 0pt; }
    .verse { break-inside: auto; }
    :is(div > p:not(:empty, :only-child), .verse) {
      --some-lines: calc(3lh + 10pt);
      &::before, &::after { display: block; height: var(--some-lines); break-inside: avoid; content: ""; }
      &::before { margin-bottom: calc(-1 * var(--some-lines)); }
      &::after { margin-top: calc(-1 * var(--some-lines)); }
    }`,
  manuscript: '@page { margin: 0.75in 1in; } body { font-size: 12pt; line-height: 1.8; }',
};

/** The styles of a printed document. An unknown layout is printed as preaching notes. */
export function printStyles(layout: PrintLayout = 'notes'): string {
  return css + (Object.hasOwn(OWN, layout) ? OWN[layout] : '');
}
