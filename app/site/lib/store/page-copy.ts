import { isStorageCleared, OWNER_KEY } from './account';
import { randomTail } from './record-id';
import { readJson, readText, writeText } from './storage';

interface CopyParts<T> {
  /** Where the value is stored; null while it has no place. */
  key(): string | null;
  empty: T;
  parse(found: unknown): T;
  /**
   * What another page has stored, with whatever it lacks of this page's last value; itself where it lacks nothing. `base`
   * is the last value that both pages had seen, where it is known.
   */
  join(stored: T, last: T, base?: T): T;
  /** What stays of a value when somebody signs in on a device that was nobody's. */
  leftByGuest(value: T): T;
}

/** What one page knows of a value in page storage. */
export interface PageCopy<T> {
  read(): T;
  /** False when page storage didn't take it. */
  keep(value: T): boolean;
  /** Shows a value that is kept in a moment, with what is still to be added: other pages mustn't see it without. */
  prepare(value: T): void;
  /** Shows a value that is too much for page storage, as if that had refused it: to find out would hold up the page. */
  hold(value: T): void;
  /** What stands in page storage. */
  stored(): T;
  /** Whether the page knows more than page storage does. */
  isAhead(): boolean;
}

/** The key that names the stored value and those that its writer had seen before, newest first. */
export const lineKey = (key: string) => `${key}^`;

/** Begins a value that was written while the device was nobody's. Whoever reads JSON passes over it. */
const GUEST = ' ';

/** How many values are remembered: all that pages can write before they hear of each other. */
const MOST_SEEN = 12;

/**
 * A page may know more than is stored: storage was full, or another page has written over a change that it hadn't
 * seen yet, for each process sees storage a moment late. So what the page knew stays, until the data is wiped.
 */
export function createPageCopy<T>({
  key: currentKey,
  empty,
  parse,
  join,
  leftByGuest,
}: CopyParts<T>): PageCopy<T> {
  const blank = {
    text: null as string | null,
    stored: empty,
    value: empty,
    /** Page storage didn't take the value. */
    isRefused: false,
    /** The names of the stored values that this one goes on from, newest first. */
    line: [] as string[],
    /** Those of them that this page has seen itself, by name. */
    seen: [] as [string, T][],
  };
  let copy = blank;
  let key: string | null = null;
  let owner: string | null = null;
  let firstOwner: string | null = null;

  const withSeen = (name: string, stored: T) =>
    [[name, stored] as [string, T], ...copy.seen].slice(0, MOST_SEEN);

  function read(): T {
    const [lastKey, lastOwner] = [key, owner];
    owner = readText(OWNER_KEY);
    firstOwner ??= owner;
    // The page is about to open anew for the next user, and nothing that it still writes is theirs.
    key = owner === null || owner === firstOwner ? currentKey() : null;
    // A busy page may have missed the wipe itself.
    if (key !== lastKey || (lastOwner !== null && owner !== lastOwner)) copy = blank;
    else if (owner !== lastOwner) copy = { ...copy, value: leftByGuest(copy.value) };
    if (key === null) return copy.value;

    const text = readText(key);
    if (text === copy.text) {
      // Long texts are compared letter by letter, but for the very one that the browser gives each time.
      copy.text = text;
      return copy.value;
    }
    if (text === null) {
      // Whoever clears the browser's storage hasn't meant what they are looking at. It goes back there with the next refresh.
      copy = copy !== blank && isStorageCleared() ? { ...blank, value: copy.value } : blank;
    } else {
      const found = parse(readJson(key));
      // Another page may not have heard of the sign-in when it wrote this.
      const stored = owner !== null && text.startsWith(GUEST) ? leftByGuest(found) : found;
      const line = lineOf(key, text);
      const [, base] = copy.seen.find(([name]) => line.includes(name)) ?? [];
      const value = copy === blank ? stored : join(stored, copy.value, base);
      copy = {
        text,
        stored,
        value,
        isRefused: false,
        line: withLine(line, copy.line),
        seen: withSeen(line[0], stored),
      };
    }
    return copy.value;
  }

  function keep(value: T): boolean {
    read();
    if (key === null) return false;
    const text = `${owner === null ? GUEST : ''}${JSON.stringify(value)}`;
    const [fresh = `${text.length}.${randomTail(4)}`] = text === copy.text ? copy.line : [];
    const place = lineKey(key);
    let isNamed = false;
    const noteLine = () => {
      isNamed = writeText(place, withLine([fresh], copy.line).join(' '));
      // Without room for it, an earlier value of the same length would be taken for this one.
      if (!isNamed) writeText(place, '');
    };
    // This goes first: another page must know it when it sees the value. But each write calls the others, and where none has
    // room for its value, they would go on calling each other.
    const { isRefused } = copy;
    if (!isRefused) noteLine();
    const isKept = writeText(key, text);
    if (isKept && isRefused) noteLine();
    // As the others call it.
    const name = isNamed ? fresh : String(text.length);
    const line = withLine([name], copy.line);
    copy = isKept
      ? { text, stored: value, value, isRefused: false, line, seen: withSeen(name, value) }
      : { ...copy, value, isRefused: true };
    return isKept;
  }

  function prepare(value: T): void {
    read();
    if (key !== null) copy = { ...copy, value };
  }

  function hold(value: T): void {
    read();
    if (key !== null) copy = { ...copy, value, isRefused: true };
  }

  return { read, keep, prepare, hold, stored: () => copy.stored, isAhead: () => copy.value !== copy.stored };
}

/**
 * The line of a stored value. Its writer may have gone on by then, so each name begins with the length of its text. That is
 * all the name of one without a line.
 */
function lineOf(key: string, { length }: string): [string, ...string[]] {
  const names = readText(lineKey(key))?.split(' ') ?? [];
  const place = names.findIndex((name) => Number.parseInt(name, 10) === length);
  const [name = String(length), ...before] = place < 0 ? [] : names.slice(place);
  return [name, ...before];
}

/** The line of a value that goes on from two: the newest of either come first. */
function withLine(one: string[], other: string[]): string[] {
  return [...new Set([...one.slice(0, 1), ...other.slice(0, 1), ...one, ...other])].slice(0, MOST_SEEN);
}
