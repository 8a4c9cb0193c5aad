import { render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isForgetful } from '../../lib/store/storage';
import type { Notebook, Saved } from '../core/store';

const SHOWN_MS = 2500;
export const NOT_SAVED = 'Not saved: storage is full';

/**
 * The line that tells about saving. "Saved just now" passes; that a change wasn't kept stands until one is. `onAnswer`
 * runs when that has turned out a moment after the change.
 */
export function createSaveState(onAnswer: () => void) {
  const element = Object.assign(document.createElement('span'), { id: 'nb-save-state', role: 'status' });
  let timer: ReturnType<typeof setTimeout> | undefined;
  let changes = 0;

  function setSaveState(text: string): void {
    clearTimeout(timer);
    render(phrase(text), element);
    element.classList.toggle('failed', text === NOT_SAVED);
  }

  const hasFailed = () => element.classList.contains('failed');

  function clear(): void {
    if (!hasFailed()) setSaveState('');
  }

  function tell(saved: Saved, whenKept: string): void {
    setSaveState({ kept: whenKept, noRoom: NOT_SAVED, gone: '', outOfReach: '' }[saved]);
    timer = setTimeout(clear, SHOWN_MS);
  }

  /** What page storage refuses may find its room where the older notes lie. */
  async function tellWhenCertain({ outlasts }: Notebook, whenKept: string): Promise<void> {
    const change = changes;
    if (!hasFailed()) setSaveState('Saving…');
    const saved = (await outlasts()) ? 'kept' : 'noRoom';
    if (change !== changes) return;
    tell(saved, whenKept);
    onAnswer();
  }

  /** The same notebook, telling this line what became of each change. */
  function watch(notebook: Notebook): Notebook {
    // It may have been another tool's.
    window.addEventListener('qv:storage-taken', async () => {
      if (hasFailed() && (await notebook.outlasts()) && hasFailed()) setSaveState('');
    });

    function noted(saved: Saved, whenKept = ''): Saved {
      changes++;
      if (saved === 'noRoom' || (saved === 'kept' && isForgetful())) void tellWhenCertain(notebook, whenKept);
      else tell(saved, whenKept);
      return saved;
    }
    return {
      ...notebook,
      touch: (id, change) => noted(notebook.touch(id, change), 'Saved just now'),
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
