import { OWNER_KEY } from './account';
import { readJson, readText, writeText } from './storage';

interface CopyParts<T> {
  /** Where the value is stored; null while it has no place. */
  key(): string | null;
  empty: T;
  parse(found: unknown): T;
  /** What another page has stored, with whatever it lacks of this page's last value; itself where it lacks nothing. */
  join(stored: T, last: T): T;
}

/** What one page knows of a value in page storage. */
export interface PageCopy<T> {
  read(): T;
  /** False when page storage didn't take it. */
  keep(value: T): boolean;
  /** What stands in page storage. */
  stored(): T;
  /** Whether the page knows more than page storage does. */
  isAhead(): boolean;
}

/**
 * A page may know more than is stored: storage was full, or another page has written over a change that it hadn't
 * seen yet, for each process sees storage a moment late. So what the page knew stays, until the data is wiped.
 */
export function createPageCopy<T>({ key: currentKey, empty, parse, join }: CopyParts<T>): PageCopy<T> {
  const blank = { text: null as string | null, stored: empty, value: empty, isAhead: false };
  let copy = blank;
  let key: string | null = null;
  let owner: string | null = null;
  let firstOwner: string | null = null;

  function read(): T {
    const [lastKey, lastOwner] = [key, owner];
    owner = readText(OWNER_KEY);
    firstOwner ??= owner;
    // The page is about to open anew for the next user, and nothing that it still writes is theirs.
    key = owner === null || owner === firstOwner ? currentKey() : null;
    // A busy page may have missed the wipe itself.
    if (key !== lastKey || (lastOwner !== null && owner !== lastOwner)) copy = blank;
    if (key === null) return copy.value;

    const text = readText(key);
    if (text === copy.text) {
      // Long texts are compared letter by letter, but for the very one that the browser gives each time.
      copy.text = text;
      return copy.value;
    }
    if (text === null) {
      copy = blank;
    } else {
      const stored = parse(readJson(key));
      const value = copy === blank ? stored : join(stored, copy.value);
      copy = { text, stored, value, isAhead: value !== stored };
    }
    return copy.value;
  }

  function keep(value: T): boolean {
    read();
    if (key === null) return false;
    const text = JSON.stringify(value);
    const isKept = writeText(key, text);
    copy = isKept ? { text, stored: value, value, isAhead: false } : { ...copy, value, isAhead: true };
    return isKept;
  }

  return { read, keep, stored: () => copy.stored, isAhead: () => copy.isAhead };
}
