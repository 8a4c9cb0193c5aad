import { elementById } from '../../lib/page';

/** Where results stand, each with the number of characters from which on there is something worth keeping. */
const PLACES = { qanswer: 21, 'qvdt-mount': 51, 'pg-panel-host': 21 };

export function updateExportBar(): void {
  elementById('expExportBar').hidden = !Object.entries(PLACES).some(([id, least]) => {
    const place = elementById(id);
    return !place.hidden && place.textContent.replace(/\s+/g, ' ').trim().length >= least;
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
