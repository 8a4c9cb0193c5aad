import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { inflateSync } from 'node:zlib';

export interface SourceEntry {
  name: string;
  markup: string;
}

/**
 * The entries of the dictionary module in a folder, in its order. Two files hold them: .zdt the zlib blocks, and .zdx
 * the place and length of each. An unpacked block begins with its number of entries, and the place and length of each.
 */
export function readEntries(folder: string): SourceEntry[] {
  const packed = readFileSync(join(folder, 'nave.zdt'));
  const blockIndex = readFileSync(join(folder, 'nave.zdx'));
  const entries: SourceEntry[] = [];
  for (let at = 0; at < blockIndex.length; at += 8) {
    const block = inflateSync(stretch(packed, blockIndex, at));
    for (let index = 0; index < block.readUInt32LE(0); index++) {
      const entry = stretch(block, block, 4 + 8 * index).toString();
      const [, name, markup] = /<entryFree n="([^"]+)">\s*<def>(.*)<\/def>/s.exec(entry) ?? [];
      if (!name || !markup) throw new Error(`${folder} holds an edition with other markup.`);
      // The entry after FEAR has lost its name to its first heading. Other entries still link to it by the right one.
      const isFearOfGod = name === 'REVERENCE' && entries.at(-1)?.name === 'FEAR';
      entries.push({ name: isFearOfGod ? 'FEAR OF GOD' : name, markup });
    }
  }
  return entries;
}

/** The part of the data whose place and length stand in an index. */
function stretch(data: Buffer, index: Buffer, at: number): Buffer {
  const start = index.readUInt32LE(at);
  return data.subarray(start, start + index.readUInt32LE(at + 4));
}
