import { hash32 } from '../../basics/hash';
import { breathe } from '../../basics/timing';
import { OWNER_KEY } from '../account';
import type { ArchiveParts } from '../archive';
import { leftByGuest } from '../guest';
import { areApart, asOrigin } from '../origin';
import { type ById, partOf, partsKey } from '../parts';
import { isOurs, partsDatabase, type StoredPart } from '../parts-database';
import { randomTail } from '../record-id';
import { keepInTheirRoom } from '../room-for-marks';
import { isRecord, readText, writeText } from '../storage';
import type { Contents } from './contents';

export interface Part extends StoredPart {
  records: ById;
}

/** On a bad line, so many saves in a row may get no answer. */
const MOST_SENT = 8;

/** By then, what another window has put into a part has left page storage. */
const SETTLED_MS = 2000;

/** What tells a row's text from others of its part. */
const nameOfRow = (packed: string) => `${packed.length}.${hash32(packed)}`;

/** The parts of one store, as this page has read or written them last. */
export interface Shelf {
  /** By name; none once they were wiped. */
  parts(): Map<string, Part>;
  /** False while another page has written parts that this one has yet to read. */
  isCurrent(): boolean;
  /** Reads what others have written. */
  load(): Promise<void>;
  /** Without new records, only what is noted of the part changes. False where another page was quicker. */
  write(part: Omit<Part, 'owner'>, hasNewRecords: boolean): Promise<boolean>;
  /**
   * A record as the account has it, while it is known; nothing for one that is new there, deleted or locked. Given what
   * another device has made of it without knowing what this one has sent last, it is the version before that.
   */
  inAccount(id: string, changed?: unknown): unknown;
  /** Notes what leaves for the account. False where another page was quicker. */
  noteSending(part: Part, packed: string): Promise<boolean>;
  /** Whether a part's row comes from this device, which has heard nothing of its arrival. */
  wasSentHere(name: string, packed: unknown): boolean;
  /**
   * Whether a record was changed in its part since the account had that. What another window has only just put there counts as sent: it
   * may be nowhere else by now.
   */
  isUnsent(id: string): boolean;
}

/**
 * `onWiped` runs when the parts were found to be gone, and what they held is to be seen no longer; `onTakenOver` when the
 * device was nobody's, and somebody has signed in.
 */
export function createShelf<T>(
  { tool, key, parse, empty }: ArchiveParts<T>,
  { recordsIn, valueWith }: Contents<T>,
  { onWiped, onTakenOver }: { onWiped(): void; onTakenOver(): void },
): Shelf {
  const database = partsDatabase();
  let parts = new Map<string, Part>();
  /** When other windows' texts were read, by their parts. */
  const readAt = new Map<string, number>();
  /** What page storage said of the parts when they were last read: another text means that some were written since. */
  let seen: string | null = null;
  let owner: string | null = null;
  const notice = () => readText(partsKey(String(key())));

  function present(): typeof parts {
    const isWiped = seen !== null && notice() === null;
    const hasLeft = owner !== null && readText(OWNER_KEY) !== owner;
    if (isWiped || hasLeft) {
      parts = new Map();
      seen = null;
      owner = null;
      onWiped();
    } else if (owner === null && readText(OWNER_KEY) !== null) {
      owner = readText(OWNER_KEY);
      parts = new Map([...parts].map(([name, part]) => [name, takenOver(part)]));
      onTakenOver();
    }
    return parts;
  }

  /** A part as its owner has it by now. Its text follows with the next write. */
  function takenOver(part: Part): Part {
    if (part.owner !== null || owner === null) return part;
    const value = valueWith(part.records);
    const left = leftByGuest(value, { tool, empty });
    return left === value ? part : { ...part, records: recordsIn(left) };
  }

  async function load(): Promise<void> {
    const known = present();
    [seen, owner] = [notice(), readText(OWNER_KEY)];
    const found = await database.read(tool, known);
    const isWiped = present() !== known || notice() === null;
    const lost = [...known].filter(([name]) => !found.some(({ part }) => part.name === name));
    if (lost.length > 0 && !isWiped) return putBack(new Map(lost), known);
    const read: typeof parts = new Map();
    for (const { part, value } of found) {
      if (!isOurs(part)) continue;
      const same = value === undefined && known.get(part.name);
      // Whoever has signed in meanwhile may have written it as theirs from another window.
      const ours = same
        ? { ...part, records: takenOver(same).records }
        : takenOver({ ...part, records: recordsIn(parse(value)) });
      read.set(part.name, ours);
      if (!same) readAt.set(part.name, Date.now());
      if (!same) await breathe();
    }
    parts = read;
  }

  /** The browser has lost parts while the page was open, but the page still has all that was there. */
  async function putBack(lost: typeof parts, known: typeof parts): Promise<void> {
    parts = new Map([...known].filter(([name]) => !lost.has(name)));
    const written = await Promise.allSettled([...lost.values()].map((part) => write(part, true)));
    if (!written.every(({ status }) => status === 'fulfilled')) parts = known;
  }

  async function write(part: Omit<Part, 'owner'>, hasNewRecords: boolean): Promise<boolean> {
    const { records, ...rest } = part;
    const stored = { ...rest, owner: readText(OWNER_KEY) };
    // What is noted is about the records that it names: a late answer says nothing of later ones.
    const since = hasNewRecords ? parts.get(part.name)?.version : part.version;
    const isTakenOver = stored.owner !== null && parts.get(part.name)?.owner === null;
    const text = hasNewRecords || isTakenOver ? JSON.stringify(valueWith(records)) : undefined;
    const isWritten = await database.write(stored, since, text);
    if (isWritten) {
      parts.set(part.name, { ...stored, records });
      tellOthers();
    }
    return isWritten;
  }

  /** Without this, another page would go on showing what this one has removed, and put it back. */
  function tellOthers(): void {
    const version = randomTail(10);
    const tell = () => writeText(partsKey(String(key())), version);
    if (!tell()) keepInTheirRoom(tell);
  }

  return {
    parts: present,
    isCurrent: () => notice() === seen,
    load,
    write,
    noteSending(part, packed) {
      const sent = [...(part.sent ?? []), nameOfRow(packed)].slice(-MOST_SENT);
      return write({ ...part, sent }, false);
    },
    wasSentHere: (name, packed) =>
      present()
        .get(name)
        ?.sent?.includes(nameOfRow(String(packed))) === true,
    isUnsent(id) {
      const name = partOf(tool, id);
      const { follows, isChanged, before = {} } = present().get(name) ?? {};
      const isSettled = Date.now() - (readAt.get(name) ?? 0) > SETTLED_MS;
      return isChanged === true && isSettled && (!follows || Object.hasOwn(before, id));
    },
    inAccount(id, changed) {
      const { follows, isChanged, before, records } = present().get(partOf(tool, id)) ?? {};
      if (!follows || (isChanged && !before)) return undefined;
      const [earlier, last] = [before?.[id] ?? undefined, records?.get(id)];
      if (isChanged && before && Object.hasOwn(before, id)) return earlier;
      const isUnaware =
        isRecord(earlier) &&
        isRecord(last) &&
        isRecord(changed) &&
        areApart(asOrigin(changed), asOrigin(last));
      return isUnaware ? earlier : last;
    },
  };
}
