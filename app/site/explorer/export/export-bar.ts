import { oneLine } from '../../lib/basics/wording';
import { elementById } from '../../lib/page/page';

/** Where each mode's result stands. The rest of a mode's panel is text of its own, and nothing to export. */
const PLACES = { qanswer: '#qanswer', 'qvdt-mount': '.qvdt-result', 'pg-panel-host': '.pg-card' };
const MIN_LENGTH = 21;

export function updateExportBar(): void {
  elementById('expExportBar').hidden = !Object.entries(PLACES).some(([id, result]) => {
    const text = document.querySelector(result)?.textContent ?? '';
    return !elementById(id).hidden && oneLine(text).length >= MIN_LENGTH;
  });
}

export function watchExportBar(): void {
  const observer = new MutationObserver(updateExportBar);
  for (const id of Object.keys(PLACES)) {
    observer.observe(elementById(id), {
      childList: true,
      subtree: true,
      characterData: true,
      attributeFilter: ['hidden'],
    });
  }
}
