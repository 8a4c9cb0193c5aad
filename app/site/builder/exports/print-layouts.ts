export type PrintLayout = 'notes' | 'handout' | 'manuscript';

/** Paper has the house colour, whichever accent the screen has. */
const SHARED = `
  @page { margin: 0.5in 1in; @bottom-right { content: counter(page); color: #555; font: 9pt Georgia, serif; } }
  body { max-width: 6.5in; margin: 0 auto; color: #000; font: 11pt / 1.55 Georgia, var(--font-serif); print-color-adjust: exact; }
  h1 { margin-bottom: 8pt; padding-bottom: 6pt; border-bottom: 2px solid #7a1f2b; font-size: 22pt; }
  h2 { margin: 16pt 0 8pt; color: #7a1f2b; font-size: 14pt; }
  div h1, div h2 { margin: 10pt 0 4pt; padding: 0; border: 0; color: inherit; font-size: 1.1em; }
  hr { margin: 14pt 0; border-top: 1px solid #ccc; }
  li > p { margin-bottom: 0.25em; }
  pre { white-space: pre-wrap; }
  .meta { margin-bottom: 14pt; color: #555; font-size: 10pt; }
  .prayer { font-style: italic; }
  .verse, .bx-verse-inline { margin: 8pt 0; padding: 5pt 10pt; border-left: 2px solid #7a1f2b; background: #faf6ee; font-size: 11pt; break-inside: avoid; }`;

const OWN: Record<PrintLayout, string> = {
  notes: '',
  // A heading across both columns isn't kept with what follows, unless it takes room for some lines of that itself.
  handout: `
    body { columns: 2; column-gap: 0.4in; }
    body > :is(h1, h2, hr, .meta) { column-span: all; }
    body > h2 { margin-bottom: -64pt; padding-bottom: 72pt; break-inside: avoid; }`,
  manuscript: '@page { margin: 0.75in 1in; } body { font-size: 12pt; line-height: 1.8; }',
};

/** A layout that isn't known is that of the notes. */
export function printStyles(layout: PrintLayout = 'notes'): string {
  return SHARED + (Object.hasOwn(OWN, layout) ? OWN[layout] : '');
}
