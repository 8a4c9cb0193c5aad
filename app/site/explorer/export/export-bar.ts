import { elementById } from '../../lib/page/page';
import { explorer } from '../frame/page-names';
import { shownResult } from './gather';

/** Where the modes show their results. */
const PLACES = ['qanswer', 'qvdt-mount', 'pg-panel-host'];

export function updateExportBar(): void {
  elementById('expExportBar').hidden = shownResult(explorer.ExplorerModes.getMode()).length === 0;
}

export function watchExportBar(): void {
  const observer = new MutationObserver(updateExportBar);
  for (const id of PLACES) {
    observer.observe(elementById(id), {
      childList: true,
      subtree: true,
      characterData: true,
      attributeFilter: ['data-whole', 'hidden'],
    });
  }
}
