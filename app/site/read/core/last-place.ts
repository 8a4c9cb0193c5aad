import { readText, writeText } from '../../lib/store/storage';
import { type Asked, type Position, readAddress, readerHash } from './address';

const KEY = 'qv_reader_place_v1';

/** Remembers the chapter on this device, for whoever opens the reader again. */
export function keepPlace({ bid, c }: Position): void {
  const place = readerHash({ bid, c, v: null });
  if (readText(KEY) !== place) writeText(KEY, place);
}

/** The position that the page's address names; where it names none, the chapter that was last open on this device. */
export function openingPosition(): Asked {
  const { hash, search } = location;
  const query = new URLSearchParams(search);
  const isNamed = hash.length > 1 || ['ref', 'b', 'c', 'v'].some((name) => query.has(name));
  return readAddress(isNamed ? hash : (readText(KEY) ?? ''), search);
}
