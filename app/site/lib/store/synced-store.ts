import { t } from '../translate';
import { followAccount } from './account';
import { sameJson } from './json';
import { followStored, readJson, readText, writeText } from './storage';

interface StoreParts<T> {
  /** Its key in page storage. */
  key: string;
  /** Its name in the account. */
  tool: string;
  empty: T;
  /** Makes a value of whatever was stored or received. */
  parse(found: unknown): T;
  /** Brings two versions together: to the same value on every device, whichever comes first. */
  merge(one: T, other: T): T;
  /** Another page or another device has changed the value. */
  onNews(): void;
}

export interface SyncedStore<T> {
  /** The value as it stands now, whoever wrote it last. Never to be changed in place. */
  read(): T;
  /** False when page storage took no more: the value then lives as long as the page, and goes with the next write. */
  write(value: T): boolean;
}

/** What people are told when their change was refused. */
export const noRoomMessage = () =>
  t('common.storageFull', 'Storage is full: this change may be lost when the page closes.');

/** A value in page storage that all open pages share, and that follows the account from device to device. */
export function createStore<T>({ key, tool, empty, parse, merge, onNews }: StoreParts<T>): SyncedStore<T> {
  /** What the stored text says. After a refused write the value is ahead of that text. */
  let copy = { text: null as string | null, value: empty, isAhead: false };
  let shown = read();

  function read(): T {
    const text = readText(key);
    if (text !== copy.text) {
      const stored = parse(readJson(key));
      copy = { ...copy, text, value: copy.isAhead ? merge(copy.value, stored) : stored };
    }
    return copy.value;
  }

  function keep(value: T): void {
    const wanted = JSON.stringify(value);
    writeText(key, wanted);
    const text = readText(key);
    copy = { text, value, isAhead: text !== wanted };
  }

  function showNews(): void {
    shown = read();
    onNews();
  }

  const account = followAccount<T>(tool, {
    getLocal: read,
    setLocal: (value) => {
      const next = parse(value);
      if (!sameJson(next, read())) keep(next);
    },
    mergeLocal: (local, remote) => merge(parse(local), parse(remote)),
    emptyValue: empty,
    onRemoteUpdate: () => {
      if (read() !== shown) showNews();
    },
    isStored: () => !copy.isAhead,
  });
  followStored(key, showNews);

  return {
    read,
    write(value) {
      keep(value);
      shown = value;
      account.changed();
      return !copy.isAhead;
    },
  };
}
