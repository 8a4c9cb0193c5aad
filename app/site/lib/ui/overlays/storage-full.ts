import { t } from '../../page/translate';
import { readText, removeKey, tellStorageFull, writeText } from '../../store/storage';
import { endNotice, isFailureShown, showNotice, toast } from './notice';

export const notSavedMessage = () => t('common.notSaved', 'Storage is full: this could not be saved.');

/** Confirms a change once it is kept: what page storage refuses may find room a moment later. */
export function whenKept(
  store: { isKept(): Promise<boolean> },
  isStored: boolean,
  confirm: () => void,
): void {
  if (isStored) confirm();
  else void store.isKept().then((isKept) => isKept && confirm());
}

/** Says that something is kept, now or since before. What storage refuses is on the page all the same: so it is asked first. */
export async function toastKept(
  store: { isKept(): Promise<boolean> } | undefined,
  message: string,
  say = toast,
): Promise<void> {
  if (await store?.isKept()) say(message);
  else tellStorageFull();
}

const ROOM = 5 * 1024 * 1024;
const NEARLY_FULL = 0.85 * ROOM;
const WARNED_KEY = 'qv_storage_warned_v1';
const WARNING_MS = 15_000;

/** Tells the user once that storage is nearly full, and what keeps their work safe then. */
export function warnBeforeFull(): void {
  const storage = window.safeLS ?? localStorage;
  const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '');
  const used = keys.reduce((sum, key) => sum + key.length + (readText(key)?.length ?? 0), 0);
  const isWarned = readText(WARNED_KEY) !== null;
  if (used < NEARLY_FULL) {
    if (isWarned) removeKey(WARNED_KEY);
  } else if (!isWarned && writeText(WARNED_KEY, '1')) {
    showNotice(nearlyFullMessage(), WARNING_MS);
  }
}

const nearlyFullMessage = () =>
  t(
    'common.nearlyFull',
    'This device has little room left for your work. While you are signed in and online, your account keeps what no longer fits here.',
  );

/**
 * Tells the user, for all tools of a page, of what storage has refused; the page's chrome calls it once. Of a text that
 * is being typed they hear with the first key, and then not before they have done something else.
 */
export function tellOfFullStorage(): void {
  let isTyping = false;
  let isTold = false;

  function follow({ type }: Event): void {
    isTyping = type === 'input';
    if (type === 'click') isTold = false;
  }

  for (const type of ['keydown', 'input', 'click']) window.addEventListener(type, follow, { capture: true });
  window.addEventListener('qv:storage-full', () => {
    if (!isFailureShown() && !(isTyping && isTold)) toast(notSavedMessage());
    isTold = true;
  });
  window.addEventListener('qv:refused-draft-done', () => endNotice(notSavedMessage()));
}
