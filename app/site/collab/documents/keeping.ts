import { asText, asTime } from '../../lib/basics/values';
import { whenLeft } from '../../lib/page/leaving';
import { isRecord, readJson, recordIn, removeKey, tellStorageFull, writeJson } from '../../lib/store/storage';
import { TEXTS_KEY } from '../core/kept-texts';

/** Of what was written since, a page that breaks down, or is closed by force, keeps nothing. */
const KEEP_MS = 100;
/** So many times as long as it takes to keep a long text, that rests: the user has to get a word in. */
const RESTS = 10;
/** So many characters the words of all may take. The service has them, too. */
const MOST_KEPT = 1_000_000;

/** What there is to keep of a text: everything, or what the user has written. */
export type KeptText = Record<'all' | 'own', () => string>;

/** Keeps the texts of a session on this device, for as long as it goes on. */
export function createKeeping(session: string) {
  const texts = new Map<string, KeptText>();
  const changed = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pause = KEEP_MS;
  let isStorageFull = false;

  function found(): Record<string, unknown> {
    const found = readJson(TEXTS_KEY);
    return isRecord(found) && found.session === session ? found : {};
  }
  const stored = () => recordIn(found().documents);

  const statesOf = (rows: Iterable<string>, part: keyof KeptText) =>
    Object.fromEntries([...rows].map((row) => [row, texts.get(row)?.[part]() ?? '']));
  const write = (documents: object) => writeJson(TEXTS_KEY, { session, at: Date.now(), documents });

  function keep(): void {
    clearTimeout(timer);
    timer = undefined;
    if (changed.size === 0) return;
    const began = performance.now();
    const all = { ...stored(), ...statesOf(changed, 'all') };
    changed.clear();
    // However much others write: what the user does finds room.
    const isKept =
      (JSON.stringify(all).length <= MOST_KEPT && write(all)) || write(statesOf(texts.keys(), 'own'));
    // Once, for all may go on typing.
    if (!isKept && !isStorageFull) tellStorageFull();
    isStorageFull = !isKept;
    pause = Math.max(KEEP_MS, (performance.now() - began) * RESTS);
  }
  const stopKeeping = whenLeft(keep);

  return {
    /** When something was last kept; 0 where nothing is. */
    keptAt: () => asTime(found().at),
    read: (row: string) => asText(stored()[row]),
    follow: (row: string, text: KeptText) => void texts.set(row, text),
    /** Keeps a document's state at once, for the device's other pages. */
    keepNow(row: string): void {
      changed.add(row);
      keep();
    },
    /** Keeps it after a pause, or when the page closes. */
    keepSoon(row: string): void {
      changed.add(row);
      timer ??= setTimeout(keep, pause);
    },
    /** Nothing is kept any more, unless the others still lack something that the user has written. */
    end(isAhead: boolean): void {
      stopKeeping();
      if (isAhead) {
        keep();
        return;
      }
      clearTimeout(timer);
      removeKey(TEXTS_KEY);
    },
  };
}
