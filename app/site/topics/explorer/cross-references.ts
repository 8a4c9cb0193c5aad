import { parseRef } from '../../read/core/references';
import { refDisplay, xrefsOf } from '../core/citations';
import { loadXrefs } from '../core/files';

const MAX_XREFS = 8;

/** The closest ones; none for what is no reference. */
export async function getXrefsForVerse(ref: string): Promise<{ ref: string }[]> {
  const place = parseRef(ref);
  if (!place) return [];
  const closest = xrefsOf(await loadXrefs(), { ...place, v: place.v ?? 1 }).slice(0, MAX_XREFS);
  return closest.map((citation) => ({ ref: refDisplay(citation) }));
}
