import { readPassages, writePassage } from '../../lib/bible/references';
import { xrefsOf } from '../core/citations';
import { loadXrefs } from '../core/files';

const MAX_XREFS = 8;

/** The closest ones; none for what is no reference. */
export async function getXrefsForVerse(ref: string): Promise<{ ref: string }[]> {
  const [passage] = readPassages(ref);
  if (!passage) return [];
  const closest = xrefsOf(await loadXrefs(), passage).slice(0, MAX_XREFS);
  return closest.map((citation) => ({ ref: writePassage(citation) }));
}
