/** A file of an archive: its path in ASCII, and its text. */
export type ZipEntry = [name: string, text: string];

const VERSION = 20;

/** A ZIP archive of texts in UTF-8, stored as they are and without dates. */
export function zipOf(entries: ZipEntry[]): Uint8Array<ArrayBuffer> {
  const encoder = new TextEncoder();
  const crc32 = createCrc32();
  const files: Uint8Array[] = [];
  const directory: Uint8Array[] = [];
  for (const [path, text] of entries) {
    const [name, data] = [encoder.encode(path), encoder.encode(text)];
    const described = joined([
      // The version that is needed, and no flags, compression, time or date.
      shorts(VERSION, 0, 0, 0, 0),
      longs(crc32(data), data.length, data.length),
      shorts(name.length, 0),
    ]);
    // No comment, the first disk, and no attributes.
    const placed = joined([shorts(0, 0, 0), longs(0, lengthOf(files))]);
    directory.push(longs(0x02014b50), shorts(VERSION), described, placed, name);
    files.push(longs(0x04034b50), described, name, data);
  }
  const end = [
    longs(0x06054b50),
    shorts(0, 0, entries.length, entries.length),
    longs(lengthOf(directory), lengthOf(files)),
    shorts(0),
  ];
  return joined([...files, ...directory, ...end]);
}

/** Numbers of two bytes each, the low byte first. */
function shorts(...numbers: number[]): Uint8Array {
  return Uint8Array.from(numbers.flatMap((number) => [number, number >>> 8]));
}

function longs(...numbers: number[]): Uint8Array {
  return shorts(...numbers.flatMap((number) => [number, number >>> 16]));
}

function lengthOf(pieces: Uint8Array[]): number {
  return pieces.reduce((sum, { length }) => sum + length, 0);
}

function joined(pieces: Uint8Array[]): Uint8Array<ArrayBuffer> {
  const all = new Uint8Array(lengthOf(pieces));
  let offset = 0;
  for (const piece of pieces) {
    all.set(piece, offset);
    offset += piece.length;
  }
  return all;
}

function createCrc32(): (data: Uint8Array) => number {
  const table = Uint32Array.from({ length: 256 }, (_, byte) => {
    let value = byte;
    for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
    return value;
  });
  return (data) => ~data.reduce((crc, byte) => (table[(crc ^ byte) & 0xff] ?? 0) ^ (crc >>> 8), ~0) >>> 0;
}
