import { untilSave } from '../../lib/basics/timing';
import { isForgetful } from '../../lib/store/storage';
import { createStore } from '../../lib/store/synced-store';
import { withOvertaking } from '../../lib/store/typing';
import { rewritten, wordStudyNotesStore } from '../core/notes-form';

const TYPING_PAUSE_MS = 700;

interface Listeners {
  /** Another page or device has changed notes. */
  onNews(): void;
  /** A note was saved, or page storage took no more. It may hold more than was typed: see `seen`. */
  onSaved(id: string, isKept: boolean, text: string): void;
}

/** The user's notes, each by its entry's id, with what is being typed into them. */
export function openNotes({ onNews, onSaved }: Listeners) {
  const store = createStore({ ...wordStudyNotesStore, onNews });
  /** What has been typed and not yet saved: each waits out its own pause, whatever is on screen by then. */
  const unsaved = new Map<string, { text: string; timer: number; since: number }>();
  /** The notes that aren't kept. They live as long as the page, and go with the next save. */
  const refused = new Set<string>();

  /** What was stored when the editor last showed it. What comes from elsewhere later, nobody here has written over. */
  const shown = new Map<string, string>();
  const storedText = (id: string) => store.read()[id]?.text ?? '';

  /** Takes back a save that still waits, and gives its text. */
  function dropUnsaved(id: string): string | undefined {
    const { text, timer } = unsaved.get(id) ?? {};
    clearTimeout(timer);
    unsaved.delete(id);
    return text;
  }

  /** Saves a note; a blank text removes it. False when page storage took no more. */
  function save(id: string, typed: string): boolean {
    dropUnsaved(id);
    const notes = store.read();
    const saved = storedText(id);
    const text = withOvertaking({ typed, before: shown.get(id) ?? saved }, saved);
    shown.set(id, text);
    const isKept = text.trim()
      ? store.write({ ...notes, [id]: rewritten(notes[id], text) })
      : !notes[id] || store.remove(id);
    if (isKept) refused.clear();
    else refused.add(id);
    const isCertain = isKept && !isForgetful();
    if (isCertain) onSaved(id, true, text);
    else void tellWhenCertain(id, text);
    return isCertain;
  }

  /** What page storage refuses may find room elsewhere. */
  async function tellWhenCertain(id: string, text: string): Promise<void> {
    const isKept = await store.outlasts();
    if (storedText(id) !== text) return;
    if (isKept) refused.delete(id);
    else refused.add(id);
    onSaved(id, isKept, text);
  }

  return {
    textOf: (id: string) => unsaved.get(id)?.text ?? storedText(id),
    /** The editor shows the note as it is stored now. */
    seen(id: string): void {
      if (!unsaved.has(id)) shown.set(id, storedText(id));
    },
    /** Nothing where no note is stored, and 0 for one from before times were kept. */
    savedAt: (id: string) => store.read()[id]?.updated,
    isRefused: (id: string) => refused.has(id),
    save,
    saveSoon(id: string, text: string): void {
      const { since = Date.now() } = unsaved.get(id) ?? {};
      dropUnsaved(id);
      const timer = window.setTimeout(() => save(id, text), untilSave(TYPING_PAUSE_MS, since));
      unsaved.set(id, { text, since, timer });
    },
    saveUnsaved(): void {
      for (const [id, { text }] of [...unsaved]) save(id, text);
    },
    dropUnsaved,
    remove: (id: string) => store.remove(id),
  };
}
