import { readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { MessageBox } from '../../host/shell';
import type { Session } from '../browser/pipe';
import { takeBinding } from '../browser/take-binding';
import { replacePrivateFile } from '../replace-file';
import { watchRoom } from './disk-room';
import { keepPartsCopy } from './parts-copy';
import {
  COUNTER,
  followStorage,
  restoreStorage,
  type StorageChange,
  type StorageMessage,
  type StorageNews,
  type StorageState,
} from './storage-script';

/** A copy of page storage in a file. The browser may lose its own: to a full or damaged disk, or by clearing it. */
export interface StorageCopy {
  /** From now on the copy follows the page, and no page opens without all that was stored. */
  install(page: Session, frame: string, origin: string): Promise<unknown>;
  /** Puts back the parts of stores that the browser has lost. */
  restoreParts(): Promise<void>;
  /** Fulfils when the file holds all that the page has told. */
  finish(): Promise<void>;
}

const BINDING = 'quorvelStorage';

/** How long a change waits for others that go into the same file, in milliseconds. */
const TIME_TO_COLLECT = 3000;
const TIME_BETWEEN_LOOKS = 2000;

/** The user's share of a disk may be full while the disk isn't. */
const NO_ROOM = new Set<unknown>(['ENOSPC', 'EDQUOT']);

/** What the file holds, as JSON. */
interface Content {
  /** Whether that is all. An earlier version may have run, which told nothing, and a message may get lost. */
  isComplete: boolean;
  items: [key: string, value: string][];
}

export interface StorageCopyParts {
  file: string;
  /** Whether page storage has been followed ever since. An earlier version may have run, which doesn't. */
  isRecent: boolean;
  /** Shows a box when the disk is getting full. */
  warn(box: MessageBox): void;
}

export function keepStorageCopy({ file, isRecent, warn }: StorageCopyParts): StorageCopy {
  const content = readContent(file);
  const items = new Map(content.items);
  let isComplete = content.isComplete && isRecent;
  const count = () => Number(items.get(COUNTER) ?? 0);
  const size = content.items.reduce((sum, [key, value]) => sum + key.length + value.length, 0);
  const copied: StorageState = { count: count(), size: isComplete ? size : 0 };
  /** While it isn't complete, the keys of which it has the present value. */
  const heard = new Set<string>();
  let collecting: NodeJS.Timeout | undefined;
  let saving = Promise.resolve();

  const parts = keepPartsCopy(file.replace('.json', '-parts'));
  function followParts(): void {
    // Until all keys are known, a store may seem to have gone, and its parts would go with it.
    if (isComplete) parts.follow(page, items.keys());
  }

  /** Whether the disk had no room for the file. */
  let isRefused = false;
  let looking: NodeJS.Timeout | undefined;

  let page: Session;
  let frame = '';

  const sourceOf = (news: StorageNews) =>
    `dispatchEvent(new CustomEvent('quorvel:storage', { detail: '${news}' }))`;
  /** Tells all frames, and those that open later. */
  const tellFrames = (news: StorageNews) =>
    page.send('Page.addScriptToEvaluateOnNewDocument', { source: sourceOf(news), runImmediately: true });

  function receive(message: StorageMessage): void {
    if (message.type === 'lost') restore();
    else if (message.type === 'open') compare(message);
    else if (message.type === 'store') store(message);
    else keepOnly(message.keys);
  }

  function compare(found: StorageState): void {
    const isFirst = items.size === 0 && found.count === 0 && found.size === 0;
    isComplete = isFirst || (isComplete && found.count === count() && found.size === copied.size);
    if (!isComplete) askForAll();
    parts.giveUpLastPage();
    followParts();
  }

  function askForAll(): void {
    isComplete = false;
    heard.clear();
    page.send('Runtime.evaluate', { expression: sourceOf('tellAll') });
  }

  function store({ count: counted, changes }: StorageMessage & { type: 'store' }): void {
    // The storage was lost while the page was open.
    if (counted < count()) return void restore();
    changes.forEach(apply);
    items.set(COUNTER, `${counted}`);
    parts.hearOfChanges(changes.map(({ key }) => key));
    collecting ??= setTimeout(save, TIME_TO_COLLECT);
  }

  function apply({ key, text, start, end, length }: StorageChange): void {
    const before = items.get(key) ?? '';
    // A change of something unknown waits until all is told.
    const isKnown = length === 0 || text === null || isComplete || heard.has(key);
    if (!isKnown) return;
    heard.add(key);
    if (text === null) forget(key);
    else if (length === 0) items.set(key, text);
    else if (length === before.length) items.set(key, before.slice(0, start) + text + before.slice(end));
    else askForAll();
  }

  function forget(key: string): void {
    items.delete(key);
    parts.hearOfRemoval(key);
  }

  function keepOnly(keys: string[]): void {
    for (const key of items.keys()) if (!keys.includes(key)) forget(key);
    isComplete = true;
    collecting ??= setTimeout(save, TIME_TO_COLLECT);
  }

  /** Puts everything back, and opens the page anew. */
  async function restore(): Promise<void> {
    // In a world of its own, nothing that the page has changed is in the way.
    const { executionContextId: contextId } = await page.send('Page.createIsolatedWorld', { frameId: frame });
    const expression = `(${restoreStorage})(${JSON.stringify([...items])}, '${COUNTER}')`;
    await page.send('Runtime.evaluate', { contextId, expression });
    await parts.restore(page);
    page.send('Page.reload');
  }

  function save(): Promise<void> {
    clearTimeout(collecting);
    collecting = undefined;
    followParts();
    saving = saving.then(write);
    return saving;
  }

  async function write(): Promise<void> {
    try {
      await replacePrivateFile(file, JSON.stringify({ isComplete, items: [...items] } satisfies Content));
      isRefused = false;
    } catch (error) {
      isRefused = NO_ROOM.has((error as NodeJS.ErrnoException).code);
      if (!isRefused) console.error('Could not copy page storage:', error);
    }
  }

  const findRoom = watchRoom(dirname(file), {
    warn,
    onFull: () => tellFrames('diskFull'),
    onRoom: () => tellFrames('diskHasRoom'),
  });

  function look(): void {
    if (isRefused) save();
    // A page may have given way, and a full disk has taken nothing.
    if (findRoom(isRefused) !== 'none') followParts();
  }

  return {
    install(nextPage, nextFrame, origin) {
      page = nextPage;
      frame = nextFrame;
      page.on('Runtime.bindingCalled', ({ name, payload }) => {
        if (name === BINDING) receive(JSON.parse(payload));
      });
      const args = `${JSON.stringify(origin)}, '${COUNTER}', ${JSON.stringify(copied)}`;
      const source = `(${followStorage})((${takeBinding})('${BINDING}'), ${args})`;
      const installed = Promise.all([
        page.send('Runtime.addBinding', { name: BINDING }),
        page.send('Page.addScriptToEvaluateOnNewDocument', { source }),
      ]);
      findRoom(isRefused);
      looking = setInterval(look, TIME_BETWEEN_LOOKS);
      return installed;
    },

    restoreParts: () => parts.restore(page),

    finish() {
      clearInterval(looking);
      return collecting ? save() : saving;
    },
  };
}

function readContent(file: string): Content {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return { isComplete: false, items: [] };
  }
}
