/*
 * Checks the Word file by unpacking its bytes with a small ZIP reader of its own, so that a
 * mistake in the writer can't cancel itself out. The tests then look at the XML of the main part.
 */
import { crc32 } from 'node:zlib';
import { expect, test } from 'vitest';
import { buildDocxZip, wPara } from './word-file';

/** Reads an archive as other programs do: from its end, by its directory. */
function unzip(bytes: Uint8Array): Map<string, string> {
  const zip = Buffer.from(bytes);
  // The closing record has 22 bytes where the archive carries no comment. It holds the number of
  // entries and the directory's size and start, and the directory must stop right where the record
  // begins.
  const end = zip.length - 22;
  const files = new Map<string, string>();
  let at = zip.readUInt32LE(end + 16);
  expect([zip.readUInt32LE(end), at + zip.readUInt32LE(end + 12)]).toEqual([0x06054b50, end]);
  for (let left = zip.readUInt16LE(end + 10); left > 0; left--) {
    const [nameLength, local] = [zip.readUInt16LE(at + 28), zip.readUInt32LE(at + 42)];
    // The contents are taken as they lie, without inflating, so the entries must be stored
    // uncompressed and without extra fields.
    const data = zip.subarray(local + 30 + nameLength).subarray(0, zip.readUInt32LE(at + 20));
    expect([zip.readUInt32LE(at), zip.readUInt32LE(local)]).toEqual([0x02014b50, 0x04034b50]);
    expect([zip.readUInt32LE(at + 16), zip.readUInt32LE(local + 14)]).toEqual([crc32(data), crc32(data)]);
    files.set(zip.toString('ascii', at + 46, at + 46 + nameLength), data.toString());
    at += 46 + nameLength;
  }
  return files;
}

test('a document is an archive of four parts, whose texts are as typed but for what XML forbids', () => {
  // The 70,000 letters take the part past 65,535 bytes, more than a two-byte length can hold. The
  // typed `&#39;` must come out as those five characters, not as an apostrophe.
  const parts = unzip(buildDocxZip([wPara(`<A&B> "it's" &#39; 📖\u000b\ud800\uffff.${'x'.repeat(70_000)}`)]));
  expect([...parts.keys()]).toEqual([
    '[Content_Types].xml',
    '_rels/.rels',
    'word/_rels/document.xml.rels',
    'word/document.xml',
  ]);
  expect(parts.get('word/document.xml')).toContain('>&lt;A&amp;B&gt; &quot;it&apos;s&quot; &amp;#39; 📖.xxx');
});

test('Hebrew runs from right to left, in the size of its heading', () => {
  const parts = unzip(buildDocxZip([wPara('חֶסֶד וֶאֱמֶת, grace and truth', 'Heading1')]));
  const runs = parts.get('word/document.xml')?.match(/<w:r>.*?<\/w:r>/g) ?? [];
  expect(runs.map((run) => [run.includes('<w:rtl/>'), run.includes('<w:szCs w:val="32"/>')])).toEqual([
    [true, true],
    [false, true],
  ]);
  expect(runs[0]).toContain('>חֶסֶד וֶאֱמֶת</w:t>');
});
