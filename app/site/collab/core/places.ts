import { readPassages, writePassages } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { toolAt as keyAt, toolOf } from '../../shared/tools/core/tools';

/** Where a member is, by their own word. */
export interface Place {
  tool: string;
  /** "verse:JHN.3.16", "section:<document>/<section>", or empty. */
  context: string;
  /** All that they have selected there; older versions tell only of the context. */
  passage?: string;
}

const keyOf = ({ context }: Place) => context.slice(context.indexOf(':') + 1);

const passageOf = (place: Place) => place.passage || writePassages(readPassages(keyOf(place)));

/** Where somebody is, as the others read it: "Reader · John 3:16". */
export function placeLabel(place: Place): string {
  const { tool, context } = place;
  const known = toolOf(tool);
  const label = !tool || tool === 'unknown' ? 'Quorvel' : (known?.session?.name ?? known?.name ?? tool);
  // A section is known by ids alone, which say nothing to people.
  const key = context.startsWith('section:') ? '' : passageOf(place) || keyOf(place);
  return key ? `${label} · ${key}` : label;
}

/** The address that leads to somebody from the page at this path; none where no way is known, or one is there. */
export function addressOfPlace(place: Place, path: string): string | undefined {
  const { tool, context } = place;
  const ref = tool === 'reader' && passageOf(place);
  if (ref) return readerLink(ref);
  const known = toolOf(tool);
  return context && known?.session?.leadsThere && keyAt(path) !== tool ? `/${known.folder}/` : undefined;
}
