/*
 * Draws the download buttons and, on a click, writes the occurrences left by the current scope to
 * a CSV or Markdown file. The rows come from `state.filtered`, not from the page on the screen, so
 * their verses may first have to be loaded. Toasts tell the user how it goes.
 */
import { counted } from '../../lib/basics/wording';
import { download } from '../../lib/export/download';
import { completed } from '../../lib/links/completed';
import { thingOf } from '../../lib/links/thing';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { toast } from '../../lib/ui/overlays/notice';
import { loadAvailableVerses } from '../data/files';
import { state } from '../state';
import { type ExportFormat, exportFile } from './export-files';
import { remarkOnCount } from './partly-marked';
import { scopeName } from './scope-controls';

export function exportControlsView() {
  const button = (format: ExportFormat, name: string) => html`<button type="button" class="hub-btn-small"
    title="Download the current occurrence list as ${name}" @click=${() => exportOccurrences(format)}>⤓ ${name}</button>`;
  return html`<div class="hub-actions" @click=${ignoreSecondClick}>${button('csv', 'CSV')}${button('md', 'Markdown')}</div>`;
}

/** Downloads the scoped list, all of its pages. */
async function exportOccurrences(format: ExportFormat): Promise<void> {
  // Taken before the first await: a search that finishes meanwhile puts another list into `state`,
  // and the rows, label and remark must belong together.
  const { filtered, mode, query, remark } = state;
  if (filtered.length === 0) return toast('No occurrences to export');
  toast('Preparing export…');
  const verses = await loadAvailableVerses(filtered.map(({ pair }) => pair));
  if (verses.length === 0) return toast('Export failed');
  try {
    // An entry's label stays bare, as G26, while a searched text stands in quotes, as "love".
    const { name, text, type } = exportFile(format, {
      label: mode === 'strong' ? `${query}` : `"${query}"`,
      word: mode === 'strong' ? (await completed(thingOf({ type: 'word', id: `${query}` }))).name : undefined,
      scope: scopeName() || phrase('All'),
      count: filtered.length,
      remark: phrase(mode === 'strong' ? remarkOnCount(query) : remark),
      verses,
      date: new Date(),
    });
    download(name, text, type);
    // With 100 found and 97 loaded, the file has 97 rows, its `count` stays 100, and the toast
    // names 3 missing.
    const missing = filtered.length - verses.length;
    toast(
      missing > 0
        ? phrase`Exported ${name} without ${phrase(counted(missing, 'verse'))} that could not be loaded`
        : phrase`Exported ${name}`,
    );
  } catch {
    toast('Export failed');
  }
}
