import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { isRecord } from '../../lib/store/storage';
import type { PdfPayload } from './types';

const CHUNK_LENGTH = 180;
const CHUNK = /BDX(\d+)\|([A-Za-z0-9+/=]*?)(?=BDX\d+\||$)/g;

/** A record as lines of Base64, each with its offset. None for a record that can't be written as JSON. */
export function payloadLines({ kind, data }: PdfPayload): string[] {
  try {
    const text = toBase64(new TextEncoder().encode(JSON.stringify({ kind, data })));
    const offsets = Array.from(
      { length: Math.ceil(text.length / CHUNK_LENGTH) },
      (_, line) => line * CHUNK_LENGTH,
    );
    return offsets.map((offset) => `BDX${offset}|${text.slice(offset, offset + CHUNK_LENGTH)}`);
  } catch {
    return [];
  }
}

/** The record among the texts of a PDF, in whatever order its lines stand. */
export function readPayload(strings: string[]): PdfPayload {
  const found = strings.join('').replace(/\s/g, '').matchAll(CHUNK);
  const chunks = new Map([...found].map(([, offset, chunk = '']) => [Number(offset), chunk]));
  if (chunks.size === 0) {
    throw new Error('No restorable data found. Only PDFs exported from this tool can be imported.');
  }
  const record = decode(chunks);
  if (record === undefined) throw new Error('Could not read embedded data.');
  if (!isRecord(record) || typeof record.kind !== 'string' || !record.kind)
    throw new Error('Unrecognized data format.');
  return { kind: record.kind, data: record.data };
}

function decode(chunks: Map<number, string>): unknown {
  let text = '';
  // Each chunk must begin where the last ended: without a line of its middle, a note would still read as JSON.
  for (let chunk = chunks.get(0); chunk; chunk = chunks.get(text.length)) text += chunk;
  try {
    const bytes = fromBase64(text);
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes));
  } catch {
    return undefined;
  }
}
