/*
 * Holds the sample page's filter and draws the page from it, once on loading and again after each
 * change. The view hands changes to `narrow`, which replaces the filter before it redraws;
 * printing takes all studies, whatever the filter.
 */
import { html, render } from '../../lib/page/page';
import { printDocument } from '../../lib/ui/print';
import { studies } from './studies';
import { type Filter, pageView } from './view';

let filter: Filter = { search: '', kind: undefined };

function draw(): void {
  const box = document.getElementById('samplePage');
  if (box) render(pageView(filter, { narrow, print }), box);
}

function narrow(change: Partial<Filter>): void {
  filter = { ...filter, ...change };
  draw();
}

function print(): Promise<void> {
  const entries = studies.map(
    ({ title, kind, passage, summary }) =>
      html`<h2>${title}</h2><p><small>${kind} · ${passage}</small></p><p>${summary}</p>`,
  );
  return printDocument({ title: 'My studies', body: html`<h1>My studies</h1><hr>${entries}` });
}

draw();
