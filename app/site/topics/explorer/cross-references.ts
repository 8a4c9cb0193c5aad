/*
 * Turns a typed reference into a short list of related ones, written as text.
 */
import { readPassages, writePassage } from '../../lib/bible/references';
import { xrefsOf } from '../core/citations';
import { loadXrefs } from '../core/files';

const MAX_XREFS = 8;

/** The closest ones; none for what is no reference. */
export async function getXrefsForVerse(ref: string): Promise<{ ref: string }[]> {
  const passages = readPassages(ref);
  if (passages.length === 0) return [];
  // The limit holds for all passages together, and the cut relies on the order in which they come.
  const closest = xrefsOf(await loadXrefs(), ...passages).slice(0, MAX_XREFS);
  return closest.map((citation) => ({ ref: writePassage(citation) }));
}
