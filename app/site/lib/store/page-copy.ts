import { hash32 } from '../basics/hash';
import { isStorageCleared, OWNER_KEY } from './account';
import { sameJson } from './json';
import { randomTail } from './record-id';
import { parseJson, readText, writeText } from './storage';
import { otherWindows, type Refused } from './windows';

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
  /** The same for two values that both pages had seen. */
  joinKnown(one: T, other: T, base?: T): T;
  /** What stays of a value when somebody signs in on a device that was nobody's. */
  leftByGuest(value: T): T;
}

/** A stored value that a page has seen, and the names of those that it goes on from, newest first, with its own. */
interface Seen<T> {
  value: T;
  line: string[];
}

/** What one page knows of a value in page storage. */
export interface PageCopy<T> {
  read(): T;
  /** False when page storage didn't take it. Of a tidy value, the other windows have all that it says, and needn't be told. */
  keep(value: T, isTidy?: boolean): boolean;
  /** Shows a value that is kept in a moment, with what is still to be added: other pages mustn't see it without. */
  prepare(value: T): void;
  /** Shows a value that is too much for page storage, as if that had refused it: to find out would hold up the page. */
  hold(value: T): void;
  /** Takes in what another window knows and page storage has refused. */
  hear(refused: Refused): void;
  /** Goes on from a value that page storage has refused, and that has this line. */
  follow(value: T, line: string[]): void;
  overhear(event: StorageEvent): void;
  /** Shows also what others have written, but for that of their writers who are still there to put it back themselves. */
  takeUp(): void;
  /** Whether anything is to be taken up, should nobody put it back. */
  hasOvertaken(): boolean;
  /** The names of the last value and of those that it goes on from, newest first. */
  line(): string[];
  /** What stands in page storage. */
  stored(): T;
  /** Whether the page knows more than page storage does. */
  isAhead(): boolean;
}

/** The key that names the stored value and those that its writer had seen before, newest first. */
export const lineKey = (key: string) => `${key}^`;

/** Begins a value that was written while the device was nobody's. Whoever reads JSON passes over it. */
const GUEST = ' ';

/** So many names make a line: more windows hardly write at once. */
const MOST_NAMES = 16;

/** So many of its own last values a page remembers, and as many of others: another one may go on from any. */
const MOST_SEEN = 100;
/**
 * A page that goes on writing may hear of none of the others on a busy machine. So some values before that are remembered, too: those
 * that have rested for a second.
 */
const MOST_EARLIER = 4;
const REST_MS = 1000;

const WRITER_LENGTH = 4;

/** A line always takes the room of a full one: it has to grow also where storage is full. */
const LINE_LENGTH = (MOST_NAMES + 1) * '1000000.mbcdefghijkl.1z141z3 '.length;

/**
 * A page may know more than is stored: storage was full, or another page has written over a change that it hadn't
 * seen yet, for each process sees storage a moment late. So what the page knew stays, until the data is wiped.
 */
