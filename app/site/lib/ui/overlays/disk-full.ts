import { t } from '../../page/translate';
import { readSession, readText, writeSession, writeText } from '../../store/storage';
import { showNotice } from './notice';

const LOOK_AGAIN_MS = 60_000;
const WARNING_MS = 15_000;
/** Page storage needs about so much to write a change. */
const NEEDED_BYTES = 2 ** 20;

/**
 * Tells whoever writes in an ordinary browser that its disk is full. The browser says nothing: it takes what it has no
 * room for, and forgets it when it closes. Once that has happened it keeps nothing more until it starts again, also where
 * there is room by then.
 */
export function tellOfFullDisk(): void {
  let lookedAt = Number.NEGATIVE_INFINITY;
  let wasFull = isFullSinceStart();

  async function look(): Promise<void> {
    if (performance.now() - lookedAt < LOOK_AGAIN_MS) return;
    lookedAt = performance.now();
    if (!wasFull && (await isDiskFull())) {
      wasFull = true;
      noteForWindow();
    }
    if (!wasFull) return;
    window.qvForgets = true;
    showNotice(adviceMessage(), WARNING_MS);
  }

  // Before the first letter, so that no line says of that that it is saved.
  for (const type of ['focusin', 'input', 'click']) window.addEventListener(type, look, { capture: true });
}

const NOTED_KEY = 'qv_disk_full_v1';

/** Tells the window's next pages. The browser forgets that with all else when it closes, also where it opens the window again. */
function noteForWindow(): void {
  const start = crypto.randomUUID();
  writeSession(NOTED_KEY, start);
  writeText(NOTED_KEY, start);
}

function isFullSinceStart(): boolean {
  const start = readText(NOTED_KEY);
  return start !== null && readSession(NOTED_KEY) === start;
}

/**
 * Tries with a file, which is given up again. A database would tell as well, but the browser closes it after a write that
 * failed, and what older work lies in it is out of reach then.
 */
async function isDiskFull(): Promise<boolean> {
  try {
    const folder = await navigator.storage.getDirectory();
    const file = await folder.getFileHandle('room', { create: true });
    const writer = await file.createWritable();
    await writer.write(new Uint8Array(NEEDED_BYTES));
    await writer.abort();
    return false;
  } catch (error) {
    // The second is said where there isn't even room for the folder. Some browsers have no such files, or not in private.
    return ['QuotaExceededError', 'InvalidStateError'].includes((error as Error).name);
  }
}

const adviceMessage = () =>
  t(
    'common.makeRoom',
    'Copy your latest work into a file, make some room on your disk, and then start the browser again.',
  );
