import { latestFirst } from '../../lib/store/latest';
import { listIn, readJson, readText, recordIn, writeText } from '../../lib/store/storage';
import { type Asked, type Position, readAddress, readerHash } from './address';

const KEY = 'qv_reader_place_v1';
/** The chapters that were read on all devices. */
const READING_KEY = 'zan_rp_sessions_v1';

/** Remembers the chapter on this device, for whoever opens the reader again. */
export function keepPlace({ bid, c }: Position): void {
  const place = readerHash({ bid, c, v: null });
  if (readText(KEY) !== place) writeText(KEY, place);
}

/** Whether the page shows the Bible's beginning only because nobody has asked for any passage yet. */
export const isUnasked = (): boolean => history.state?.isUnasked === true;

/** The position that the page's address names; where it names none, the chapter that was last open on this device, or read on another. */
export function openingPosition(): Asked & { isUnasked: boolean } {
  const { hash, search } = location;
  const query = new URLSearchParams(search);
  const isNamed = hash.length > 1 || ['ref', 'b', 'c', 'v'].some((name) => query.has(name));
  const place = isNamed ? hash : (readText(KEY) ?? lastRead());
  return { ...readAddress(place ?? '', search), isUnasked: place === undefined || isUnasked() };
}

function lastRead(): string | undefined {
  const sessions = listIn(readJson(READING_KEY)).map(recordIn);
  const { bid, chapter } = latestFirst(sessions, ({ ts }) => Number(ts))[0] ?? {};
  return bid && chapter ? readerHash({ bid: String(bid), c: Number(chapter), v: null }) : undefined;
}