export function createPageCopy<T>({
  key: currentKey,
  empty,
  parse,
  join,
  joinKnown,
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
    /** Those of them that this page has seen itself, newest first. */
    seen: [] as Seen<T>[],
    /** Values of others that another one has written over, and that nobody has taken up since. */
    overtaken: [] as Seen<T>[],
    /** The last value that this page itself has written. */
    own: '',
    /** The last value that the windows have told each other, because page storage has refused it. */
    told: undefined as T | undefined,
  };
  let copy = blank;
  /** By this the names of values tell which page has given them. */
  const writer = randomTail(WRITER_LENGTH);
  let lastNamedAt = 0;
  /** The last line that another page has written. */
  let linesHeard = '';
  let key: string | null = null;
  let owner: string | null = null;
  let firstOwner: string | null = null;

  function withSeen(latest: Seen<T>): Seen<T>[] {
    const all = [latest, ...copy.seen.filter((each) => nameOf(each) !== nameOf(latest))];
    const names = all.map(nameOf);
    const own = names.filter((each) => writerOf(each) === writer);
    const known = [...own.slice(0, MOST_SEEN), ...remembered(names.filter((each) => !own.includes(each)))];
    // A window that opens goes on from what stands in storage, however much that has refused since.
    return all.filter((each) => known.includes(nameOf(each)) || each.value === copy.stored);
  }

  /**
   * The last value from which both go on. Of three pages, two may each have put together what the others wrote: then there are
   * several, and what both began from is all of them.
   */
  function commonOf(...lines: string[][]): T | undefined {
    const common = copy.seen.filter((each) => lines.every((line) => goesOnFrom(line, nameOf(each))));
    const [first, ...others] = latestOf(common);
    return others.reduce<Seen<T> | undefined>((all, each) => all && both(all, each), first)?.value;
  }

  const both = (one: Seen<T>, other: Seen<T>): Seen<T> => ({
    value: joinKnown(one.value, other.value, commonOf(one.line, other.line)),
    line: withLine(one.line, other.line),
  });

  function read(): T {
    const [lastKey, lastOwner] = [key, owner];
    owner = readText(OWNER_KEY);
    firstOwner ??= owner;
    // The page is about to open anew for the next user, and nothing that it still writes is theirs.
    key = owner === null || owner === firstOwner ? currentKey() : null;
    // A busy page may have missed the wipe itself.
    const isSameOwner = lastOwner === null || owner === lastOwner;
    if (key !== lastKey || !isSameOwner) {
      copy = blank;
    } else if (owner !== lastOwner) {
      const overtaken = copy.overtaken.map((each) => ({ ...each, value: leftByGuest(each.value) }));
      copy = { ...copy, value: leftByGuest(copy.value), overtaken };
    }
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
      const stored = valueIn(text);
      const line = lineOf(text, readText(lineKey(key)));
      copy = { ...joined(stored, line), text, stored, isRefused: false, told: undefined };
    }
    return copy.value;
  }

  function valueIn(text: string): T {
    const found = parse(parseJson(text));
    // Another page may not have heard of the sign-in when it wrote this.
    return owner !== null && text.startsWith(GUEST) ? leftByGuest(found) : found;
  }

  /**
   * The copy after the arrival of another page's value. Whoever writes puts back themselves what others have written over. If those who
   * only look on did so, too, a text would be joined with its own past.
   */
  function joined(arrived: T, line: string[]): typeof blank {
    const next = { ...copy, seen: withSeen({ value: arrived, line }) };
    const looksOn = copy.value === copy.stored && (!copy.own || goesOnFrom(line, copy.own));
    if (copy === blank || looksOn) {
      const overtaken = withoutKnown([{ value: copy.value, line: copy.line }, ...copy.overtaken], line);
      return { ...next, value: arrived, line, overtaken: copy === blank ? [] : overtaken };
    }
    const all = withLine(line, copy.line);
    const value = join(arrived, copy.value, commonOf(line, copy.line));
    return { ...next, value, line: all, overtaken: withoutKnown(copy.overtaken, all) };
  }

  /** Notes what another page has written, and this one has written over before it could read that. */
  function overhear({ key: changed, newValue: text }: StorageEvent): void {
    read();
    if (key === null || text === null) return;
    if (changed === lineKey(key)) linesHeard = text;
    if (changed !== key || text === copy.text) return;
    const line = lineOf(text, linesHeard);
    // Else it is from before a wipe, and somebody else's.
    if (!copy.line.some((name) => goesOnFrom(line, name))) return;
    const heard = { value: valueIn(text), line };
    copy = {
      ...copy,
      seen: withSeen(heard),
      overtaken: withoutKnown([heard, ...copy.overtaken], copy.line),
    };
  }

  /** Takes up what was written over, and nobody has put back: its writer has gone. */
  function takeUp(): void {
    read();
    for (const { value, line } of copy.overtaken) {
      const both = join(copy.value, value, commonOf(line, copy.line));
      copy = { ...copy, value: both, line: withLine(copy.line, line) };
    }
    copy = { ...copy, overtaken: [] };
  }

  function hear(refused: Refused): void {
    read();
    if (refused.key === key && refused.owner === owner) follow(parse(parseJson(refused.text)), refused.line);
  }

  function follow(told: T, line: string[]): void {
    read();
    if (key === null || goesOnFrom(copy.line, line[0] ?? '')) return;
    copy = { ...joined(told, line), told, isRefused: true };
  }

  function nameFor(text: string): string {
    lastNamedAt = Math.max(Date.now(), lastNamedAt + 1);
    return `${text.length}.${lastNamedAt.toString(36)}${writer}.${hash32(text)}`;
  }

  function keep(value: T, isTidy = false): boolean {
    read();
    if (key === null) return false;
    const text = `${owner === null ? GUEST : ''}${JSON.stringify(value)}`;
    const isKnown = copy.told === undefined ? text === copy.text : sameJson(value, copy.told);
    // Several pages may put back what another has written over: by two names it would seem to be written twice.
    const isBack = (seen: Seen<T>) =>
      Number.parseInt(nameOf(seen), 10) === text.length && sameJson(seen.value, value);
    const [known] = isKnown ? copy.line : (copy.seen.find(isBack)?.line ?? []);
    const fresh = known === undefined ? nameFor(text) : withSum(known, text);
    const place = lineKey(key);
    // Should there be no room, another window has to know what still stands there by its name.
    const left = copy.seen.find((seen) => seen.value === copy.stored)?.line.slice(0, 1) ?? [];
    const fullLine = [...new Set([...withLine([fresh], copy.line), ...left])].join(' ').padEnd(LINE_LENGTH);
    // This goes first: another page must know it when it sees the value. But each write calls the others, and where none has
    // room for its value, they would go on calling each other: so a refused one asks here for all the room that it needs.
    // A new one takes room for its key, too.
    const growth = Math.max(0, text.length - (copy.text?.length ?? -key.length));
    const hasRoom = !copy.isRefused || writeText(place, fullLine + ' '.repeat(growth));
    const isNamed = hasRoom && writeText(place, fullLine);
    const isKept = writeText(key, text);
    // Without room for it, an earlier value of the same length would be taken for this one.
    if (isKept && !isNamed) writeText(place, '');
    // As the others call it.
    const name = isNamed || !isKept ? fresh : String(text.length);
    const line = withLine([name], copy.line);
    // Of what stands there already, storage tells nobody.
    const isHeard = isTidy || isKnown || (isKept && text !== copy.text);
    if (!isHeard) otherWindows().postMessage({ owner, key, text, line } satisfies Refused);
    const next = { value, line, own: name, seen: withSeen({ value, line }) };
    copy = isKept
      ? { ...copy, ...next, text, stored: value, isRefused: false, told: undefined }
      : { ...copy, ...next, isRefused: true, told: value };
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

  return {
    read,
    keep,
    prepare,
    hold,
    hear,
    follow,
    overhear,
    takeUp,
    hasOvertaken: () => copy.overtaken.length > 0,
    line: () => copy.line,
    stored: () => copy.stored,
    isAhead: () => copy.value !== copy.stored,
  };
}

