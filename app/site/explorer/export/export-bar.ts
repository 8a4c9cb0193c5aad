import { oneLine } from '../../lib/basics/wording';
import { elementById } from '../../lib/page/page';

/** Where results stand. A mode's panel has texts of its own, and those are nothing to keep. */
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
