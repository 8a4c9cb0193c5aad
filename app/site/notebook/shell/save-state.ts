import { render } from '../../lib/page/page';
import type { Notebook, Saved } from '../core/store';

const SHOWN_MS = 2500;
export const NOT_SAVED = 'Not saved: storage is full';

/** The line that tells about saving. "Saved just now" passes; that a change wasn't kept stands until one is. */
export function createSaveState() {
  const element = Object.assign(document.createElement('span'), { id: 'nb-save-state', role: 'status' });
  let timer: ReturnType<typeof setTimeout> | undefined;

  function setSaveState(text: string): void {
    clearTimeout(timer);
    render(text, element);
    element.classList.toggle('failed', text === NOT_SAVED);
  }

  const hasFailed = () => element.classList.contains('failed');

  function clear(): void {
    if (!hasFailed()) setSaveState('');
  }

  window.addEventListener('qv:storage-taken', () => {
    if (hasFailed()) setSaveState('');
  });

  function noted(saved: Saved, whenKept = ''): Saved {
    setSaveState({ kept: whenKept, noRoom: NOT_SAVED, gone: '', outOfReach: '' }[saved]);
    timer = setTimeout(clear, SHOWN_MS);
    return saved;
  }

  /** The same notebook, telling this line what became of each change. */
  function watch(notebook: Notebook): Notebook {
    return {
      ...notebook,
      touch(id, change) {
        setSaveState('Saving…');
        return noted(notebook.touch(id, change), 'Saved just now');
      },
      add(note) {
        const added = notebook.add(note);
        noted(added.saved);
        return added;
      },
      save: (change) => noted(notebook.save(change)),
      async saveMany(change) {
        setSaveState('Saving…');
        return noted(await notebook.saveMany(change));
      },
      remove: (...ids) => noted(notebook.remove(...ids)),
    };
  }

  return { element, hasFailed, clear, watch };
}