/**
 * The line of a stored value. Its writer may have gone on by then, and another window may have written a line at the same moment: so
 * each name tells the length of its text, and what that comes to. The length is all the name of one without a line.
 */
function lineOf(text: string, lines: string | null): [string, ...string[]] {
  const { length } = text;
  const names = lines?.trimEnd().split(' ') ?? [];
  const place = names.findIndex((name) => {
    const [size, , sum] = name.split('.');
    return Number(size) === length && (sum === undefined || sum === hash32(text));
  });
  const [name = String(length), ...before] = place < 0 ? [] : names.slice(place);
  return [name, ...before];
}

/**
 * The line of a value that goes on from two: its own name, and the last one of each page, which stands for all that it had written by
 * then.
 */
function withLine(one: string[], other: string[]): string[] {
  const names = [...new Set([...one.slice(0, 1), ...other.slice(0, 1), ...one, ...other])];
  const isLast = (name: string) =>
    !goesOnFrom(
      names.filter((each) => each !== name),
      name,
    );
  return names.filter((name, place) => place === 0 || isLast(name)).slice(0, MOST_NAMES);
}

/** The name of a value that another window may have written in another order. */
function withSum(name: string, text: string): string {
  const [size, written] = name.split('.');
  return written ? `${size}.${written}.${hash32(text)}` : name;
}

const nameOf = ({ line: [name = ''] }: { line: string[] }) => name;
const timeOf = (name = '') => Number.parseInt(name.split('.')[1]?.slice(0, -WRITER_LENGTH) ?? '', 36);
const writerOf = (name: string) => name.split('.')[1]?.slice(-WRITER_LENGTH);

/**
 * Whether a line goes on from the value of this name. It may have forgotten that, where somebody types fast, but each page goes on
 * from all that it has written before.
 */
export function goesOnFrom(line: string[], name: string): boolean {
  const writer = writerOf(name);
  const isLater = (other: string) => writerOf(other) === writer && timeOf(other) >= timeOf(name);
  return line.includes(name) || (writer !== undefined && line.some(isLater));
}

/** Of values, newest first, those that no other one goes on from. */
function latestOf<T>(values: Seen<T>[]): Seen<T>[] {
  const latest: Seen<T>[] = [];
  for (const each of values)
    if (!latest.some(({ line }) => goesOnFrom(line, nameOf(each)))) latest.push(each);
  return latest;
}

/** The latest of the values from which a line doesn't go on. */
const withoutKnown = <T>(values: Seen<T>[], line: string[]): Seen<T>[] =>
  latestOf(values.filter((each) => !goesOnFrom(line, nameOf(each))));

/** Of names, newest first, those whose values are worth remembering. */
function remembered(names: string[]): string[] {
  const hasRested = (name: string, place: number) => timeOf(names[place - 1]) - timeOf(name) >= REST_MS;
  const rested = names.filter((name, place) => place >= MOST_SEEN && hasRested(name, place));
  return [...names.slice(0, MOST_SEEN), ...rested.slice(0, MOST_EARLIER)];
}
